import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { standingOf } from '@/payments/orders/follow-order';
import { eventsApi } from '../events-endpoints';

/**
 * How an order for tickets stands. "underWay": the bank or the place has it. "void": its money goes back, or
 * should. "notKnown": it may be paid, and nobody can tell now.
 */
export type TicketsStanding =
  | { is: 'bought'; booking: TicketBookingDetails }
  | { is: 'unpaid'; wasDeclined: boolean }
  | { is: 'underWay' | 'void' | 'notKnown' };

/**
 * Asks the place about the booking, and the bank where that one isn't made yet: it may read pending for good.
 */
export async function standingOfTickets(orderId: string): Promise<TicketsStanding> {
  const { ticketBookingsTicketBookingShortIdDetailsGet: getDetails } = eventsApi.endpoints;
  const booking = await quietly('The booking is unknown:', () =>
    dispatch(getDetails.initiate({ ticketBookingShortId: orderId })).unwrap(),
  );
  if (booking?.status === 'Booked') return { is: 'bought', booking };
  const payment = await standingOf(orderId);
  if (payment.is === 'unpaid') return payment;
  if (!booking || payment.is === 'notKnown') return { is: 'notKnown' };
  return { is: payment.is === 'void' || booking.status !== 'Pending' ? 'void' : 'underWay' };
}
