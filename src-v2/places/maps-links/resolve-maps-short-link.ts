import { deadline } from '@/app/async/deadline';
import { exchange } from '@/app/http/exchange';
import { classifyLink, type LocationInput } from './classify-location-input';

const unreadable: LocationInput = { kind: 'unreadableLink' };

/** Where a link leads; nothing when it leads nowhere else. */
async function targetOf(link: string, method: 'HEAD' | 'GET', signal: AbortSignal) {
  const { url } = await exchange(link, { method, signal, redirect: 'follow' });
  return url && url !== link ? url : undefined;
}

/** Follows a short link to the place that it stands for. */
export async function resolveMapsShortLink(link: string, timeoutMs: number): Promise<LocationInput> {
  if (classifyLink(link).kind !== 'shortLink') return unreadable;
  try {
    const target = await deadline(
      timeoutMs,
      async signal =>
        (await targetOf(link, 'HEAD', signal).catch(() => undefined)) ??
        (await targetOf(link, 'GET', signal)),
    );
    const found = target ? classifyLink(target) : unreadable;
    return found.kind === 'shortLink' ? unreadable : found;
  } catch {
    return unreadable;
  }
}
