/*
 * Decides which public transport ticket is in front and hands it to the list screen or, for a
 * shuttle, to a screen loaded on demand. The ticket asked for by the caller, the one pressed here
 * and the newest one compete by time. Meanwhile effects fetch the list again when the screen comes
 * to the front or the network returns, and hooks follow a ticket being issued and report the
 * selected ticket's bus.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { hapticEffect } from '@/design/press/haptics';
import { selectCancellationStep } from '../../journey/journey-selectors';
import { isLegCancelled } from '../../legs/leg-status';
import { hasShuttleTicket } from '../../shuttle/open-ticket';
import { isBeingIssued, useTicketBeingIssued } from '../use-ticket-being-issued';
import { LiveTicketUI } from './LiveTicketUI';
import { useBusLocationReport } from './report-bus-location';
import { type TicketListEntry, type Tickets, useTicketData } from './use-ticket-data';

const ShuttleTicket = lazyScreen(
  async () => (await import('../../shuttle/ticket-screen/ShuttleTicket')).ShuttleTicket,
);

interface Choice {
  journeyId?: string;
  chosenAt?: number;
}

const isCancelledBus = ({ journey }: TicketListEntry) =>
  journey.legs.some(leg => leg.travelMode === 'Bus' && isLegCancelled(leg));

/** The ticket chosen last, by a press here or by what led here, until a newer one is bought. Else the newest. */
function useSelectedTicket({ latestInProgressJourney, liveTickets, pastTickets }: Tickets, asked: Choice) {
  const [pressed, setPressed] = useState<Choice>({});
  // The later choice wins, and a tie goes to the caller's. A press at 500 beats a request made at
  // 300, and a request at 700 then replaces the press.
  const { journeyId, chosenAt = 0 } = (pressed.chosenAt ?? 0) > (asked.chosenAt ?? 0) ? pressed : asked;
  // The ids are joined into one string because a selector that returned a new array would render
  // the component again on every change of the store.
  const cancelledIds = useAppSelector(state =>
    pastTickets.flatMap(({ id }) => (selectCancellationStep(state, id) === 'cancelled' ? id : [])).join(),
  ).split(',');
  // A bus ticket that the rider has just cancelled stays, with its refund, until a newer one is bought.
  const cancelled = pastTickets.filter(ticket => cancelledIds.includes(ticket.id) && isCancelledBus(ticket));
  // Empty text sorts before any date, so with no journey in progress a cancelled bus ticket can
  // become the newest.
  const boughtAt = latestInProgressJourney?.createdAt ?? '';
  const newest = cancelled.find(({ createdAt }) => createdAt > boughtAt)?.journey ?? latestInProgressJourney;
  const chosen = [...liveTickets, ...cancelled].find(({ id }) => id === journeyId)?.journey;
  // With nothing bought, Date.parse gives NaN and the comparison is false, so the choice stands.
  // Turning the negation into <= would drop the choice in that case.
  return {
    selectedTicket: chosen && !(Date.parse(boughtAt) > chosenAt) ? chosen : newest,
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
  const { selectedTicket, setSelectedTicket } = useSelectedTicket(tickets, asked);
  const isInFront = useIsInFront();
  // An unknown state counts as online; only an explicit false holds the fetch back.
  const isOnline = useNetworkInfo().isConnected !== false;
  // Keeps refetch out of the effect's dependencies, so a new function from the hook doesn't start
  // another fetch.
  const refetch = useEffectEvent(tickets.refetch);

  useEffect(() => logEvent('VR_LIVE_TICKET_VIEW'), []);
  useEffect(() => {
    if (isInFront && isOnline) void refetch();
  }, [isInFront, isOnline]);
  useTicketBeingIssued(tickets.liveTickets.find(({ journey }) => isBeingIssued(journey))?.id);
  useBusLocationReport(selectedTicket);

  function onTicketPress(journey: JourneyInfoResp, id: string) {
    hapticEffect('selection');
    // Only a live ticket is selected in place; any other opens on its own screen.
    if (tickets.liveTickets.some(ticket => ticket.id === id)) setSelectedTicket(id);
    else navigate('showTicketScreen', { journey, fromCancelledJourney: false });
  }

  const config = useAppSelector(selectAppConfig);
  // This return has to stay below the hooks, which must run in the same order on each render.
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
