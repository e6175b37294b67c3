/*
 * Flattens the backend's ticket bookings into list items and splits those into current and past
 * tickets. Whether a ticket is current rests on its status and on its visit date, compared as text
 * with the first day that still holds.
 */
import type { TicketBookingAPIEntityV2 } from '@/api/entities/transit/ticket-bookings';
import { firstGoodVisitDay } from '../time/visit-time';

export const transformTicketData = (bookings: readonly TicketBookingAPIEntityV2[]) =>
  bookings.map(
    ({
      ticketShortId,
      ticketPlaceName,
      placeType,
      peopleTicketQuantity = [],
      status,
      iconUrl,
      ...booking
    }) => ({
      id: ticketShortId,
      ticketShortId,
      placeName: ticketPlaceName,
      placeType,
      status,
      iconUrl,
      passengerCategory: peopleTicketQuantity
        .map(({ bookedSeats, name }) => `${bookedSeats} ${name} `)
        .join(''),
      date: booking.visitDate,
      totalPrice: booking.amountWithCurrency.amount,
    }),
  );
export type TicketListItem = ReturnType<typeof transformTicketData>[number];

/**
 * Both days are written year first, so their text order is their date order. At 02:00 on 11 March
 * in India, UTC still has the 10th, so a visit on the 10th isn't over.
 */
export const isVisitOver = (visitDate: string) => visitDate < firstGoodVisitDay();

export const hasExpired = (status: string, visitDate: string) =>
  status === 'Booked' && isVisitOver(visitDate);

export const isCurrentTicket = ({ status, date }: Pick<TicketListItem, 'status' | 'date'>) =>
  status === 'Booked' && !hasExpired(status, date);

/** Current tickets by the nearest day, the others newest first. */
export const groupTickets = (items: readonly TicketListItem[]) => ({
  current: items.filter(isCurrentTicket).sort((a, b) => a.date.localeCompare(b.date)),
  history: items.filter(item => !isCurrentTicket(item)).sort((a, b) => b.date.localeCompare(a.date)),
});
