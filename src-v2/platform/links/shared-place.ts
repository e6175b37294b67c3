import { getSharedPayloads } from 'expo-sharing';

const SHORT_LINK = /https:\/\/(maps\.app\.goo\.gl|goo\.gl\/maps)\/[\w-]+/;
/** In a long link of Google Maps this is the pin, while the numbers after "@" are only the map's middle. */
const PIN = /!3d(-?[\d.]+)!4d(-?[\d.]+)/;
const LONGEST_WAIT_MS = 8000;

/** A map app shares a short link, and only the address that it leads to has the coordinates. */
async function withLongLink(text: string): Promise<string> {
  const [short] = SHORT_LINK.exec(text) ?? [];
  if (!short) return text;
  try {
    return (await fetch(short, { method: 'HEAD', signal: AbortSignal.timeout(LONGEST_WAIT_MS) })).url;
  } catch {
    return text;
  }
}

function shareLink(text: string) {
  const [, lat, lon] = PIN.exec(text) ?? [];
  // "geo:0,0?q=…" has its place in the query.
  const place = lat ? `${lat},${lon}` : text.replace(/^geo:0\.0*,0\.0*/, '');
  return `rider://app/share?text=${encodeURIComponent(place)}`;
}

/**
 * Turns a place that another app hands over, as a text or a "geo:" address, into the app's own link for it.
 */
export async function asOwnLink(address: string): Promise<string> {
  if (address.startsWith('geo:')) return shareLink(address);
  if (!/^[\w.]+:\/\/expo-sharing\b/.test(address)) return address;
  const text = getSharedPayloads()
    .map(({ value }) => value)
    .join(' ');
  return shareLink(await withLongLink(text));
}
