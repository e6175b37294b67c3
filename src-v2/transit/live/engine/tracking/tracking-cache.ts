/*
 * Keeps routes, timetables and confirmed boardings on the device, each under a key made of what it
 * belongs to. The setters wrap the data with the time of saving, and the getters go through one
 * reader that turns away entries that have grown too old. An old entry isn't deleted by that; it
 * stays until it is overwritten or removed.
 */
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LatLong } from '@/app/session/places';
import { deleteItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import type { KeyFor } from '@/app/storage/stored-keys';
import { serverNow } from '@/app/time/each-second';
import type { ConfirmedBoardingData } from '../../../journey/live-leg';
import type { LegOrder } from '../../../legs/leg-order';
import type { TimetableTime } from '../../../network/departure-times';
import type { LegRoute } from '../legs/planned-leg';

const VALID_MS = 14_400_000;

type Key = KeyFor<'json'>;
type Entry<T> = { data: T; timestamp: number } | null;

/**
 * Reads an entry that is less than four hours old. With these entries
 * a journey can be followed after a restart without a connection.
 */
function getCache<T>(key: Key): T | null {
  const entry = safeJsonParse<Entry<T>>(getStringItem(key), null, key);
  // An entry saved at 9:00 is given out until just before 13:00. One that is absent or can't be
  // parsed ends up as null as well.
  return entry && serverNow() - entry.timestamp < VALID_MS ? entry.data : null;
}
/**
 * The stamp comes from the same clock that the reader compares it with, so a phone whose own clock
 * is wrong doesn't shift the age.
 */
const setCache = (key: Key, data: unknown) => setJsonItem(key, { data, timestamp: serverNow() });

/**
 * The order of the places counts: the way back is an entry of its own, as is the same way under
 * another tag.
 */
const waypointsKey = (from: LatLong, to: LatLong, tag: string) =>
  `waypoints-${tag}-${from.lat},${from.lon}-${to.lat},${to.lon}` as const;

export const getWaypointsFromCache = (from: LatLong, to: LatLong, tag: string) =>
  getCache<LegRoute>(waypointsKey(from, to, tag));
export const setWaypointsInCache = (from: LatLong, to: LatLong, tag: string, route: LegRoute) =>
  setCache(waypointsKey(from, to, tag), route);

const getTimetableCacheKey = (routeCode: string, fromCode: string, toCode: string) =>
  `timetable-${routeCode}-${fromCode}-${toCode}` as const;

export const getTimetableFromCache = (routeCode: string, fromCode: string, toCode: string) =>
  getCache<TimetableTime[]>(getTimetableCacheKey(routeCode, fromCode, toCode));
export const setTimetableInCache = (
  routeCode: string,
  fromCode: string,
  toCode: string,
  times: TimetableTime[],
) => setCache(getTimetableCacheKey(routeCode, fromCode, toCode), times);

const getConfirmedBoardingDataCacheKey = (journeyId: string, legOrder: LegOrder) =>
  `confirmed-boarding-time-v2-${journeyId}-${legOrder}` as const;

/**
 * Turns the reader's null into undefined, unlike the getters for routes and timetables, which pass
 * null on.
 */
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

/** @public No screen needs more than the data itself yet. */
export const hasConfirmedBoardingDataInCache = (journeyId: string, legOrder: LegOrder) =>
  getStringItem(getConfirmedBoardingDataCacheKey(journeyId, legOrder)) !== undefined;

export const removeConfirmedBoardingTimeFromCache = (journeyId: string, legOrder: LegOrder) =>
  deleteItem(getConfirmedBoardingDataCacheKey(journeyId, legOrder));
