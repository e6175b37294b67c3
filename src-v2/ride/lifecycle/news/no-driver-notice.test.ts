/*
 * Plays the planning of the no-driver notice against a phone whose clock is wrong. `phoneIs` sets
 * the phone's clock while the server's stays at `now`, so that `keepNoDriverNotices` must turn
 * server time into phone time. The calls to the spied `push.showAt` are the result.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { DRIVER_DUE_MS } from '@/booking/booking-kind';
import { bookingActions } from '@/booking/store/booking-slice';
import { push } from '@/platform/push/push';
import { signedInRider } from '@/testing/fresh-app';
import { keepNoDriverNotices } from './no-driver-notice';

const HOUR_MS = 3_600_000;

test('that nobody has taken a ride is told in time, also when the phone’s clock is set right before', async () => {
  const showAt = jest.spyOn(push, 'showAt').mockResolvedValue();
  await signedInRider();
  // A date written by `toUTCString` has no milliseconds, so `now` is cut to a whole second.
  const now = Math.floor(Date.now() / 1000) * 1000;
  const phoneIs = (aheadMs: number) => {
    jest.setSystemTime(now + aheadMs);
    recordServerClock(new Date(now).toUTCString());
  };
  phoneIs(2 * HOUR_MS);
  const payload = {
    ...bookedTrip,
    id: 'late',
    status: 'CONFIRMED',
    rideList: [],
    isScheduled: true,
    createdAt: new Date(now).toISOString(),
    rideScheduledTime: new Date(now + 3 * HOUR_MS).toISOString(),
  } as unknown as BookingAPIEntity;
  dispatch(bookingActions.setBookingData({ id: 'late', payload }));
  changeRider.addActiveBookingIds('late');
  const stop = keepNoDriverNotices();
  phoneIs(0);
  // The id is known already. Adding it again only makes the store call `follow`, which sees that
  // the clock has moved by two hours and plans anew.
  changeRider.addActiveBookingIds('late');
  const plannedFor = () => showAt.mock.calls.map(([time]) => time.getTime());
  const anHourEarlier = now + 3 * HOUR_MS - DRIVER_DUE_MS - HOUR_MS;
  expect(plannedFor()).toEqual([anHourEarlier + 2 * HOUR_MS, anHourEarlier]);

  // Of a ride that is booked shortly before, too, and however late the phone is.
  const rideScheduledTime = new Date(now + HOUR_MS).toISOString();
  dispatch(
    bookingActions.setBookingData({ id: 'soon', payload: { ...payload, id: 'soon', rideScheduledTime } }),
  );
  changeRider.addActiveBookingIds('soon');
  stop();
  const waitMs = (plannedFor().at(-1) ?? 0) - now;
  expect(waitMs).toBeGreaterThan(0);
  // Android may add three quarters of the wait. Half the time until the driver is due, times 1.75,
  // is 0.875 of it.
  expect(waitMs * 1.75).toBeLessThan(HOUR_MS - DRIVER_DUE_MS);
});
