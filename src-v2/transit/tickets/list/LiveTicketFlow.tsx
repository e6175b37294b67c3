import { useEffect, useEffectEvent, useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { hapticEffect } from '@/design/press/haptics';
import { selectCancellationStep } from '../../journey/journey-selectors';
import { isLegCancelled } from '../../legs/leg-status';
import { hasShuttleTicket } from '../../shuttle/open-ticket';
import { isBeingIssued, useTicketBeingIssued } from '../use-ticket-being-issued';
import { LiveTicketUI } from './LiveTicketUI';
import { useBusLocationReport } from './report-bus-location';
import { type Tickets, useTicketData } from './use-ticket-data';

const ShuttleTicket = lazyScreen(
  async () => (await import('../../shuttle/ticket-screen/ShuttleTicket')).ShuttleTicket,
);

/** The ticket that the rider picked, until a new one comes. At first the one just bought, or the newest. */
function useSelectedTicket(
  { latestInProgressJourney, liveTickets, pastTickets }: Tickets,
  boughtId?: string,
) {
  const latest = liveTickets.find(({ id }) => id === boughtId)?.journey ?? latestInProgressJourney;
  const latestId = latest?.journeyId;
  const [choice, setChoice] = useState({ id: latestId, latestId });
  const selectedTicket = [...liveTickets, ...pastTickets].find(({ id }) => id === choice.id)?.journey;
  const wasCancelledHere = useAppSelector(
    state => selectCancellationStep(state, choice.id ?? null) === 'cancelled',
  );

  if (choice.latestId !== latestId) {
    // A bus ticket that the rider has just cancelled stays, with its refund, until a newer one is bought.
    const isBusTicket = selectedTicket?.legs.some(leg => leg.travelMode === 'Bus' && isLegCancelled(leg));
    const stays =
      wasCancelledHere &&
      isBusTicket &&
      !(latest && selectedTicket && latest.createdAt > selectedTicket.createdAt);
    setChoice({ id: stays ? choice.id : latestId, latestId });
  }
  return {
    selectedTicket: selectedTicket ?? latest,
    setSelectedTicket: (id: string) => setChoice({ id, latestId }),
  };
}

/** The tickets tab. */
export function LiveTicketFlow({ journeyId }: { journeyId?: string }) {
  const tickets = useTicketData();
  const { selectedTicket, setSelectedTicket } = useSelectedTicket(tickets, journeyId);
  const isInFront = useIsInFront();
  const isOnline = useNetworkInfo().isConnected !== false;
  const refetch = useEffectEvent(tickets.refetch);

  useEffect(() => logEvent('VR_LIVE_TICKET_VIEW'), []);
  useEffect(() => {
    if (isInFront && isOnline) void refetch();
  }, [isInFront, isOnline]);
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
  return <LiveTicketUI tickets={tickets} selectedTicket={selectedTicket} onTicketPress={onTicketPress} />;
}
