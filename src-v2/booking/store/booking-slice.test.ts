/*
 * Checks how the booking slice turns backend bookings and rider actions into stored records, and
 * how its selectors read them back. Dispatches go to the app's real store, which is not reset
 * between tests, so `booking-1` carries its fields from one test to the next and their order
 * matters. The round trip cases instead pass a hand-built record straight to `rideLeft`, and the
 * last test reads back what was saved.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { readSavedState } from '@/app/store/saved-state';
import { dispatch, persistor, store } from '@/app/store/store';
import { selectAcBannerShown, selectAcFirstBannerResponse, selectBookingWithId } from './booking-selectors';
import {
  assignPendingSpecialAssistance,
  bookingActions,
  PENDING_BOOKING_ID,
  rideLeft,
} from './booking-slice';
import { setAcBannerShown } from './ride-driver-flags';

const id = 'booking-1';
/**
 * The merge is shallow: a nested object such as `bookingDetails` replaces the sample's whole one.
 * Each call starts from the sample again, not from the booking kept before.
 */
const of = (changes: object) => ({ ...bookedTrip, ...changes }) as unknown as BookingAPIEntity;
const keep = (changes: object = {}) => dispatch(bookingActions.setBookingData({ id, payload: of(changes) }));
const booking = (bookingId = id) => selectBookingWithId(store.getState(), bookingId);

test('a booking brings its start code, its ride and its places', () => {
  const { toLocation } = bookedTrip.bookingDetails.contents;
  keep({
    bookingDetails: { fareProductType: 'RENTAL', contents: { otpCode: '4821', stopLocation: toLocation } },
  });
  expect(booking()).toMatchObject({
    otpCode: '4821',
    rideId: 'mock-ride-001',
    bookedSource: { title: 'MG Road Metro Station' },
    bookedStops: [{ title: 'Koramangala 4th Block' }],
  });
  // With no ride in the list, `rideId` keeps its last value, whereas the start code is taken
  // afresh each time and falls back to null.
  keep({ rideList: [] });
  expect(booking()).toMatchObject({ otpCode: null, rideId: 'mock-ride-001' });
});

test('a booking whose driver has cancelled is about the ride of the next one, wherever that stands in its list', () => {
  const [left] = bookedTrip.rideList;
  const rides = (...statuses: string[]) => ({
    rideList: statuses.map(status => ({ ...left, id: status, status })),
  });
  keep(rides('CANCELLED'));
  expect(booking().rideId).toBe('CANCELLED');
  keep(rides('CANCELLED', 'NEW'));
  expect(booking().rideId).toBe('NEW');
});

const HOUR_MS = 3_600_000;

// A cancelled ride counts as left at its latest plausible time plus four hours, but no later than
// now. Begun: planned end 48 + 4 = 52 hours ahead, capped to 0. Never begun: planned start -48 + 4
// = -44.
test.each([
  ['has begun was called off a moment ago, for all that is known', { rideStartTime: -48 }, 0],
  ['has never begun was called off soon after its pickup', {}, -44],
])('a round trip of four days that %s', (_, begun, hours) => {
  const at = (hoursFromNow: number) => new Date(Date.now() + hoursFromNow * HOUR_MS).toISOString();
  const details = of({
    status: 'CANCELLED',
    rideEndTime: undefined,
    rideStartTime: 'rideStartTime' in begun ? at(begun.rideStartTime) : undefined,
    rideScheduledTime: at(-48),
    estimatedEndTimeRange: { start: at(48), end: at(48) },
    rideList: [],
  });
  const left = rideLeft({ ...booking(), rideId: 'ride', bookingDetails: details });
  expect(((left?.at ?? 0) - Date.now()) / HOUR_MS).toBeCloseTo(hours, 0);
});

test('what a rider was asked belongs to one ride', () => {
  // The reducer ignores a patch without a ride id, so null still reads the blank flags below.
  dispatch(setAcBannerShown({ bookingId: id, rideId: null, payload: true }));
  dispatch(setAcBannerShown({ bookingId: id, rideId: 'ride-1', payload: true }));
  const shown = ['ride-1', 'ride-2', null].map(ride => selectAcBannerShown(store.getState(), id, ride));
  expect(shown).toEqual([true, false, false]);
  expect(selectAcFirstBannerResponse(store.getState(), 'unknown', 'ride-1')).toBeNull();
});

test('a wish from before the booking goes over to it, unless it has one of its own', () => {
  const wish = (bookingId: string, tag: string) =>
    dispatch(bookingActions.setBookingSpecialAssistance({ id: bookingId, payload: { id: tag } }));
  wish(PENDING_BOOKING_ID, 'wheelchair');
  dispatch(assignPendingSpecialAssistance({ id }));
  // The second wish loses to the one already stored, yet its pending record is deleted too.
  wish(PENDING_BOOKING_ID, 'hearing');
  dispatch(assignPendingSpecialAssistance({ id }));
  expect(booking().specialAssistance).toEqual({ id: 'wheelchair' });
  expect(store.getState().booking[PENDING_BOOKING_ID]).toBeUndefined();
});

test('a ride that was booked ahead outlives a restart, also after ten others', () => {
  const rideScheduledTime = new Date(Date.now() + 8 * HOUR_MS).toISOString();
  const add = (name: string, changes: object) =>
    dispatch(bookingActions.setBookingData({ id: name, payload: of({ id: name, ...changes }) }));
  add('ahead', { isScheduled: true, rideScheduledTime });
  // Ten newer bookings use up the saved quota of ten, so `ahead` survives only because it is
  // pinned.
  for (let ride = 0; ride < 10; ride++) add(`ride-${ride}`, { status: 'COMPLETED' });
  persistor.flush();
  expect(Object.keys(readSavedState('booking') ?? {})).toContain('ahead');
});
