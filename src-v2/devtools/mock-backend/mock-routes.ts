import { fieldsOf } from '@/api/codec/decoder';
import type { ScenarioState } from './scenario-engine';

export interface MockResponse {
  data: unknown;
  status: number;
  error: boolean;
}

type Params = Record<string, string>;
type Handler = (
  params: Params,
  body: unknown,
  state: ScenarioState,
  query: URLSearchParams,
  headers?: Headers,
) => Promise<MockResponse>;

export interface MockRoute {
  method: string;
  pattern: string;
  handler: Handler;
}

/** A refusal in the backend's own form. */
export const refused = (status: number, errorCode: string, errorMessage: string): MockResponse => ({
  data: { errorCode, errorMessage, errorPayload: null },
  status,
  error: true,
});

/** Thrown where a request names something that the backend doesn't have. */
export class Unknown extends Error {
  readonly answer = refused(400, 'INVALID_REQUEST', this.message);
}

export interface MockRequest {
  params: Params;
  query: URLSearchParams;
  headers: Headers;
  /** The fields of its JSON or its form. A file is a `MockFile`; bare bytes are the field `file`. */
  body: Record<string, unknown>;
  state: ScenarioState;
}
type Answer = (request: MockRequest) => unknown;

const isResponse = (data: unknown): data is MockResponse =>
  typeof data === 'object' && data !== null && 'status' in data && 'error' in data;

/**
 * One route of the mock backend. `answer` is its data, or makes it from the request; a
 * `MockResponse` goes out as it is. So does a `Response`, for bytes or headers of its own. A body
 * that is no object counts as an empty one.
 */
export const createRoute = (method: string, pattern: string, answer: Answer | object): MockRoute => ({
  method: method.toUpperCase(),
  pattern,
  async handler(params, body, state, query, headers = new Headers()) {
    const answerTo = async (request: MockRequest) =>
      typeof answer === 'function' ? (answer as Answer)(request) : answer;
    const data = await answerTo({ params, query, headers, body: fieldsOf(body), state }).catch(error => {
      if (error instanceof Unknown) return error.answer;
      throw error;
    });
    return isResponse(data) ? data : { data, status: 200, error: false };
  },
});

const segmentsOf = (url: string) => (url.split('?')[0] ?? '').split('/').filter(Boolean);

function paramsOf(pattern: string, path: string[]): Params | undefined {
  const segments = segmentsOf(pattern);
  if (segments.length !== path.length) return undefined;
  const params: Params = {};
  for (const [i, segment] of segments.entries()) {
    const given = path[i] ?? '';
    if (segment.startsWith(':')) params[segment.slice(1)] = decodeURIComponent(given);
    else if (segment !== given) return undefined;
  }
  return params;
}

/** The route for a request; one with fewer parameters goes first, then the one registered first. */
export function matchRoute(routes: readonly MockRoute[], method: string, url: string) {
  const path = segmentsOf(url);
  const matches = routes
    .filter(route => route.method === method.toUpperCase())
    .map(route => ({ ...route, params: paramsOf(route.pattern, path) }))
    .filter((match): match is MockRoute & { params: Params } => match.params !== undefined);
  return matches.sort((a, b) => Object.keys(a.params).length - Object.keys(b.params).length)[0];
}
