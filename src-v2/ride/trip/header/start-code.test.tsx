/*
 * Runs the whole app on a mock booking made ahead, and checks that the ride's header names the
 * meeting time while the start code counts as current.
 */
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { signedInRider } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

const HOUR_MS = 3_600_000;

test('a ride that was booked hours ahead names its time, and its start code still holds', async () => {
  await signedInRider();
  // A third of an hour puts the start 20 minutes from now.
  const startTime = new Date(Date.now() + HOUR_MS / 3).toISOString();
  const booking = mockBookings.bookForLater({ ...mockTrip.get(), isQueued: true, startTime });
  // The request is dated three hours back, so the code's time left can't simply follow from the
  // age of the booking.
  const phaseTimes = { BOOKING_REQUESTED: Date.now() - 3 * HOUR_MS };
  mockBookings.keep({ ...booking, state: { ...booking.state, phaseTimes } });
  await renderApp();
  expect([await rider.sees('code-time-left', 20_000), await rider.sees('safety-alert')]).toEqual([
    true,
    false,
  ]);
  expect(await rider.sees(/^Meet at .+, 8:00 PM$/)).toBe(true);
});
