import { useMemo, useSyncExternalStore } from 'react';
import {
  decodeTicketBookingDetails,
  type TicketBookingAPIEntityV2,
  type TicketBookingDetails,
} from '@/api/entities/transit/ticket-bookings';
import { getJsonItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import { useEachSecond } from '@/app/time/use-each-second';
import { dayOf, firstGoodVisitDay, todayInIndia } from '../time/visit-time';
import { isCurrentTicket } from './ticket-list';

const isCurrent = ({ status, visitDate }: TicketBookingDetails) =>
  isCurrentTicket({ status, date: visitDate });

/** The current tickets that can be shown at a gate without a network. */
export const keptTickets = () =>
  getJsonItem<unknown[]>('EVENT_TICKETS', [])
    .flatMap(stored => decodeTicketBookingDetails.read(stored) ?? [])
    .filter(isCurrent);

const readText = () => getStringItem('EVENT_TICKETS');

const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function storeTickets(tickets: readonly TicketBookingDetails[]) {
  setJsonItem('EVENT_TICKETS', tickets);
  for (const listener of listeners) listener();
}

/** The kept tickets, also as they change, and without those whose day has ended meanwhile. */
export function useKeptTickets() {
  const text = useSyncExternalStore(subscribe, readText);
  const day = useEachSecond(firstGoodVisitDay);
  const kept = useMemo(() => (text ? keptTickets() : []), [text]);
  return kept.filter(({ visitDate }) => visitDate >= day);
}

/** Whether a place may ask for a ticket today. */
export const hasTicketForToday = () =>
  keptTickets().some(({ visitDate }) => dayOf(visitDate) <= todayInIndia());

/** Keeps a ticket as the backend last told it, for as long as it is current. */
export function keepTicket(ticket: TicketBookingDetails) {
  const others = keptTickets().filter(({ ticketShortId }) => ticketShortId !== ticket.ticketShortId);
  storeTickets(isCurrent(ticket) ? [...others, ticket] : others);
}

/** Removes the tickets that the backend lists as cancelled or refunded. */
export function dropEndedTickets(listed: readonly TicketBookingAPIEntityV2[]) {
  const ended = listed.flatMap(({ status, ticketShortId }) => (status === 'Booked' ? [] : ticketShortId));
  const kept = keptTickets();
  const good = kept.filter(({ ticketShortId }) => !ended.includes(ticketShortId));
  if (good.length < kept.length) storeTickets(good);
}
