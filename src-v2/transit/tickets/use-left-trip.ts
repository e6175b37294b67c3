import type { LegInfo } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { hasMoved } from '../journey/reschedule';
import { refreshTicket } from './spread-journey';

const TRY_EVERY_MS = 10_000;

interface Ticket {
  journeyId: string;
  legs: readonly LegInfo[];
}

/** Whether a ticket's seat has moved, and this copy of it doesn't show that yet. Its times are the old ones. */
export const useIsTripLeft = ({ journeyId, legs }: Ticket) =>
  useAppSelector(state => {
    const movedTo = selectJourneyWithId(state, journeyId)?.movedTo;
    return !!movedTo && !hasMoved(legs, movedTo);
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
