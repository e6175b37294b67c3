import type { ParsedLink } from '@/app/session/session-state';

/** An address in parts; nothing for a text that is none. */
export function asUrl(address: string | null | undefined): URL | undefined {
  try {
    return new URL(address ?? '');
  } catch {
    return undefined;
  }
}

/** Decodes once more what came escaped twice. A text that was whole already stays. */
export function decodeAgain(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

export const urlParser = ({ pathname, searchParams }: URL): ParsedLink => ({
  pathname,
  queryParams: Object.fromEntries([...searchParams].map(([name, value]) => [name, decodeAgain(value)])),
});

/** A query value that holds pairs of its own: "utm_source=x&utm_campaign=y". */
export function parseValueInParams(link: ParsedLink, name: string): Record<string, string> | undefined {
  const value = Object.hasOwn(link.queryParams, name) ? link.queryParams[name] : undefined;
  if (typeof value !== 'string' || !value) return undefined;
  const pairs = value.split('&').map(pair => pair.split('='));
  return Object.fromEntries(
    pairs.filter(([key]) => key).map(([key = '', text = '']) => [key, decodeAgain(text)]),
  );
}
