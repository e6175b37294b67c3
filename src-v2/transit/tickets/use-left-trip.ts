import type { LegInfo } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { busExtrasOf } from '../legs/leg-extras';
import { refreshTicket } from './spread-journey';

const TRY_EVERY_MS = 10_000;

interface Ticket {
  journeyId: string;
  legs: readonly LegInfo[];
}

/** Whether a ticket's seat has moved to a trip that the phone doesn't know yet. Its times are the old ones. */
export const useIsTripLeft = ({ journeyId, legs }: Ticket) =>
  useAppSelector(state => {
    const leftTripId = selectJourneyWithId(state, journeyId)?.leftTripId;
    return !!leftTripId && legs.some(leg => busExtrasOf(leg)?.tripId === leftTripId);
  });

/** The same for a ticket that is shown whole. It is loaded as soon as that is possible. */
export function useLeftTrip(ticket: Ticket) {
  const isLeft = useIsTripLeft(ticket);
  usePolling({
    callApiFn: refreshTicket,
    params: ticket.journeyId,
    pollingInterval: TRY_EVERY_MS,
    postApiCall() {},
    enable: isLeft,
  });
  return isLeft;
}
