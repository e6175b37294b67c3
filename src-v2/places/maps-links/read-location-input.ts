import { logEvent } from '@/app/analytics/log-event';
import { APP_CONFIG } from '@/config/running-edition';
import { networkInfo } from '@/platform/network/network-info';
import { classifyLocationInput, type LocationInput } from './classify-location-input';
import { containsLink } from './link-parts';
import { parseCoordinates } from './parse-coordinates';
import { markMapsLinkUsed } from './promotion/promotion-surface';
import { resolveMapsShortLink } from './resolve-maps-short-link';

const config = () => APP_CONFIG.value.flowConfig.mapsLinkConfig;

/** Whether an input is a link to be read, and not words or coordinates. */
export const isMapsLink = (input: string) => config().enabled && containsLink(input);

/** Whether an input says where a place is, and not what it is called. */
export const isLinkOrPoint = (input: string) => isMapsLink(input) || !!parseCoordinates(input);

/**
 * What an input means. A short link is followed for that, where the edition allows it. Offline that fails as
 * a lost call does.
 */
export async function readLocationInput(input: string): Promise<LocationInput> {
  const { enabled, resolveShortLinks, shortLinkTimeoutMs, searchPlaceNameFallback } = config();
  let found = classifyLocationInput(input, enabled);
  if (found.kind === 'shortLink' && resolveShortLinks) {
    found = await resolveMapsShortLink(found.url, shortLinkTimeoutMs);
    const isOffline = networkInfo.get().isConnected === false;
    if (found.kind === 'unreadableLink' && isOffline) throw { status: 'FETCH_ERROR' };
  }
  const isReadable = found.kind !== 'shortLink' && (found.kind !== 'placeText' || searchPlaceNameFallback);
  return isReadable ? found : { kind: 'unreadableLink' };
}

/** Notes how well a pasted link could be read, and says whether it led anywhere. */
export function noteMapsLink({ kind }: LocationInput, isPlaceFound: boolean): boolean {
  const outcome = kind === 'placeText' ? 'text_fallback' : 'coords';
  const isRead = kind === 'placeText' || (kind === 'coords' && isPlaceFound);
  logEvent('VR_USER_MAPS_LINK_PASTED', { outcome: isRead ? outcome : 'failed' });
  if (isRead) markMapsLinkUsed();
  return isRead;
}
