import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import type { BookingAPIEntityV2 } from '@/app/endpoints/booking-list-v2';
import { isTicketOlderThanXSeconds } from '../entries/issue-rides';

const DAY_SECONDS = 86_400;
const ticketModes: readonly string[] = ['Metro', 'Bus', 'Subway'];

export type LastTrip =
  | { tag: 'Ride'; trip: BookingAPIEntityV2 }
  /** `category` is a topic that can still be reported about it. */
  | { tag: 'Ticket'; trip: BookingAPIEntityV2; category: IssueCategoryRes };

/**
 * The last trip as help offers it. A journey counts as a ride for the CRM, and as a
 * ticket for the app's own chat.
 */
export function lastTripOf(
  trip: BookingAPIEntityV2 | undefined,
  hasCrm: boolean,
  categories: readonly IssueCategoryRes[],
): LastTrip | undefined {
  if (trip?.tag !== 'MultiModalRide') return trip && { tag: 'Ride', trip };
  const { legs, createdAt } = trip.contents;
  if (hasCrm) return legs[0]?.legExtraInfo.tag === 'Taxi' ? { tag: 'Ride', trip } : undefined;
  const hasTicket = legs.some(({ legExtraInfo }) => ticketModes.includes(legExtraInfo.tag));
  const category = categories.find(
    ({ isTicketRequired, maxAllowedRideAge }) =>
      isTicketRequired && !isTicketOlderThanXSeconds(createdAt, maxAllowedRideAge || DAY_SECONDS),
  );
  return hasTicket && category ? { tag: 'Ticket', trip, category } : undefined;
}
