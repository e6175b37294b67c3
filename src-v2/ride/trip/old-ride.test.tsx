/*
 * Checks that RideFollower keeps a freshly ended ride active and lets go of one that ended two
 * days ago. One test starts the app with the ride already completed; the other lets the completion
 * arrive late, after the clock has jumped.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import * as screens from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { RideFollower } from './RideFollower';

afterEach(cleanupAsync);

const HOUR_MS = 3_600_000;

test.each([
  ['an hour ago waits for its rating', 1, ['ride']],
  ['two days ago is done with', 48, []],
])('a ride that ended %s when the app starts', async (_, hours, active) => {
  await signedInRider();
  // For 48 hours this goes back 48 × 3,600,000 = 172,800,000 ms from now.
  const rideEndTime = new Date(Date.now() - hours * HOUR_MS).toISOString();
  const payload = { ...bookedTrip, id: 'ride', status: 'COMPLETED', rideEndTime } as BookingAPIEntity;
  dispatch(bookingActions.setBookingData({ id: 'ride', payload }));
  // The ride has to be active before the follower is rendered, or the empty list expected for the
  // old ride would prove nothing.
  changeRider.addActiveBookingIds('ride');
  renderInApp(<RideFollower />);
  await pass(5000);
  expect(selectActiveBookingIds(store.getState())).toEqual(active);
});

test('a ride that ended behind a locked phone isn’t asked about two days later', async () => {
  // The empty mock records the calls without changing screens.
  const navigate = jest.spyOn(screens, 'navigate').mockImplementation();
  await signedInRider();
  const ride = (status: string, rideEndTime?: string) =>
    dispatch(
      bookingActions.setBookingData({
        id: 'ride',
        payload: { ...bookedTrip, id: 'ride', status, rideEndTime } as BookingAPIEntity,
      }),
    );
  ride('TRIP_ASSIGNED');
  changeRider.addActiveBookingIds('ride');
  renderInApp(<RideFollower />);
  await pass(1000);
  // Taken before the clock jumps, so the ride's end is already 48 hours old when its completion
  // reaches the store.
  const rideEndTime = new Date().toISOString();
  jest.setSystemTime(Date.now() + 48 * HOUR_MS);
  // The void drops what dispatch returns, so act waits for the callback alone.
  await act(async () => void ride('COMPLETED', rideEndTime));
  await pass(5000);
  expect(selectActiveBookingIds(store.getState())).toEqual([]);
  expect(navigate).not.toHaveBeenCalledWith('reviewAndFeedback', expect.anything());
});
