import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LatLong } from '@/app/session/places';
import { deleteItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import type { KeyFor } from '@/app/storage/stored-keys';
import { serverNow } from '@/app/time/each-second';
import type { LegOrder } from '../../../legs/leg-order';
import type { TimetableTime } from '../../../timetable/departure-times';
import type { ConfirmedBoardingData } from '../legs/live-leg';
import type { LegRoute } from '../legs/planned-leg';

const VALID_MS = 14_400_000;
const SHORT_VALID_MS = 60_000;

type Key = KeyFor<'json'>;
type Entry<T> = { data: T; timestamp: number } | null;

function entryYoungerThan<T>(key: Key, validMs: number) {
  const entry = safeJsonParse<Entry<T>>(getStringItem(key), null, key);
  return entry && serverNow() - entry.timestamp < validMs ? entry : null;
}

/** What following a journey needs after a restart without a connection. */
export const getCache = <T>(key: Key) => entryYoungerThan<T>(key, VALID_MS)?.data ?? null;
export const setCache = (key: Key, data: unknown) => setJsonItem(key, { data, timestamp: serverNow() });

export const shouldInvalidateCache = (key: Key, enabled: boolean, short = false) =>
  enabled && !entryYoungerThan(key, short ? SHORT_VALID_MS : VALID_MS);

const waypointsKey = (from: LatLong, to: LatLong, tag: string) =>
  `waypoints-${tag}-${from.lat},${from.lon}-${to.lat},${to.lon}` as const;

export const getWaypointsFromCache = (from: LatLong, to: LatLong, tag: string) =>
  getCache<LegRoute>(waypointsKey(from, to, tag));
export const setWaypointsInCache = (from: LatLong, to: LatLong, tag: string, route: LegRoute) =>
  setCache(waypointsKey(from, to, tag), route);

export const getTimetableCacheKey = (routeCode: string, fromCode: string, toCode: string) =>
  `timetable-${routeCode}-${fromCode}-${toCode}` as const;

export const getTimetableFromCache = (routeCode: string, fromCode: string, toCode: string) =>
  getCache<TimetableTime[]>(getTimetableCacheKey(routeCode, fromCode, toCode));
export const setTimetableInCache = (
  routeCode: string,
  fromCode: string,
  toCode: string,
  times: TimetableTime[],
) => setCache(getTimetableCacheKey(routeCode, fromCode, toCode), times);

export const getConfirmedBoardingDataCacheKey = (journeyId: string, legOrder: LegOrder) =>
  `confirmed-boarding-time-v2-${journeyId}-${legOrder}` as const;

export const getConfirmedBoardingDataFromCache = (journeyId: string, legOrder: LegOrder) =>
  getCache<ConfirmedBoardingData>(getConfirmedBoardingDataCacheKey(journeyId, legOrder)) ?? undefined;

export function setConfirmedBoardingDataInCache(
  journeyId: string,
  legOrder: LegOrder,
  record: ConfirmedBoardingData,
) {
  setCache(getConfirmedBoardingDataCacheKey(journeyId, legOrder), record);
  logger.logDebug(
    `Journey Id: ${journeyId || 'No Journey Id'}, Leg Order: ${legOrder} - Confirmed Boarding Time set in cache: ${JSON.stringify(record)}`,
    'MultimodalTracking',
  );
}

export const hasConfirmedBoardingDataInCache = (journeyId: string, legOrder: LegOrder) =>
  getStringItem(getConfirmedBoardingDataCacheKey(journeyId, legOrder)) !== undefined;

export const removeConfirmedBoardingTimeFromCache = (journeyId: string, legOrder: LegOrder) =>
  deleteItem(getConfirmedBoardingDataCacheKey(journeyId, legOrder));
