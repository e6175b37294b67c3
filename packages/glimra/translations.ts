import { getGlimraApiKey, getGlimraBaseUrl, getHost } from './module/service';

/** The content service has nothing newer than what the app holds. */
export class GlimraNotModifiedError extends Error {}

interface TranslationAnswer {
  data: unknown;
  eTag: string;
  lastModified: string;
  /** "incremental": only what changed. */
  syncMode: string;
}

/** Fetches a language's texts, or only news since the answer with these validators. */
export async function getTranslations(
  language: string,
  eTag = '',
  lastModified = '',
): Promise<TranslationAnswer> {
  const headers = new Headers({ 'x-api-key': getGlimraApiKey() });
  if (eTag) headers.set('If-None-Match', eTag);
  if (lastModified) headers.set('If-Modified-Since', lastModified);

  const url = `${getGlimraBaseUrl()}/api/v2/ui/translation/${encodeURIComponent(language.toLowerCase())}`;
  const response = await getHost().exchange(url, { headers });
  if (response.status === 304) throw new GlimraNotModifiedError();
  if (!response.ok) throw new Error(`Glimra getTranslations error: ${response.status}`);
  return {
    data: await response.json(),
    eTag: response.headers.get('etag') ?? '',
    lastModified: response.headers.get('last-modified') ?? '',
    syncMode: response.headers.get('x-sync-mode') ?? '',
  };
}
