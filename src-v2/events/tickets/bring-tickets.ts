import { answerOf } from '@/app/http/answer-of';
import { dispatch } from '@/app/store/store';
import { eventsApi } from '../events-endpoints';
import { dropEndedTickets } from './kept-tickets';
import { isCurrentTicket, transformTicketData } from './ticket-list';

const { ticketBookingsV2Get: list, ticketBookingsTicketBookingShortIdDetailsGet: details } =
  eventsApi.endpoints;

/**
 * Brings the rider's current tickets to the device: there may be no network at the gate. Fails when the list
 * of them doesn't come.
 */
export async function bringTickets() {
  const bookings = await answerOf(dispatch(list.initiate({ limit: 20, offset: 0 }, { forceRefetch: true })));
  dropEndedTickets(bookings);
  // Each answer is kept on the device by itself.
  for (const { id: ticketBookingShortId } of transformTicketData(bookings).filter(isCurrentTicket))
    await dispatch(details.initiate({ ticketBookingShortId }));
}
