/*
 * Keeps the bookings made in the app, keyed by their order's id, and the panel's choice of how the
 * next one turns out. That choice becomes a stored booking's `fate`, except `soldOut`, which is
 * refused before anything is stored.
 */
import type { TicketBookingReq } from '@/events/events-endpoints';
import { mockChoice } from '../panel-controls';
import { storedRecord } from '../stored-record';

export const nextBooking = mockChoice('nextEventBooking', 'The next booking', {
  booked: 'Goes well',
  soldOut: 'Is sold out',
  pending: 'Stays pending',
  refunded: 'Fails after payment',
});

export interface Booking extends TicketBookingReq {
  /** Its order's id, too. */
  id: string;
  placeId: string;
  /** What becomes of it once it is paid. */
  fate: 'booked' | 'pending' | 'refunded' | 'used';
}

export const eventBookings = storedRecord<Record<string, Booking>>('event_bookings', {});

export function confirmEventBookings() {
  for (const booking of Object.values(eventBookings.get())) {
    // Changes the `fate` alone: a booking whose order is still unpaid goes on reading Pending.
    if (booking.fate === 'pending') eventBookings.update({ [booking.id]: { ...booking, fate: 'booked' } });
  }
}
