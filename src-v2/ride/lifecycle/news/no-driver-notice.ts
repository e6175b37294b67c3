import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { DRIVER_DUE_MS, firstLiveRide, hasStartCode, isBookingOver } from '@/booking/booking-kind';
import { selectAllBooking } from '@/booking/store/booking-selectors';
import { defineTexts } from '@/i18n/define-texts';
import { formatClock } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';
import { push } from '@/platform/push/push';

const texts = defineTexts({
  YourPickupIsAt: 'Your pickup is at {0}',
  SeeWhetherDriverComes: 'Open your ride to see whether a driver has accepted.',
});

/**
 * What is learned of the server's time differs by seconds. By more than this, the
 * rider has set the phone's clock.
 */
const CLOCK_SET_MS = 60_000;

/**
 * Android may show a notice late: by three quarters of the time for which it was
 * planned, and by an hour at most.
 */
const LATEST_BY_MS = 3_600_000;

/**
 * When the phone is to ask after the driver, so that the rider knows in time that nobody has taken their
 * ride; nothing once somebody has, or it is over.
 */
function noticeTimeOf(booking: BookingAPIEntity): number | undefined {
  const isTaken = firstLiveRide(booking) ?? (hasStartCode(booking) || isBookingOver(booking.status));
  if (isTaken) return undefined;
  const dueAt = Date.parse(booking.rideScheduledTime ?? '') - DRIVER_DUE_MS;
  const halfway = (Date.parse(booking.createdAt ?? '') + dueAt) / 2 || 0;
  return Math.max(dueAt - LATEST_BY_MS, halfway);
}

async function plan(booking: BookingAPIEntity, time: number | undefined) {
  const { id, rideScheduledTime = '' } = booking;
  if (time === undefined) return push.takeBack(id);
  // From then on the app itself says so.
  if (!(time > serverNow())) return;
  await push.showAt(new Date(time + Date.now() - serverNow()), id, {
    title: getTranslationString(texts.YourPickupIsAt, [formatClock(rideScheduledTime)]),
    body: getTranslationString(texts.SeeWhetherDriverComes),
    data: { notification_type: 'NO_DRIVER_IN_TIME', entity_ids: id },
  });
}

/**
 * Has the phone ask in time after the driver of a ride for later, also while the app is closed, and takes
 * that back once it knows of one. It is planned when the ride is booked, so it can't say that nobody has
 * taken it. Returns a function that ends that; what the phone knows by then stays.
 */
export function keepNoDriverNotices() {
  const planned = new Map<string, number | undefined>();
  let seen: unknown[] = [];
  /** The phone tells it by its own clock, which is so far ahead. */
  let aheadMs = 0;
  const follow = () => {
    const state = store.getState();
    const [ids, bookings] = [selectActiveBookingIds(state), selectAllBooking(state)];
    const nowAheadMs = Date.now() - serverNow();
    const isClockSet = Math.abs(nowAheadMs - aheadMs) > CLOCK_SET_MS;
    if (!isClockSet && seen[0] === ids && seen[1] === bookings) return;
    seen = [ids, bookings];
    for (const id of planned.keys()) {
      if (ids.includes(id)) continue;
      planned.delete(id);
      void quietly('A notice about a ride is still there:', () => push.takeBack(id));
    }
    if (isClockSet) {
      aheadMs = nowAheadMs;
      planned.clear();
    }
    for (const id of ids) {
      const booking = bookings[id]?.bookingDetails;
      if (!booking?.isScheduled) continue;
      const time = noticeTimeOf(booking);
      if (planned.has(id) && planned.get(id) === time) continue;
      planned.set(id, time);
      void quietly('The phone can’t tell that a ride has no driver:', () => plan(booking, time));
    }
  };
  follow();
  return store.subscribe(follow);
}
