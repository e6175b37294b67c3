import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useRideBookingListV2GetQuery } from '@/app/endpoints/booking-list-v2';
import { useOfflineTickets } from '../../tickets/offline-tickets';
import { requestFrom } from '../../tickets/use-ticket-data';
import { shuttleBookingAdapter } from './shuttle-booking';

/** The booking behind a ticket, from the backend's list or else from the device. */
export function useShuttleBooking(journey: JourneyInfoResp) {
  const { data, isFetching, refetch } = useRideBookingListV2GetQuery(requestFrom(0), {
    refetchOnMountOrArgChange: true,
  });
  const { cachedJourneys } = useOfflineTickets();
  const kept = cachedJourneys.find(({ journeyId }) => journeyId === journey.journeyId) ?? journey;
  const booking = shuttleBookingAdapter(data, kept);
  /** Loads the booking after a change. A call under way may bring the old state, so another one follows. */
  async function refresh() {
    if (isFetching) await refetch();
    return refetch();
  }
  return { booking, isLoading: !data && isFetching && !booking.routeCode, refetch, refresh };
}
