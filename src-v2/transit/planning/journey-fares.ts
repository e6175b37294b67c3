import type { LegInfo } from '@/api/entities/transit/journeys';
import { fareText } from '@/ride/search/cards/fare-text';
import { isFareMissing } from '../legs/leg-fares';

const lowest = (leg: LegInfo) => leg.estimatedMinFare?.amount ?? 0;
const highest = (leg: LegInfo) => leg.estimatedMaxFare?.amount ?? lowest(leg);

/**
 * What legs cost for one rider: "₹30", or "₹75–82" with a taxi among them. Nothing while a fare is missing.
 */
export function legsFareText(legs: readonly LegInfo[]) {
  if (legs.some(isFareMissing)) return undefined;
  const sum = (amountOf: typeof lowest) => legs.reduce((total, leg) => total + amountOf(leg), 0);
  const currency = legs.find(leg => leg.estimatedMinFare)?.estimatedMinFare?.currency ?? 'INR';
  return fareText(sum(lowest), sum(highest), currency);
}
