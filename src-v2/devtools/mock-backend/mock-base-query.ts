import { wait } from '@/app/async/wait';
import { getAllMockRoutes } from './feature-table';
import { type MockRoute, matchRoute } from './mock-routes';
import { applyPendingPhaseCommand } from './phase-command';
import { scenarioEngine } from './scenario-engine';

const registry: MockRoute[] = [];

/** A route's method and path without its parameters' names. Routes of one shape answer the same calls. */
const shapeOf = ({ method, pattern }: MockRoute) =>
  `${method} ${pattern.replace(/^\//, '').replace(/:\w+/g, ':')}`;

/** A route that is there already is an error, since one of the two would never be asked. */
export function registerMockRoutes(routes: readonly MockRoute[]) {
  const taken = new Set(registry.map(shapeOf));
  for (const route of routes) {
    if (taken.has(shapeOf(route))) {
      throw new Error(`The mock route ${route.method} ${route.pattern} is registered twice`);
    }
    taken.add(shapeOf(route));
    registry.push(route);
  }
}

export const initMockApi = () => registerMockRoutes(getAllMockRoutes());

/** A call without its ids: "GET /rideBooking/v2/:bookingId". */
export function callName(method: string, url: string): string {
  const pattern = matchRoute(registry, method, url)?.pattern ?? url.split('?')[0] ?? '';
  return `${method} /${pattern.replace(/^\//, '')}`;
}

type MockRequest = string | { url: string; method?: string; body?: unknown; headers?: Headers };
type MockResult = { data: unknown } | { error: { status: number; data: unknown } };

/** Answers a request from the registered routes, after the time that the scenario gives it. */
export async function mockBaseQuery(request: MockRequest): Promise<MockResult> {
  const {
    url,
    method = 'GET',
    body,
    headers,
  }: Exclude<MockRequest, string> = typeof request === 'string' ? { url: request } : request;
  await applyPendingPhaseCommand();
  await wait(scenarioEngine.getDelay());

  const match = matchRoute(registry, method, url);
  if (!match) return { error: { status: 501, data: { message: `No mock registered for ${method} ${url}` } } };
  const query = new URLSearchParams(url.split('?')[1]);
  const { data, status, error } = await match.handler(
    match.params,
    body,
    scenarioEngine.getState(),
    query,
    headers,
  );
  return error ? { error: { status, data } } : { data };
}
