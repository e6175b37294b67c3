import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { isNetworkError } from '@/app/http/api-error';
import { dispatch, store } from '@/app/store/store';
import { isRental } from '@/booking/booking-kind';
import { kindOf } from '@/booking/rides';
import { findBookingOf } from '../driver-search/lost-bookings';
import { askFlowStatusBriefly } from '../flow-status/check-flow-status';

/** A ride at a fixed fare, which is booked at once: what tells its booking from the rider's others. */
export interface AskedBooking {
  isRental: boolean;
  isAmbulance?: boolean;
  /** The pickup, if later; an ISO time. */
  pickupTime?: string;
  /** When it was asked for first and last, in milliseconds by the server's clock. */
  at: number;
  lastAt: number;
}

/** What was asked for: drivers, for an estimate if this phone knows it, or a booking. */
export type Asked = { estimateId: string | undefined } | AskedBooking;

type Waiting = Extract<FlowStatus, { status: 'WAITING_FOR_DRIVER_OFFERS' | 'WAITING_FOR_DRIVER_ASSIGNMENT' }>;

/**
 * What came of a request for a ride: "drivers" are asked, a driver has accepted ("accepted", also if they
 * have cancelled since and the rider doesn't know), or the ride is "booked".
 */
export type Outcome =
  | { is: 'drivers'; flow: Waiting }
  | { is: 'accepted'; bookingId: string }
  | { is: 'booked'; booking: BookingAPIEntity };

/** Times this close count as the same, since clocks differ and the backend may change a time a little. */
const SLACK_MS = 60_000;
/** How long a request may take to become a booking. Its fare isn't valid for longer either. */
export const BOOKED_WITHIN_MS = 15 * 60_000;

const isSameTime = (a?: string, b?: string) => !a || !b || Math.abs(Date.parse(a) - Date.parse(b)) < SLACK_MS;

export function isAskedBooking(asked: AskedBooking, booking: BookingAPIEntity): boolean {
  const madeAt = Date.parse(booking.createdAt ?? '');
  const isTooOldOrNew = madeAt < asked.at - SLACK_MS || madeAt > asked.lastAt + BOOKED_WITHIN_MS;
  return (
    !isTooOldOrNew &&
    isRental(booking) === asked.isRental &&
    // Whoever asks for an ambulance mustn't take another driver for it.
    (!asked.isAmbulance || kindOf(booking) === 'ambulance') &&
    isSameTime(asked.pickupTime, booking.rideScheduledTime)
  );
}

function fetchActiveBookings() {
  const { rideBookingListGet } = bookingListApi.endpoints;
  const wanted = { limit: 10, onlyActive: true };
  return answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
}

async function findBooking(asked: AskedBooking, ridesBefore: readonly string[]) {
  const { list, isComplete } = await fetchActiveBookings().catch(fetchActiveBookings);
  const found = list.find(booking => !ridesBefore.includes(booking.id) && isAskedBooking(asked, booking));
  if (!found && !isComplete) throw new Error('The booking may be the one that can’t be read');
  return found;
}

/**
 * The one question about a request for a ride that got no answer. Gives nothing if nothing has come of it
 * yet, and fails while nobody can tell. `ridesBefore` are the bookings that the rider had when they asked: an
 * estimate names its own one, and a fixed fare doesn't.
 */
export async function findOutcome(
  asked: Asked,
  ridesBefore: readonly string[],
): Promise<Outcome | undefined> {
  if (!('estimateId' in asked)) {
    const booking = await findBooking(asked, ridesBefore);
    return booking && { is: 'booked', booking };
  }
  const flow = await askFlowStatusBriefly();
  if (flow.status === 'WAITING_FOR_DRIVER_OFFERS' || flow.status === 'WAITING_FOR_DRIVER_ASSIGNMENT')
    return { is: 'drivers', flow };
  if (!asked.estimateId) return undefined;
  // Another ride or its deposit may hide this one, and one whose driver waited in
  // vain isn't under way any more.
  const bookingId = await findBookingOf(asked.estimateId, store.getState()).catch(error => {
    // It has no answer on a line that holds, as when it knows of no request. Whether a driver
    // comes, calling them off tells.
    if (!isNetworkError(error)) return undefined;
    throw error;
  });
  return bookingId ? { is: 'accepted', bookingId } : undefined;
}
