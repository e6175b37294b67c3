import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { TripMode } from '../../search/pricing/pricing-item';
import type { QuotesResultResponse } from './estimate-endpoints';

/** One search for a driver, as far as it has come. */
export interface DriverSearchState {
  tripMode: TripMode;
  /** The booking that waits for its driver. Where drivers make offers there is none until one is accepted. */
  bookingId: string | null;
  /** Bookings that have lost their driver or were cancelled: they say nothing about this search any more. */
  lostBookingIds: readonly string[];
  /** Why the last of them was cancelled. */
  cancelledBecause?: BookingStatusAPIEntity['cancellationReason'];
  isCancelled: boolean;
  /** The ride is booked as soon as there is a booking: its driver may come on the day. */
  isForLater: boolean;
}

/** What the backend said when it was last asked. */
export interface PollResult {
  results?: QuotesResultResponse;
  booking?: BookingStatusAPIEntity;
  /** False when a call failed, so that the polled may miss something. */
  isComplete: boolean;
  isTimeUp: boolean;
  /** Drivers made offers that still hold, and the rider wants to choose. */
  hasOffers: boolean;
}

export type SearchOutcome =
  | { type: 'found'; bookingId: string }
  | { type: 'offers' }
  | { type: 'cancelled'; reason: DriverSearchState['cancelledBecause'] }
  | { type: 'expired' };

export interface Step {
  search: DriverSearchState;
  outcome?: SearchOutcome;
  /** Something has just changed that only the backend can explain: ask again at once. */
  pollAtOnce?: boolean;
}

export const startDriverSearch = (
  tripMode: TripMode,
  bookingId: string | null,
  isForLater = false,
  lostBookingIds: readonly string[] = [],
): DriverSearchState => ({
  isForLater,
  tripMode,
  bookingId,
  lostBookingIds,
  isCancelled: false,
});

const isFound = (status: string, { tripMode, isForLater }: DriverSearchState) =>
  status === 'TRIP_ASSIGNED' ||
  status === 'COMPLETED' ||
  (status === 'CONFIRMED' && (tripMode === TripMode.RideOtp || isForLater));

function withoutBooking(search: DriverSearchState, bookingId: string): DriverSearchState {
  return { ...search, bookingId: null, lostBookingIds: [...search.lostBookingIds, bookingId] };
}

/** Where a search stands after another look at the backend. */
export function step(search: DriverSearchState, polled: PollResult): Step {
  const { booking, results, isComplete, isTimeUp } = polled;
  const isOffered = search.tripMode === TripMode.DynamicOffer;

  if (booking && booking.id === search.bookingId) {
    const { bookingStatus: status, cancellationReason, id } = booking;
    if (isFound(status, search)) return { search, outcome: { type: 'found', bookingId: id } };
    if (status === 'CANCELLED') {
      const cancelled = {
        ...withoutBooking(search, id),
        isCancelled: true,
        cancelledBecause: cancellationReason,
      };
      return { search: cancelled, pollAtOnce: true };
    }
    // The driver has given the ride back. The next driver for the same estimate gets a new booking.
    if (status === 'REALLOCATED' && isOffered)
      return { search: withoutBooking(search, id), pollAtOnce: true };
  }

  const newId = results?.bookingIdV2;
  if (!search.bookingId && newId && !search.lostBookingIds.includes(newId)) {
    return { search: { ...search, bookingId: newId, isCancelled: false }, pollAtOnce: true };
  }
  if (polled.hasOffers && !search.bookingId) return { search, outcome: { type: 'offers' } };

  if (!isComplete) return { search };
  if (search.isCancelled) return { search, outcome: { type: 'cancelled', reason: search.cancelledBecause } };
  // A search with a booking is ended by the backend alone: a driver may have accepted at the last moment.
  return isTimeUp && !search.bookingId ? { search, outcome: { type: 'expired' } } : { search };
}
