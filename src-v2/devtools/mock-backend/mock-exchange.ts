import { mockBaseQuery } from './mock-base-query';
import { networkSwitch } from './network-switch';

async function bodyOf(request: Request): Promise<unknown> {
  const text = await request.text();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Stands in for the network: the app's requests and answers take their usual way on both sides of it. */
export async function mockExchange(request: Request): Promise<Response> {
  await networkSwitch.pass(request.signal);
  const { pathname, search } = new URL(request.url);
  const result = await mockBaseQuery({
    url: pathname + search,
    method: request.method,
    body: await bodyOf(request),
  });
  const [status, data] = 'error' in result ? [result.error.status, result.error.data] : [200, result.data];
  const headers = { 'Content-Type': 'application/json', date: new Date().toUTCString() };
  return new Response(JSON.stringify(data), { status, headers });
}
