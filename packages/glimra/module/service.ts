import type { TextStyle } from 'react-native';

/** The keys under which the package stores. All of it belongs to the person who is signed in. */
export type GlimraKey = 'glimra_person' | 'glimra_outbox' | 'glimra_posts' | 'glimra_banners';

/** What the app lends the package. */
export interface GlimraHost {
  exchange(url: string, init?: RequestInit): Promise<Response>;
  storage: {
    /**
     * A stored list or record in the shape of `fallback`, which stands in for whatever is missing or damaged.
     */
    get<T>(key: GlimraKey, fallback: T): T;
    set(key: GlimraKey, value: unknown): void;
    remove(key: GlimraKey): void;
  };
  /** The media cache's folder. A download that fails rejects and leaves no file. */
  files: {
    find(name: string): Promise<{ uri: string } | undefined>;
    download(
      url: string,
      name: string,
      onProgress?: (bytesWritten: number, totalBytes: number) => void,
    ): Promise<{ uri: string }>;
  };
  /** Follows the link of a button or banner. */
  openLink(url: string): void;
  /** Calls the listener whenever the connection is back, until the returned function is called. */
  onConnected(listener: () => void): () => void;
  /** Gives the listener every press of the back button, until the returned function is called. */
  takeBackPresses?(listener: () => void): () => void;
  /** The app's font for a weight. Without it, posts use the system's font. */
  fontFor?(weight: number): TextStyle;
}

/** The service answered, but not with success. */
export class GlimraStatusError extends Error {
  constructor(readonly status: number) {
    super(`Glimra answered ${status}`);
  }
}

const TIME_LIMIT_MS = 15_000;

let service: { url: string; apiKey: string; host: GlimraHost } | undefined;

export function setService(url: string, apiKey: string, host: GlimraHost) {
  service = { url, apiKey, host };
}

export const isInitialized = () => service !== undefined;
export const getGlimraBaseUrl = () => service?.url ?? '';
export const getGlimraApiKey = () => service?.apiKey ?? '';

export function getHost(): GlimraHost {
  if (!service) throw new Error('Glimra has not been initialized');
  return service.host;
}

const glimraHeaders = (personId: string) => ({
  'Content-Type': 'application/json',
  'x-api-key': getGlimraApiKey(),
  'x-person-id': personId,
});

export interface ServiceCall {
  personId: string;
  method: 'GET' | 'POST' | 'PUT';
  /** Below /api/v2/. */
  path: string;
  body?: object;
}

/** Makes one call on behalf of a person, and gives the answer's text. */
export async function callService({ personId, method, path, body }: ServiceCall): Promise<string> {
  if (!getGlimraBaseUrl()) throw new Error('Glimra knows no service');
  const response = await getHost().exchange(`${getGlimraBaseUrl()}/api/v2/${path}`, {
    method,
    headers: glimraHeaders(personId),
    body: body && JSON.stringify(body),
    signal: AbortSignal.timeout(TIME_LIMIT_MS),
  });
  if (!response.ok) throw new GlimraStatusError(response.status);
  return response.text();
}
