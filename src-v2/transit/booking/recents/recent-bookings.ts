/*
 * Remembers for each vehicle type which pairs of stops the rider books, how often and at what
 * price. `recordRecentBooking` takes a journey apart, `addRecentBooking` merges it into the stored
 * list, and `write` saves and notifies. `useRecentBookings` then reads the storage again. Lists
 * are sorted when they are written, so readers get them in order.
 */
import { useMemo, useSyncExternalStore } from 'react';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { getJsonItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import type { transitUi } from '@/config/editions/defaults/transit-ui';
import { selectAppConfig } from '@/config/selectors';
import { legLines } from '../../legs/leg-ends';
import { extractCategories } from '../../legs/passengers/selections';
import { unitPriceOf } from '../../legs/passengers/totals';
import { getDirectBookingFromLegs } from './direct-booking';

type CacheConfig = typeof transitUi.recentBookingsCacheConfig;

/** Two stops between which the rider buys tickets, and how often. */
export interface RecentBooking {
  fromStopName: string;
  toStopName: string;
  fromStopCode: string;
  toStopCode: string;
  price: number;
  routeCode: string;
  routeShortName?: string;
  vehicleType?: string;
  frequency: number;
  updatedAt: string;
}

interface Stored {
  /** When the whole list was last replaced. */
  fetchedAt: number;
  data: Partial<Record<string, RecentBooking[]>>;
}

const KEY = 'RECENT_SINGLE_MODE_BOOKINGS';

/**
 * The defaults come first, so a stored object that lacks a field still yields a `fetchedAt` of 0
 * or an empty `data`.
 */
const read = (): Stored => ({ fetchedAt: 0, data: {}, ...getJsonItem(KEY, {}) });

const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Saves before it notifies, since listeners read the storage again at once. A change that bypassed
 * this function would leave mounted screens with the old list.
 */
function write(stored: Stored) {
  setJsonItem(KEY, stored);
  for (const listener of listeners) listener();
}

/**
 * The dates decide only between equal counts, where the later booking goes first.
 */
const byUse = (a: RecentBooking, b: RecentBooking) =>
  b.frequency - a.frequency || Date.parse(b.updatedAt) - Date.parse(a.updatedAt);

export const getCachedRecentBookings = (vehicleType: string) => read().data[vehicleType] ?? [];

/**
 * The raw text serves as the snapshot because equal strings compare as equal. `read` builds a new
 * object each time, which React would take for an endless series of changes.
 */
const readText = () => getStringItem(KEY);

/** The bookings by their vehicles, also as the rider makes new ones. */
export function useRecentBookings() {
  const text = useSyncExternalStore(subscribe, readText);
  // Parses again only when the text has changed, so the result keeps its identity between renders.
  return useMemo(() => (text ? read().data : {}), [text]);
}

/** @public The backend has no such list yet. */
export const getCacheFetchedAt = () => read().fetchedAt;

/** @public The backend has no such list yet. */
export const isCacheStale = (fetchedAt: number | undefined, { ttlMs }: CacheConfig) =>
  !fetchedAt || Date.now() - fetchedAt >= ttlMs;

/** @public The backend has no such list yet. */
export function cacheAllRecentBookings(bookings: readonly RecentBooking[], fetchedAt = Date.now()) {
  const data: Stored['data'] = {};
  // Sorting once up front is enough, as each vehicle's list is filled in that order. Bookings
  // without a vehicle type are left out.
  for (const booking of [...bookings].sort(byUse)) {
    if (booking.vehicleType) data[booking.vehicleType] = [...(data[booking.vehicleType] ?? []), booking];
  }
  write({ fetchedAt, data });
}

export function addRecentBooking(vehicleType: string, booking: RecentBooking, config: CacheConfig) {
  const { fetchedAt, data } = read();
  const all = data[vehicleType] ?? [];
  const known = all.find(
    each => each.fromStopCode === booking.fromStopCode && each.toStopCode === booking.toStopCode,
  );
  // A known pair keeps its names and route but takes the new price and time. Booked twice at 20
  // and now at 30, it ends with a frequency of 3 and a price of 30. For a new pair the count
  // starts at 1, whatever `booking` says.
  const counted = {
    ...(known ?? booking),
    price: booking.price,
    updatedAt: booking.updatedAt,
    frequency: (known?.frequency ?? 0) + 1,
  };
  // The cut has to follow the sort, so that what falls off is the end of the list: the least
  // booked pairs and, among equals, the oldest.
  const kept = [...all.filter(each => each !== known), counted]
    .sort(byUse)
    .slice(0, config.maxCachedBookingsPerVehicleType);
  // `fetchedAt` is passed on unchanged, because one added booking doesn't replace the whole list.
  write({ fetchedAt, data: { ...data, [vehicleType]: kept } });
}

/** Remembers a journey that is one ride by metro or train. */
export function recordRecentBooking(
  legs: readonly LegInfo[],
  routeNameOf: (routeCode: string) => string | undefined,
) {
  // A journey by bus alone ends here, since none of its legs has lines.
  const railLeg = legs.find(legLines);
  if (!railLeg) return;
  const [category] = extractCategories(railLeg);
  // A metro ride combined with a bus ride gets this far, but yields no direct booking.
  const direct = getDirectBookingFromLegs(legs, category && unitPriceOf(category));
  if (!direct) return;
  // `RecentBooking` requires a price and a route code, so missing ones become 0 and an empty text.
  const { vehicleType, fromStop, toStop, fare = 0, routeCode = '' } = direct;
  const booking = {
    fromStopName: fromStop.name,
    toStopName: toStop.name,
    fromStopCode: fromStop.code,
    toStopCode: toStop.code,
    price: fare,
    routeCode,
    routeShortName: routeNameOf(routeCode),
    vehicleType,
    frequency: 1,
    updatedAt: new Date().toISOString(),
  };
  addRecentBooking(
    vehicleType,
    booking,
    selectAppConfig(store.getState()).uiConfig.recentBookingsCacheConfig,
  );
}
