import { answerOf } from '@/app/http/answer-of';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { historyApi, usePastBookingGetQuery, usePastJourneyGetQuery } from './history-endpoints';
import { selectPastBooking, selectPastJourney } from './history-slice';

/**
 * A booking from the history. It is fetched if the list hasn't loaded it, or if the ride wasn't over yet
 * when it did. `LoadedContent` takes the result.
 */
export function usePastBooking(bookingId: string) {
  const data = useAppSelector(state => selectPastBooking(state, bookingId));
  const { isError, isFetching, refetch } = usePastBookingGetQuery(bookingId, {
    skip: isBookingOver(data?.status),
  });
  return { data, isError, isFetching, refetch };
}

export function usePastJourney(journeyId: string) {
  const data = useAppSelector(state => selectPastJourney(state, journeyId));
  const { isError, isFetching, refetch } = usePastJourneyGetQuery(journeyId, {
    refetchOnMountOrArgChange: true,
  });
  return { data, isError, isFetching, refetch };
}

export const refreshJourney = (journeyId: string) =>
  void dispatch(
    historyApi.endpoints.pastJourneyGet.initiate(journeyId, { forceRefetch: true, subscribe: false }),
  );

/** Fetches a booking anew, for the list and the details too. Nothing when the call fails. */
export const refreshData = (bookingId: string) =>
  answerOf(dispatch(historyApi.endpoints.pastBookingGet.initiate(bookingId, { forceRefetch: true }))).catch(
    () => undefined,
  );
