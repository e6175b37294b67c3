import type { ScreenProps } from '@/app/routes/screen-params';
import { EventTicketsRow } from '@/events/tickets/EventTicketsRow';
import { useKeptTickets } from '@/events/tickets/kept-tickets';
import { LiveTicketFlow } from '@/transit/live-screens/tickets/LiveTicketFlow';

/** All that the rider has a ticket for: public transport, and below it places and events. */
export function TicketsTab(asked: ScreenProps<'ticketsTab_homeScreen'>) {
  const hasEventTickets = useKeptTickets().length > 0;
  return <LiveTicketFlow {...asked} otherTickets={hasEventTickets && <EventTicketsRow />} />;
}
