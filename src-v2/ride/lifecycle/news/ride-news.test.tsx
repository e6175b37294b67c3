/*
 * Follows the news of a driver's arrival from the backend's phases to the toast: once through the
 * whole app, put away and taken up again, and once by a direct call of `tellRideNews`.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { bookedTrip } from '@/api/samples/bookings';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { tellRideNews } from './ride-news';

afterEach(cleanupAsync);

test.each([
  ['the driver waits', [], true],
  ['the ride has begun', ['RIDE_IN_PROGRESS'], false],
] as const)(
  'who takes the phone from their pocket when %s is told of the driver’s arrival only as long as that is news',
  async (_, later, isTold) => {
    await startStory('driver-on-the-way');
    turn('setDriving', false);
    await renderApp();
    await pass(6000);
    // On the ride's own screen `tellRideNews` would show no arrival at all, so the rider goes home
    // first.
    await rider.press('tab-HomeTab');
    await act(async () => putAway());
    for (const phase of ['DRIVER_ARRIVED', ...later]) {
      await rider.turn('setPhase', phase);
      await pass(60_000);
    }
    await act(async () => takeUp());
    await pass(1000);
    expect(await rider.sees(/^Your driver has arrived: \w/)).toBe(isTold);
  },
);

test('a driver’s arrival is told without a plate where none is known', async () => {
  await signedInRider();
  // Without `vehicleNumber` the toast must fall back to `DriverArrived`, or its text would end in
  // a gap.
  const rideList = bookedTrip.rideList.map(({ vehicleNumber: _, ...ride }) => ride);
  tellRideNews('arrived', { ...bookedTrip, rideList } as never);
  expect(toasts()).toEqual(['DriverArrived']);
});
