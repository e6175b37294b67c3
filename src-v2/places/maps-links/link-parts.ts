/** Punctuation after a link in a sentence. */
const AFTER_LINK = /[.,;!?']+$/;

/** The first link in a text. */
export function extractUrl(text: string): string | undefined {
  const link = /https?:\/\/[^\s<>"]+/i.exec(text)?.[0].replace(AFTER_LINK, '');
  return link?.endsWith(')') && !link.includes('(') ? link.slice(0, -1) : link;
}
export const containsLink = (text: string) => extractUrl(text) !== undefined;

export interface LinkParts {
  host: string;
  path: string;
  query: string;
}

export function linkParts(link: string): LinkParts | undefined {
  const [, authority, path = '', query = ''] = /^https?:\/\/([^/?#]+)([^?#]*)\??([^#]*)/i.exec(link) ?? [];
  const host = authority?.split('@').at(-1)?.split(':')[0]?.toLowerCase();
  return host ? { host, path, query } : undefined;
}

/** A part of a link as it is read. Escapes that are damaged stay as they are. */
export function decodeLinkText(text: string): string {
  const spaced = text.replaceAll('+', ' ');
  try {
    return decodeURIComponent(spaced).trim();
  } catch {
    return spaced.trim();
  }
}

export function queryValue({ query }: LinkParts, key: string): string | undefined {
  const item = query.split('&').find(part => part.split('=')[0] === key);
  return decodeLinkText(item?.slice(key.length + 1) ?? '') || undefined;
}
