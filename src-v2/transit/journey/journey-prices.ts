import type { LegInfo } from '@/api/entities/transit/journeys';
import { shouldIncludeInPriceCalculation } from '../legs/leg-status';

function fareOf({ totalFare, estimatedMinFare, estimatedMaxFare, legExtraInfo, travelMode }: LegInfo) {
  if (totalFare) return totalFare;
  if (legExtraInfo.tag === 'Bus') return legExtraInfo.contents.selectedServiceTier?.fare ?? estimatedMinFare;
  return travelMode === 'Taxi' ? (estimatedMaxFare ?? estimatedMinFare) : estimatedMinFare;
}

/** Twelve digits keep every fraction that a fare can have, and drop the noise of 0.1 + 0.2. */
const sumText = (amounts: number[]) =>
  String(Number(amounts.reduce((sum, amount) => sum + amount, 0).toPrecision(12)));

/** What the booked legs of a journey cost, by their estimates where the fare isn't final. */
export function calculateTotalPriceFromJourney(
  details: { journeyModes?: readonly LegInfo[] } | null | undefined,
): string {
  const counted = (details?.journeyModes ?? []).filter(shouldIncludeInPriceCalculation);
  return sumText(counted.map(leg => Math.max(0, fareOf(leg)?.amount ?? 0)));
}

/** The final fares of all legs, whatever became of them. */
export function getPriceOrCurrencyForJourney(legs: readonly LegInfo[]) {
  const fares = legs.flatMap(leg => leg.totalFare ?? []);
  return { price: sumText(fares.map(fare => fare.amount)), currency: fares.at(-1)?.currency ?? '₹' };
}
