type Exchange = (request: Request) => Promise<Response>;

// A redirect would take the rider's token along to wherever it leads.
let send: Exchange = request => fetch(request, request.headers.has('token') ? { redirect: 'error' } : {});

/** Sends one request. Every call of the app to its backend goes through here, so the mock backend answers them all. */
export const exchange = (input: RequestInfo | URL, init?: RequestInit): Promise<Response> =>
  send(input instanceof Request ? input : new Request(input, init));

export function replaceExchange(replacement: Exchange) {
  send = replacement;
}
