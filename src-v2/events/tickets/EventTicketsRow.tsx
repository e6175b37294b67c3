import { navigate } from '@/app/routes/navigate';
import { HeldRow } from '@/transit/ticket-screens/list/TicketRow';
import { eventsTexts } from '../events-texts';
import { useKeptTickets } from './kept-tickets';

/** Leads to the rider's tickets for places and events, wherever they are. */
export function EventTicketsRow() {
  const places = useKeptTickets().map(({ ticketPlaceName }) => ticketPlaceName);
  return (
    <HeldRow
      textKey={eventsTexts.EventTickets}
      detail={[...new Set(places)].join(', ')}
      id="held-event-tickets"
      onPress={() => navigate('MyTicketScreen')}
    />
  );
}
