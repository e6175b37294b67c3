import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useRideBookingListV2GetQuery } from '@/app/endpoints/booking-list-v2';
import { useAppSelector } from '@/app/store/hooks';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { withNewsFromStore } from '../../ticket-screens/ticket-ui-props';
import { isSameData } from '../../tickets/data/same-data';
import { useOfflineTickets } from '../../tickets/offline-tickets';
import { useOlderTicket } from '../../tickets/use-older-ticket';
import { requestFrom } from '../../tickets/use-ticket-data';
import { shuttleBookingAdapter } from './shuttle-booking';

/** The booking behind a ticket, from the backend's list or else from the device. */
export function useShuttleBooking(journey: JourneyInfoResp) {
  const { data, isFetching, refetch } = useRideBookingListV2GetQuery(requestFrom(0), {
    refetchOnMountOrArgChange: true,
  });
  useOlderTicket(journey.journeyId);
  const { cachedJourneys } = useOfflineTickets();
  const storedLegs = useAppSelector(state => selectJourneyLegs(state, journey.journeyId), isSameData);
  // The device keeps no cancelled ticket, and the list's first page may not reach back to it.
  const known = cachedJourneys.find(({ journeyId }) => journeyId === journey.journeyId) ?? {
    ...journey,
    legs: withNewsFromStore(journey.legs, storedLegs),
  };
  const booking = shuttleBookingAdapter(data, known);
  /** Loads the booking after a change. A call under way may bring the old state, so another one follows. */
  async function refresh() {
    if (isFetching) await refetch();
    return refetch();
  }
  return { booking, isLoading: !data && isFetching && !booking.routeCode, refetch, refresh };
}
