/*
 * Sorts what was typed or pasted into one of the kinds of LocationInput. Coordinates are tried
 * first, then a link, and the rest is text to search for. A link is sorted by its host, and a full
 * maps link is then read from its path and query. Nothing is fetched here: a short link is handed
 * back for the caller to follow.
 */
import type { LatLong } from '@/app/session/places';
import { APP_CONFIG } from '@/config/running-edition';
import { decodeLinkText, extractUrl, type LinkParts, linkParts, queryValue } from './link-parts';
import { parseCoordinates } from './parse-coordinates';

/** What a rider put into a place search. */
export type LocationInput =
  | { kind: 'empty' | 'unreadableLink' }
  | { kind: 'text'; query: string }
  | { kind: 'coords'; point: LatLong; name?: string }
  /** A name to search for, near the point that the link's map showed. */
  | { kind: 'placeText'; query: string; bias?: LatLong }
  /** Says where it leads only when it is followed. */
  | { kind: 'shortLink'; url: string };

/**
 * The order decides: when several keys hold a point, the earliest one here wins.
 */
const queryKeys = ['destination', 'daddr', 'q', 'query', 'll'];
const NUMBER = String.raw`(-?\d+(?:\.\d+)?)`;
const DATA_POINT = new RegExp(`!3d${NUMBER}!4d${NUMBER}`, 'g');
const MAP_VIEW = new RegExp(`@${NUMBER},${NUMBER}`);

/** Links without a place hold 0, 0. */
function pointOf(latitude: string | undefined, longitude: string | undefined): LatLong | undefined {
  const point = latitude && longitude ? parseCoordinates(`${latitude},${longitude}`) : undefined;
  // Only a pair of zeros is dropped; a point on the equator, such as 0, 77.6, stays.
  return point?.lat || point?.lon ? point : undefined;
}

/** "12.97,77.59 (Office)" and "Office (12.97,77.59)" are a point with a name, any other text a name. */
function readValue(value: string): { point?: LatLong; name?: string } {
  const [, rest = value, label] = /^(.*)\(([^)]*)\)\s*$/.exec(value) ?? [];
  const [point, name] = [parseCoordinates(rest), label?.trim()];
  // In "Office (12.97,77.59)" the text outside the brackets is no point, so the brackets are tried
  // and the outside becomes the name.
  const labelled = !point && name ? parseCoordinates(name) : null;
  if (labelled) return { point: labelled, name: rest.trim() || undefined };
  if (!point) return { name: value };
  return { point: point.lat || point.lon ? point : undefined, name: name || undefined };
}

function pathValue(path: string): string | undefined {
  const segments = path.split('/').filter(part => part && !part.startsWith('@') && !part.startsWith('data='));
  const [maps, action = ''] = segments;
  if (maps !== 'maps' || segments.length < 3) return undefined;
  if (action === 'dir') return segments.at(-1);
  return ['place', 'search'].includes(action) ? segments[2] : undefined;
}

function readMapsLink(parts: LinkParts): LocationInput {
  const fromQuery = queryKeys.flatMap(key => queryValue(parts, key) ?? []).map(readValue);
  const inPath = pathValue(parts.path);
  const fromPath = inPath ? [readValue(decodeLinkText(inPath))] : [];
  // For the name the path goes before the query; for the point below it is the other way round.
  const name = [...fromPath, ...fromQuery].find(value => value.name)?.name;

  // The last pair counts: "!3d5!4d6!3d12.9!4d77.6" gives 12.9, 77.6.
  const [, latitude, longitude] = [...parts.path.matchAll(DATA_POINT)].at(-1) ?? [];
  const point = pointOf(latitude, longitude) ?? [...fromQuery, ...fromPath].find(value => value.point)?.point;
  if (point) return { kind: 'coords', point, name };

  // The map's view is merely what was on screen, so it is a hint beside a name and a point only
  // when nothing else was found.
  const [, viewLatitude, viewLongitude] = MAP_VIEW.exec(parts.path) ?? [];
  const view = pointOf(viewLatitude, viewLongitude);
  if (name) return { kind: 'placeText', query: name, bias: view };
  return view ? { kind: 'coords', point: view } : { kind: 'unreadableLink' };
}

const hosts = () => APP_CONFIG.value.flowConfig.mapsLinkConfig.hosts;

const isShortLink = ({ host, path }: LinkParts) =>
  hosts().short.includes(host) || (host === hosts().generalShort && path.startsWith('/maps/'));

function isMapsWebLink({ host, path }: LinkParts) {
  // Anchored at both ends, so a host that only begins like a maps host doesn't match.
  const mapsHost = new RegExp(`^(www\\.|maps\\.)?${hosts().maps}\\.(com|(com?\\.)?[a-z]{2})$`);
  return mapsHost.test(host) && (host.startsWith('maps.') || path.startsWith('/maps'));
}

export function classifyLink(link: string, mayAskConsent = true): LocationInput {
  const parts = linkParts(link);
  if (!parts) return { kind: 'unreadableLink' };
  if (isShortLink(parts)) return { kind: 'shortLink', url: link };
  if (isMapsWebLink(parts)) return readMapsLink(parts);
  // Asks for consent first and holds the real link.
  const isConsentPage = mayAskConsent && parts.host === hosts().consent;
  // The inner link is read with consent turned off, so a consent page within another ends as
  // unreadable and the recursion stops after one step.
  return isConsentPage
    ? classifyLink(queryValue(parts, 'continue') ?? '', false)
    : { kind: 'unreadableLink' };
}

export function classifyLocationInput(input: string, areLinksEnabled: boolean): LocationInput {
  if (!input.trim()) return { kind: 'empty' };
  const point = parseCoordinates(input);
  if (point) return { kind: 'coords', point };
  const link = areLinksEnabled ? extractUrl(input.trim()) : undefined;
  // The text goes on untrimmed: "Lake View " keeps its space.
  return link ? classifyLink(link) : { kind: 'text', query: input };
}
