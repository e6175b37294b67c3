import { isTokenValid, turnToOwnerOf } from './account/mock-tokens';
import { withFaults } from './call-faults';
import { bodyOf } from './files/request-body';
import { callName, initMockApi, mockBaseQuery } from './mock-base-query';
import { mockClock } from './mock-clock';
import { refused } from './mock-routes';

initMockApi();

type Result = Awaited<ReturnType<typeof mockBaseQuery>>;

/** What was done for a request, by its id: when the request is repeated, it gets the same answer. */
const done = new Map<string, Promise<Result>>();
const REMEMBERED = 200;

async function doOnce(request: Request, answer: () => Promise<Result>): Promise<Result> {
  const id = request.headers.get('x-client-request-id');
  if (!id || request.method === 'GET') return answer();
  const earlier = done.get(id) ?? answer();
  done.set(id, earlier);
  if (done.size > REMEMBERED) done.delete([...done.keys()][0] as string);
  // What still hangs when the app gives it up never arrived.
  const forget = () => done.delete(id);
  request.signal.addEventListener('abort', forget);
  const result = await earlier;
  request.signal.removeEventListener('abort', forget);
  if ('error' in result) forget();
  return result;
}

async function resultOf(request: Request, url: string) {
  const token = request.headers.get('token');
  if (token && !isTokenValid(token))
    return { error: refused(401, 'INVALID_TOKEN', 'The token is not valid') };
  if (token) turnToOwnerOf(token);
  const { method, headers } = request;
  const body = await bodyOf(request);
  return doOnce(request, () => mockBaseQuery({ url, method, headers, body }));
}

async function answerOf(request: Request, url: string): Promise<Response> {
  const result = await resultOf(request, url);
  const [status, data] = 'error' in result ? [result.error.status, result.error.data] : [200, result.data];
  if (data instanceof Response) return data.clone();
  const headers = { 'Content-Type': 'application/json', date: new Date(mockClock.now()).toUTCString() };
  return new Response(JSON.stringify(data), { status, headers });
}

const givenUp = ({ signal }: Request) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));

/** Stands in for the network: the app's requests and answers take their usual way on both sides of it. */
export function mockExchange(request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url);
  const url = pathname + search;
  const answer = withFaults(callName(request.method, url), request, () => answerOf(request, url));
  return Promise.race([answer, givenUp(request)]);
}
