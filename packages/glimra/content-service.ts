/** What the app lends the package. */
export interface GlimraHost {
  exchange(url: string, init: RequestInit): Promise<Response>;
}

const TIME_LIMIT_MS = 15_000;

let service: { url: string; apiKey: string; host: GlimraHost } | undefined;
let personId: string | undefined;

export function connect(url: string, apiKey: string, host: GlimraHost) {
  service = url ? { url, apiKey, host } : undefined;
}

export function identify(id: string | undefined) {
  personId = id;
}

/** Reads what the content service keeps of the person, or with a body changes it. Gives the answer's text. */
export async function askAboutPerson(subject: 'channels' | 'tags', body?: object): Promise<string> {
  if (!service || !personId) throw new Error('Glimra knows no service or no person');
  const response = await service.host.exchange(
    `${service.url}/api/v2/person/${encodeURIComponent(personId)}/${subject}`,
    {
      method: body ? 'PUT' : 'GET',
      headers: { 'x-api-key': service.apiKey, ...(body && { 'Content-Type': 'application/json' }) },
      body: body && JSON.stringify(body),
      signal: AbortSignal.timeout(TIME_LIMIT_MS),
    },
  );
  if (!response.ok) throw new Error(`Glimra answered ${response.status}`);
  return response.text();
}
