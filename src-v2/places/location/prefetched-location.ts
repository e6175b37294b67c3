/*
 * Reads the position text that the native host may hold, checks its shape and turns it into the
 * form that the other position sources give. Text of another shape or a failing call ends as
 * undefined, so a caller can go on to its next source.
 */
import { optional, record } from '@/api/codec/record';
import { number } from '@/api/codec/scalars';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { nativeHost } from '@/platform/host/native-host';
import { type GeoLocationResp, positionFrom } from './current-position';
import { getMockCity } from './mock-position';

const decodePosition = record({
  latitude: number,
  longitude: number,
  accuracy: optional(number),
  timestamp: optional(number),
});

/** The position that the host asked for while it started the app: there at once, and maybe a little old. */
export async function getPrefetchedLocation(): Promise<GeoLocationResp | undefined> {
  // While a mock city is set, the phone's real position must not get in ahead of it.
  if (getMockCity()) return undefined;
  try {
    const text = await nativeHost.MainAppUtils?.getPrefetchedLocation?.();
    const found = decodePosition.read(safeJsonParse<unknown>(text, null, 'prefetchedLocation'));
    if (!found) return undefined;
    const { latitude, longitude, accuracy = null, timestamp = 0 } = found;
    // A missing timestamp becomes 0, the start of 1970, so such a fix can't look recent.
    return positionFrom({ coords: { latitude, longitude, accuracy, speed: null }, timestamp });
  } catch (error) {
    logger.warn('[LocationPrefetch] consume error', error);
    return undefined;
  }
}
