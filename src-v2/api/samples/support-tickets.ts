/**
 * Two support tickets, one tied to a ride, one without.
 */
export const activeTickets = {
  activeTickets: [{ rideId: 'RIDE42', ticketId: 'ticket-1' }, { ticketId: 'ticket-2' }],
};
