import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { dispatch } from '@/app/store/store';
import { eventsApi } from '../events-endpoints';
import { storeTickets } from './kept-tickets';
import { isCurrentTicket, transformTicketData } from './ticket-list';

const { ticketBookingsV2Get, ticketBookingsTicketBookingShortIdDetailsGet } = eventsApi.endpoints;

/** Puts the rider's current tickets on a device that has none yet: there may be no network at the gate. */
export const bringTickets = () =>
  quietly('The event tickets were not loaded:', async () => {
    const bookings = await answerOf(dispatch(ticketBookingsV2Get.initiate({ limit: 20, offset: 0 })));
    const current = transformTicketData(bookings).filter(isCurrentTicket);
    if (current.length === 0) storeTickets([]);
    // Each answer is kept on the device by itself.
    for (const { id: ticketBookingShortId } of current)
      await dispatch(ticketBookingsTicketBookingShortIdDetailsGet.initiate({ ticketBookingShortId }));
  });
