import { Platform } from 'react-native';

type Exchange = (request: Request) => Promise<Response>;

/**
 * An answer out of the browser's cache would set the app's clock back. Phones keep
 * none, and would change the address.
 */
const uncached: RequestInit = Platform.OS === 'web' ? { cache: 'no-store' } : {};

// A redirect would take the rider's token along to wherever it leads.
const sendOut: Exchange = request =>
  fetch(request, request.headers.has('token') ? { redirect: 'error', ...uncached } : {});
let send = sendOut;

/**
 * Sends one request. Every call of the app to its backend goes through here, so the
 * mock backend answers them all.
 */
export const exchange = (input: RequestInfo | URL, init?: RequestInit): Promise<Response> =>
  send(input instanceof Request ? input : new Request(input, init));

/** False while the mock backend answers. */
export const isBackendOutside = () => send === sendOut;

/** @internal For the mock backend and tests. */
export function replaceExchange(replacement: Exchange) {
  send = replacement;
}
