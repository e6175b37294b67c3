import { isTokenValid } from './account/mock-tokens';
import { withFaults } from './call-faults';
import { callName, initMockApi, mockBaseQuery } from './mock-base-query';
import { mockClock } from './mock-clock';
import { refused } from './mock-routes';

async function bodyOf(request: Request): Promise<unknown> {
  const text = await request.text();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

initMockApi();

async function resultOf(request: Request, url: string) {
  const token = request.headers.get('token');
  if (token && !isTokenValid(token))
    return { error: refused(401, 'INVALID_TOKEN', 'The token is not valid') };
  return mockBaseQuery({ url, method: request.method, body: await bodyOf(request) });
}

async function answerOf(request: Request, url: string): Promise<Response> {
  const result = await resultOf(request, url);
  const [status, data] = 'error' in result ? [result.error.status, result.error.data] : [200, result.data];
  const headers = { 'Content-Type': 'application/json', date: new Date(mockClock.now()).toUTCString() };
  return new Response(JSON.stringify(data), { status, headers });
}

/** Stands in for the network: the app's requests and answers take their usual way on both sides of it. */
export function mockExchange(request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url);
  const url = pathname + search;
  return withFaults(callName(request.method, url), request, () => answerOf(request, url));
}
