import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';

export type TicketStatus = 'live' | 'expired' | 'failed' | 'cancelled';

/** A journey's tickets are live while one of them is still valid. */
export function getTicketStatus(
  { journeyStatus, legs }: Pick<JourneyInfoResp, 'journeyStatus' | 'legs'>,
  now = serverNow(),
): TicketStatus {
  if (journeyStatus === 'CANCELLED') return 'cancelled';
  if (journeyStatus === 'FAILED') return 'failed';
  const ends = legs.flatMap(
    ({ legExtraInfo: { contents } }) => ('ticketValidity' in contents && contents.ticketValidity) || [],
  );
  return ends.some(end => Date.parse(end) > now) ? 'live' : 'expired';
}
