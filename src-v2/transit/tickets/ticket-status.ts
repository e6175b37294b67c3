import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';
import { isBookingStatusCompleted, isLegCancelled } from '../legs/leg-status';
import { ticketExtrasOf, transitLegsOf } from './data/leg-extras';

export type TicketStatus = 'issuing' | 'live' | 'expired' | 'failed' | 'cancelled';

/** The rider has paid, and the ticket with its code is on its way. */
const isBeingIssued = ({ bookingStatus: { tag, contents } }: LegInfo) =>
  tag === 'FRFSBooking' && contents === 'CONFIRMING';

/** Whether the rider may still travel on the tickets. */
export const isTicketGood = (status: TicketStatus) => status === 'live' || status === 'issuing';

/** A journey's tickets are live while one of them is still valid, and neither used up nor cancelled. */
export function getTicketStatus(
  { journeyStatus, legs }: Pick<JourneyInfoResp, 'journeyStatus' | 'legs'>,
  now = serverNow(),
): TicketStatus {
  if (journeyStatus === 'CANCELLED') return 'cancelled';
  if (journeyStatus === 'FAILED') return 'failed';
  const rides = transitLegsOf(legs);
  const standing = rides.filter(leg => !isLegCancelled(leg));
  if (rides.length > 0 && standing.length === 0) return 'cancelled';
  // No gate takes a used ticket again. A shuttle’s counts as used from the check-in on, so the journey has to be over.
  const isOver = journeyStatus === 'COMPLETED' || journeyStatus === 'FEEDBACK_PENDING';
  const usable = standing.filter(leg => !isOver || !isBookingStatusCompleted(leg.bookingStatus));
  const ends = usable.flatMap(leg => ticketExtrasOf(leg)?.ticketValidity ?? []);
  if (ends.some(end => Date.parse(end) > now)) return 'live';
  return usable.some(isBeingIssued) ? 'issuing' : 'expired';
}
