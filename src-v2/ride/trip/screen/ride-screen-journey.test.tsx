/*
 * Checks when `RideUpdates` reports the ride screen as ready: not for a booking without a ride,
 * but as soon as the ride is there.
 */
import { act } from '@testing-library/react-native/pure';
import { bookedTrip } from '@/api/samples/bookings';
import { appMonitor } from '@/app/log/app-monitor';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { RideUpdates } from './RideUpdates';

const booking = bookedTrip as unknown as Parameters<typeof bookingActions.setBookingData>[0]['payload'];
const keep = (payload: typeof booking) =>
  dispatch(bookingActions.setBookingData({ id: booking.id, payload }));

test('the ride screen counts as ready once the driver is known, not with the booking alone', async () => {
  freshApp();
  const events: unknown[] = [];
  // Keeps the `otp_only` of each report, so the final `[false]` proves two things: there was just
  // one report, and it came with a ride known.
  appMonitor.subscribe(({ text, payload }) => {
    if (text === 'VR_RIDE_SCREEN_READY') events.push(payload.otp_only);
  });
  // The same booking without its rides, as it is before a driver is known.
  keep({ ...booking, rideList: [] });
  renderInApp(<RideUpdates bookingId={booking.id} />);
  await pass(0);
  expect(events).toEqual([]);
  await act(async () => keep(booking));
  expect(events).toEqual([false]);
});
