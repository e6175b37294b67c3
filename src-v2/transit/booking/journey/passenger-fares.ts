import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { LegCategorySelection } from '../../legs/passengers/selections';
import { calculateTotalFareForLeg } from '../../legs/passengers/totals';

/**
 * The journey as it is shown: each ticket leg costs what its chosen passengers pay, not what one adult would,
 * and nothing where the rider's pass covers it.
 */
export function withPassengerFares(
  journey: JourneyInfoResp,
  chosen: readonly LegCategorySelection[],
  legsOnPass: readonly LegInfo[],
): JourneyInfoResp {
  const priced = (leg: LegInfo) => {
    if (leg.estimatedMinFare && legsOnPass.includes(leg)) {
      const free = { ...leg.estimatedMinFare, amount: 0 };
      return { ...leg, estimatedMinFare: free, estimatedMaxFare: free };
    }
    const passengers = chosen.find(({ legOrder }) => legOrder === leg.order);
    const price = leg.estimatedMinFare ?? passengers?.categories[0]?.categoryPrice;
    if (!passengers || !price) return leg;
    const fare = {
      ...price,
      amount: calculateTotalFareForLeg(passengers.categories, passengers.selections),
    };
    return { ...leg, estimatedMinFare: fare, estimatedMaxFare: fare };
  };
  return { ...journey, legs: journey.legs.map(priced) };
}
