import type { LegInfo } from '@/api/entities/transit/journeys';
import { type Bill, billFor } from '@/payments/bill';
import { refundsOfLeg } from '@/payments/refunds/extract-refund-data';
import { isLegCancelled, isLegFailed, shouldIncludeInPriceCalculation } from '../legs/leg-status';

function fareOf({ totalFare, estimatedMinFare, estimatedMaxFare, legExtraInfo, travelMode }: LegInfo) {
  if (totalFare) return totalFare;
  if (legExtraInfo.tag === 'Bus') return legExtraInfo.contents.selectedServiceTier?.fare ?? estimatedMinFare;
  return travelMode === 'Taxi' ? (estimatedMaxFare ?? estimatedMinFare) : estimatedMinFare;
}

/** Twelve digits keep every fraction that a fare can have, and drop the noise of 0.1 + 0.2. */
const sumText = (amounts: number[]) =>
  String(Number(amounts.reduce((sum, amount) => sum + amount, 0).toPrecision(12)));

/**
 * What the booked legs of a journey cost, by their estimates where the fare isn't final.
 * @public No screen needs it: after a journey, each tells what stays paid.
 */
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

/**
 * What a leg has cost, and what came back of it. One that was called off before
 * it had a ticket was never paid.
 */
function billOfLeg(leg: LegInfo): Bill {
  const refunds = refundsOfLeg(leg);
  const wasPaid = !wasCalledOff(leg) || hadTicket(leg) || refunds.length > 0;
  const fare = { amount: wasPaid ? (leg.totalFare?.amount ?? 0) : 0, at: leg.startTime };
  return billFor(fare, fare, refunds);
}

/** What stays paid for a leg. */
export const paidForLeg = (leg: LegInfo) => billOfLeg(leg).kept.amount;

/** What the rider has paid for all legs together. */
export const getPriceOrCurrencyForJourney = (legs: readonly LegInfo[]) => ({
  price: sumText(legs.map(paidForLeg)),
  currency: legs.findLast(leg => leg.totalFare)?.totalFare?.currency ?? '₹',
});
