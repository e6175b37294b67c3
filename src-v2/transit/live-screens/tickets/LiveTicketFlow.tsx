import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { useFreshInView } from '@/app/http/connection/use-fresh-in-view';
import { useIsCodeShown } from '@/app/routes/hold-front';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { hapticEffect } from '@/design/press/haptics';
import { selectCancellationStep } from '../../journey/journey-selectors';
import { journeyActions } from '../../journey/journey-slice';
import { isLegCancelled } from '../../legs/leg-status';
import { hasShuttleTicket } from '../../tickets/open-shuttle-ticket';
import { inOrderOfUse } from '../../tickets/order-of-use';
import { isBeingIssued, useTicketBeingIssued } from '../../tickets/use-ticket-being-issued';
import { type TicketListEntry, type Tickets, useTicketData } from '../../tickets/use-ticket-data';
import { LiveTicketUI } from './LiveTicketUI';
import { useBusLocationReport } from './report-bus-location';

const ShuttleTicket = lazyScreen(
  async () => (await import('../../shuttle/ticket-screen/ShuttleTicket')).ShuttleTicket,
);

interface Choice {
  journeyId?: string;
  chosenAt?: number;
  /** It was just bought, perhaps for later, and is shown until the rider leaves. */
  isNew?: boolean;
}

const isCancelledBus = ({ journey }: TicketListEntry) =>
  journey.legs.some(leg => leg.travelMode === 'Bus' && isLegCancelled(leg));

/**
 * Bus tickets that the rider has cancelled since they came to this tab. They stay in view, with their refund.
 */
function useJustCancelled(pastTickets: readonly TicketListEntry[], isInFront: boolean) {
  const ids = useAppSelector(state =>
    pastTickets.flatMap(({ id }) => (selectCancellationStep(state, id) === 'cancelled' ? id : [])).join(),
  ).split(',');
  const forget = useEffectEvent(() => {
    for (const id of ids)
      dispatch(journeyActions.dispatchCancellationEvent({ id, payload: { type: 'RESET' } }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: coming and leaving both begin anew
  useEffect(() => forget(), [isInFront]);
  return pastTickets.filter(ticket => ids.includes(ticket.id) && isCancelledBus(ticket));
}

/**
 * Keeps the ticket that the rider sees until they leave the tab or choose another one: its code may be held
 * before a gate. Only a ticket that they get meanwhile takes its place, and none while the code is enlarged,
 * also when the phone was locked.
 */
function useHeldOnScreen(
  wanted: JourneyInfoResp | undefined,
  liveTickets: readonly TicketListEntry[],
  chosenAt: number,
) {
  const isVisible = useIsVisible();
  const isEnlarged = useIsCodeShown();
  const [held, setHeld] = useState<{ id: string; chosenAt: number; known: readonly string[] }>();
  const isNew = !!wanted && !held?.known.includes(wanted.journeyId);
  const isKept = isEnlarged || (held?.chosenAt === chosenAt && !isNew);
  const kept = isKept ? liveTickets.find(({ id }) => id === held?.id)?.journey : undefined;
  const shown = kept ?? wanted;
  const heldNow =
    (isVisible || isEnlarged) && shown
      ? {
          id: shown.journeyId,
          chosenAt: kept && held ? held.chosenAt : chosenAt,
          known: liveTickets.map(({ id }) => id),
        }
      : undefined;
  if (JSON.stringify(heldNow) !== JSON.stringify(held)) setHeld(heldNow);
  return shown;
}

/** The ticket chosen last, by a press here or by what led here, until it is another one's turn. */
function useSelectedTicket(
  { latestInProgressJourney: next, liveTickets, pastTickets }: Tickets,
  asked: Choice,
  isInFront: boolean,
) {
  const [pressed, setPressed] = useState<Choice>({});
  const [leftAt, setLeftAt] = useState(0);
  const isVisible = useIsVisible();
  useEffect(() => (isVisible ? () => setLeftAt(serverNow()) : undefined), [isVisible]);
  const last = (pressed.chosenAt ?? 0) > (asked.chosenAt ?? 0) ? pressed : asked;
  const { journeyId, chosenAt = 0 } = last.isNew && leftAt > (last.chosenAt ?? 0) ? {} : last;
  const cancelled = useJustCancelled(pastTickets, isInFront);
  const chosen = [...liveTickets, ...cancelled].find(({ id }) => id === journeyId)?.journey;
  const held = liveTickets.filter(({ createdAt }) => Date.parse(createdAt) <= chosenAt);
  const [nextThen] = inOrderOfUse(
    held.map(({ journey }) => journey),
    chosenAt,
  );
  const wanted = chosen && nextThen === next ? chosen : (cancelled[0]?.journey ?? next);
  return {
    selectedTicket: useHeldOnScreen(wanted, liveTickets, chosenAt),
    setSelectedTicket: (id: string) => setPressed({ journeyId: id, chosenAt: serverNow() }),
  };
}

interface LiveTicketFlowProps extends Choice {
  /** Tickets of other kinds, which lie below these. */
  otherTickets?: ReactNode;
}

/** The tickets for public transport. */
export function LiveTicketFlow({ otherTickets, ...asked }: LiveTicketFlowProps) {
  const tickets = useTicketData();
  const isInFront = useIsInFront();
  const { selectedTicket, setSelectedTicket } = useSelectedTicket(tickets, asked, isInFront);

  useEffect(() => logEvent('VR_LIVE_TICKET_VIEW'), []);
  useFreshInView(tickets.refetch);
  useTicketBeingIssued(tickets.liveTickets.find(({ journey }) => isBeingIssued(journey))?.id);
  useBusLocationReport(selectedTicket);

  function onTicketPress(journey: JourneyInfoResp, id: string) {
    hapticEffect('selection');
    if (tickets.liveTickets.some(ticket => ticket.id === id)) setSelectedTicket(id);
    else navigate('showTicketScreen', { journey, fromCancelledJourney: false });
  }

  const config = useAppSelector(selectAppConfig);
  if (selectedTicket && hasShuttleTicket(config, selectedTicket)) {
    return <ShuttleTicket journey={selectedTicket} canGoBack={false} />;
  }
  return (
    <LiveTicketUI
      tickets={tickets}
      selectedTicket={selectedTicket}
      otherTickets={otherTickets}
      onTicketPress={onTicketPress}
    />
  );
}
