/*
 * Checks which booked ride stands in the way of a wanted one and when the rider is free again: in
 * the plain rule, in the hook that asks the backend first, and in the banner. The tests put
 * bookings into the app's store, at minutes counted from the server's clock, and read the outcome
 * through met, the hook or the screen. The app is fresh and signed in before each test, so none
 * starts with the bookings of another.
 */
import { act } from '@testing-library/react-native';
import { createElement } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend } from '@/testing/backend';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { searchActions } from '../../search/record/search-slice';
import { type Pickup, rideInTheWay } from './ride-in-the-way';
import { useFreeTime } from './use-free-time';
import { WhenFree } from './WhenFree';

const MINUTE_MS = 60_000;
const inMinutes = (count: number) => new Date(serverNow() + count * MINUTE_MS);

beforeEach(async () => {
  freshApp();
  await signedInRider();
});

/** A ride that takes an hour from `start` on, in minutes from now. */
function has(id: string, start: number, change: Partial<BookingAPIEntity> = {}) {
  // This becomes the pickup, since bookedTimeOf takes rideScheduledTime first; with a negative
  // start it has passed already.
  const time = inMinutes(start).toISOString();
  const payload = {
    ...bookedTrip,
    id,
    status: 'CONFIRMED',
    isScheduled: true,
    rideList: [],
    rideStartTime: undefined,
    rideScheduledTime: time,
    createdAt: time,
    estimatedDuration: 3600,
    estimatedEndTimeRange: undefined,
    ...change,
  } as BookingAPIEntity;
  // A ride counts only with both: bookedRides goes through the active ids and drops one that has
  // no details in the store.
  dispatch(bookingActions.setBookingData({ id, payload }));
  changeRider.addActiveBookingIds(id);
}
const driven = (status: string) => ({
  isScheduled: false,
  status: 'TRIP_ASSIGNED' as const,
  rideList: [{ id: 'r-1', status }] as never,
});

/** The ride in the way of one that takes `minutes`, and in how many minutes the rider is free. */
function met(pickup: Pickup, minutes: number) {
  const found = rideInTheWay(store.getState(), { pickup, awayMs: minutes * MINUTE_MS });
  return found && [found.ride.id, Math.round((found.freeFrom.getTime() - serverNow()) / MINUTE_MS)];
}

// The first two rows turn on the ten minutes kept between rides: a pickup at 60 blocks from 50 on,
// so 55 minutes collide and 45 don't. In the row with -90 the planned end lies at -30, so the 20
// comes from the time a driver is still waited for. The ride under way since -70 takes the rider
// only until now, and a start at now isn't before that.
test.each([
  ['one ahead meets a longer ride for now', 60, {}, 55, 120],
  ['one ahead leaves time for a short ride', 60, {}, 45, undefined],
  ['one without a driver shortly before its pickup meets any ride', 19, {}, 1, 79],
  ['one without a driver after its pickup goes on counting', -10, {}, 1, 50],
  ['one that nobody has taken by its end might still be taken', -90, {}, 1, 20],
  ['one whose driver comes', -10, driven('NEW'), 1, 50],
  ['one that the rider sits in', -10, driven('INPROGRESS'), 1, 50],
  ['one that takes longer than planned doesn’t lock them out', -70, driven('INPROGRESS'), 1, undefined],
  ['one that is over', -10, { status: 'COMPLETED' }, 1, undefined],
  ['one whose end this phone never heard of', -30 * 60, driven('INPROGRESS'), 1, undefined],
] as const)('of the rider’s rides, %s', (_, start, change, minutes, freeIn) => {
  has('b-1', start, change as Partial<BookingAPIEntity>);
  expect(met('now', minutes)).toEqual(freeIn === undefined ? undefined : ['b-1', freeIn]);
});

test('a time that is chosen goes by the same rule as now, and the rider is free after the last of several rides', () => {
  has('b-1', 240);
  has('b-2', 305);
  // The first ride blocks from 230 on: 180 + 45 = 225 stays clear, 180 + 55 = 235 doesn't. A start
  // at its end, 300, would meet the second ride, which lasts until 365.
  expect(met(inMinutes(180), 45)).toBeUndefined();
  expect(met(inMinutes(180), 55)).toEqual(['b-1', 365]);
});

test('a ride that can give way is named only when no other one is in the way', () => {
  has('in vain', 10);
  expect(met('now', 60)?.[0]).toBe('in vain');
  // Both rides collide now, as 60 is past 40 - 10, and the later one is still in good time for a
  // driver.
  has('sure', 40);
  expect(met('now', 60)?.[0]).toBe('sure');
});

test('rides that have ended elsewhere aren’t held against the rider', async () => {
  has('b-1', 30, driven('NEW'));
  has('b-2', 40, driven('NEW'));
  backend.answer('POST /rideBooking/:id', ({ call }) => ({
    ...bookedTrip,
    id: call.split('/').at(-1),
    status: 'CANCELLED',
  }));
  const { result } = renderHookInApp(useFreeTime);
  // Both rides lie within this hour, so asking after the first alone would leave the second in the
  // way.
  expect(await settled(result.current.isFree({ pickup: 'now', awayMs: 60 * MINUTE_MS }))).toBe(true);
});

test('who chooses an ambulance isn’t told to wait until another ride is over', async () => {
  has('b-1', -10, driven('INPROGRESS'));
  changeRider.setSearchId('s-1');
  renderInApp(createElement(WhenFree));
  const choose = (serviceTierType: string) => {
    const choice = { id: 's-1', payload: [{ id: serviceTierType, serviceTierType }] as never };
    act(() => {
      dispatch(searchActions.setPricingItems(choice));
      dispatch(searchActions.setSelectedPricingItems(choice));
    });
    return rider.sees('when-free');
  };
  // The sedan shows that the banner is there to begin with; without it, the false for the
  // ambulance would prove nothing.
  expect([await choose('SEDAN'), await choose('AMBULANCE_TAXI_OXY')]).toEqual([true, false]);
});

test('whom another ride keeps from one for now isn’t sent to a later time', async () => {
  has('b-1', -10, driven('INPROGRESS'));
  renderInApp(createElement(WhenFree));
  expect(await rider.sees(/once it’s over/)).toBe(true);
  // The other ride lasts until 50, so a pickup at 30 still meets it and only the wording changes.
  act(() => void dispatch(sessionActions.setPickupTime(inMinutes(30).toISOString())));
  expect(await rider.sees(/Choose a later time/)).toBe(true);
});
