import type { LegInfo } from '@/api/entities/transit/journeys';
import { extractRefundDataFromLegs } from '@/payments/refunds/extract-refund-data';
import { sumOfAmounts } from '@/payments/refunds/refund-data';
import { isLegCancelled, isLegFailed, shouldIncludeInPriceCalculation } from '../legs/leg-status';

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

export const wasCalledOff = (leg: LegInfo) => isLegCancelled(leg) || isLegFailed(leg);

/** Whether a ticket was made for the leg, which means that it was paid for. */
const hadTicket = ({ bookingStatus, legExtraInfo: { contents } }: LegInfo) =>
  bookingStatus.tag === 'FRFSTicket' || ('ticketNo' in contents && !!contents.ticketNo?.length);

/** What a leg has cost in the end. Of one that was called off, that is what was paid, less what comes back. */
export function paidForLeg(leg: LegInfo): number {
  const fare = leg.totalFare?.amount ?? 0;
  if (!wasCalledOff(leg)) return fare;
  const refunds = extractRefundDataFromLegs([leg])?.allRefundDetails;
  if (!refunds) return hadTicket(leg) ? fare : 0;
  const returned = refunds.filter(({ status }) => status !== 'REFUND_FAILURE');
  return Math.max(0, fare - sumOfAmounts(returned));
}

/** What the rider has paid for all legs together. */
export const getPriceOrCurrencyForJourney = (legs: readonly LegInfo[]) => ({
  price: sumText(legs.map(paidForLeg)),
  currency: legs.findLast(leg => leg.totalFare)?.totalFare?.currency ?? '₹',
});
