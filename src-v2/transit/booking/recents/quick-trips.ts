/*
 * Keeps a stored history of single rides booked in the morning or evening window, and counts
 * repeats. `recordBoughtJourney` reduces a paid journey to a direct booking and passes it to
 * `recordQuickTrip`, which updates or adds an entry, saves the list and then tells the
 * subscribers. An entry is identified by its source key, destination key and variant together.
 */
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { hourInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import type { transitUi } from '@/config/editions/defaults/transit-ui';
import { selectAppConfig } from '@/config/selectors';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION } from '@/places/memory/place-record';
import { getScoreForSorting } from '@/places/memory/sorting-score';
import { convertFrfsStationToLocation } from '../../network/stop-conversions';
import { type DirectBooking, getDirectBookingFromLegs, railFareOf } from './direct-booking';

type QuickTripConfig = Pick<
  typeof transitUi.quickTripConfig,
  'morningWindow' | 'eveningWindow' | 'maxEntriesPerVariant'
>;
type Place = LocationObject | null | undefined;

/** A trip that the rider books in the morning or in the evening, and how often. */
export interface QuickTripEntry {
  source: LocationObject;
  destination: LocationObject;
  srcGeoHash: string;
  /** Where the rider stood when they booked. */
  userGeoHash?: string;
  destKey: string;
  srcKey: string;
  variant: 'morning' | 'evening';
  freq: number;
  lastBookedAt: string;
  directBooking: DirectBooking;
}

export function getVariantForHour(hour: number, { morningWindow, eveningWindow }: QuickTripConfig) {
  // The start hour belongs to the window and the end hour doesn't: 6 to 12 holds 6 and 11, but not
  // 12. Both must lie within one day, as 22 to 2 would hold no hour at all.
  const holds = ({ startHour, endHour }: typeof morningWindow) => startHour <= hour && hour < endHour;
  if (holds(morningWindow)) return 'morning';
  return holds(eveningWindow) ? 'evening' : null;
}

/** Bus stops of one name are one place, whichever side of the road. */
const keyOf = ({ code, name, vehicleType }: TransportStation) =>
  (vehicleType === 'BUS' && name.trim()) || code;
const getDestKey = ({ toStop }: DirectBooking) => keyOf(toStop);
const getSrcKey = ({ fromStop }: DirectBooking) => keyOf(fromStop);

export function getQuickTripHistory(): QuickTripEntry[] {
  const stored = getJsonItem<QuickTripEntry[]>('QUICK_TRIP_HISTORY', []);
  // Anything stored that isn't a list counts as an empty history, because the callers use array
  // methods on it straight away.
  return Array.isArray(stored) ? stored : [];
}

const listeners = new Set<() => void>();
let changes = 0;

/** For `useSyncExternalStore`: the number changes with the history. */
export const quickTripChanges = {
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  count: () => changes,
};

const geoHashOf = (place: Place) =>
  place?.lat && place.lng ? encodeGeoHash(place.lat, place.lng, PLACE_GEOHASH_PRECISION) : undefined;

/**
 * Makes room for one new entry in its own window and leaves the other window alone. With a limit
 * of 2 and two morning entries, the one with the lower score goes, and the new trip makes it two
 * again.
 */
function withRoomFor({ variant }: QuickTripEntry, history: QuickTripEntry[], most: number) {
  const score = ({ lastBookedAt, freq }: QuickTripEntry) => getScoreForSorting(lastBookedAt, freq);
  // `filter` returns a new array, so sorting it doesn't disturb the order of `history`.
  const ofWindow = history.filter(entry => entry.variant === variant).sort((a, b) => score(a) - score(b));
  return ofWindow.length < most ? history : history.filter(entry => entry !== ofWindow[0]);
}

export function recordQuickTrip(
  source: Place,
  rider: Place,
  destination: Place,
  lastBookedAt: string,
  directBooking: DirectBooking,
  config: QuickTripConfig,
) {
  // The window follows from the time of the booking, not from the moment of recording.
  const variant = getVariantForHour(hourInCity(Date.parse(lastBookedAt)), config);
  const srcGeoHash = geoHashOf(source);
  // A trip outside both windows, or without a usable place at either end, isn't recorded. The
  // rider's own place may be missing.
  if (!source || !destination || !srcGeoHash || !geoHashOf(destination) || !variant) return;

  const [srcKey, destKey] = [getSrcKey(directBooking), getDestKey(directBooking)];
  const history = getQuickTripHistory();
  // The same two stops booked in the other window make a separate entry.
  const known = history.find(
    entry => entry.srcKey === srcKey && entry.destKey === destKey && entry.variant === variant,
  );
  // A repeat takes its places, time and booking from the latest purchase and carries on the old
  // count, so a `freq` of 3 becomes 4.
  const trip: QuickTripEntry = {
    source,
    destination,
    srcGeoHash,
    userGeoHash: geoHashOf(rider),
    srcKey,
    destKey,
    variant,
    freq: (known?.freq ?? 0) + 1,
    lastBookedAt,
    directBooking,
  };
  // A known trip is replaced where it stands. A new one goes to the front, and only then may
  // another have to leave.
  setJsonItem(
    'QUICK_TRIP_HISTORY',
    known
      ? history.map(entry => (entry === known ? trip : entry))
      : [trip, ...withRoomFor(trip, history, config.maxEntriesPerVariant)],
  );
  // Must come after the save and before the listeners are told: they compare this number, and an
  // unchanged one would look as if nothing had happened.
  changes++;
  // The copy fixes who is told in this round, even if a listener subscribes another while it runs.
  for (const tell of [...listeners]) tell();
}

/** Counts a paid journey as a quick trip between its two stops, if it is a single ride. */
export function recordBoughtJourney({ legs }: JourneyInfoResp) {
  const booking = getDirectBookingFromLegs(legs, railFareOf(legs));
  if (!booking) return;
  const state = store.getState();
  const [from, to] = [booking.fromStop, booking.toStop].map(convertFrfsStationToLocation);
  recordQuickTrip(
    from,
    state.session.currentLocation,
    to,
    new Date(serverNow()).toISOString(),
    booking,
    selectAppConfig(state).uiConfig.quickTripConfig,
  );
}
