import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { type World, worldNow } from '../world';

/** A route whose answer is worked out from the transit world as it is now. */
export const worldRoute = (
  method: string,
  pattern: string,
  answer: (world: World, request: MockRequest) => unknown,
) => createRoute(method, pattern, async (request: MockRequest) => answer(await worldNow(), request));

export const notFound = (what: string) =>
  refused(404, `${what.toUpperCase()}_NOT_FOUND`, `There is no such ${what}`);

/** A query parameter without the quotes that enumerations travel in. */
export const unquoted = (query: URLSearchParams, name: string) =>
  query.get(name)?.replaceAll('"', '') || undefined;
