import type { LegInfo } from '@/api/entities/transit/journeys';

/** A leg that costs something, and of which the backend doesn't say yet how much. */
export function isFareMissing(leg: LegInfo) {
  const { travelMode, estimatedMinFare, legExtraInfo: info } = leg;
  if (travelMode === 'Walk' || estimatedMinFare) return false;
  if (travelMode === 'Taxi') return true;
  const hasPricedTickets = 'categories' in info.contents && !!info.contents.categories?.length;
  return leg.bookingAllowed && !leg.hasApplicablePasses && !hasPricedTickets;
}
