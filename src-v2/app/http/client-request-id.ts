import type { FetchArgs } from '@reduxjs/toolkit/query';

export const REQUEST_ID_HEADER = 'x-client-request-id';
const isAbsolute = (url: string) => /^[a-z][a-z\d+.-]*:\/\//i.test(url);

/** Marks a call to the app's own backend, so that all its attempts can be found again in the logs. */
export function withClientRequestId(request: string | FetchArgs, requestId: string): string | FetchArgs {
  const { url, headers, ...rest } = typeof request === 'string' ? { url: request } : request;
  if (isAbsolute(url)) return request;
  const marked = new Headers(headers as HeadersInit | undefined);
  if (marked.has(REQUEST_ID_HEADER)) return request;
  marked.set(REQUEST_ID_HEADER, requestId);
  return { ...rest, url, headers: marked };
}
