/*
 * Sums up a finished journey for the completion screens. Legs become segments, which are corrected
 * to what was really paid; from these come the modes and savings, while the totals are computed
 * from the legs themselves. Nothing is stored or changed, so it can be called again at any time.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { getPriceOrCurrencyForJourney, paidForLeg, wasCalledOff } from '../journey/journey-prices';
import { getJourneyLegDestination } from '../legs/leg-places';
import { isBookingPendingOrFailed } from '../legs/leg-status';
import { MODES } from '../modes/modes';
import { buildJourneySegments, computeJourneySavings } from './journey-segments';

/**
 * A missing amount counts as 0: [5, undefined, 2] gives 7.
 */
const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((total, each = 0) => total + each, 0);

function secondsTaken({ startTime, endTime, legs }: Pick<JourneyInfoResp, 'startTime' | 'endTime' | 'legs'>) {
  // A missing time parses to NaN, which fails the test below just as an end before the start does.
  // The legs' estimates are then added up instead.
  const measured = (Date.parse(endTime ?? '') - Date.parse(startTime ?? '')) / 1000;
  return measured > 0 ? measured : sum(legs.map(leg => leg.estimatedDuration));
}

/** What a finished journey took, cost and saved. */
export function recapOf(
  journey: Pick<JourneyInfoResp, 'startTime' | 'endTime' | 'legs'>,
  findRoute: Parameters<typeof buildJourneySegments>[2],
) {
  const { legs } = journey;
  const segments = buildJourneySegments(legs, undefined, findRoute);
  // Segments are matched to legs by position, so `buildJourneySegments` has to return one for each
  // leg, in the same order.
  const journeyLegs = segments.map((segment, position) => {
    const leg = legs[position];
    // Comes first, so that a ride on a pass costs 0 and isn't marked as skipped for its unfinished
    // booking.
    if (leg?.hasApplicablePasses && isBookingPendingOrFailed(leg))
      return { ...segment, cost: 0, costWithQuantity: 0 };
    // A leg costs what stays paid for it, which may not be its estimate.
    const paid = leg && paidForLeg(leg);
    // Nothing paid, be it 0 or undefined, falls through to the next line. There a leg called off
    // is skipped, and another keeps its estimate.
    if (paid) return { ...segment, cost: paid, costWithQuantity: paid };
    return leg && wasCalledOff(leg) ? { ...segment, isSkipped: true } : segment;
  });
  const travelled = journeyLegs.filter(({ isSkipped }) => !isSkipped);
  const transit = travelled.filter(({ type }) => MODES[type].vehicleType);
  // The empty array makes `flatMap` drop legs that aren't taxis.
  const taxis = legs.flatMap(({ legExtraInfo: info }) => (info.tag === 'Taxi' ? info.contents : []));
  const paidFor = (rides: readonly LegInfo[]) => Number(getPriceOrCurrencyForJourney(rides).price);
  const totalJourneyCost = paidFor(legs);
  // Sorts a copy, longest first: of 12 and 30 the 30 wins. Equal times keep travel order, and a
  // missing time counts as 0.
  const [longestTransit] = [...transit].sort((a, b) => (b.time ?? 0) - (a.time ?? 0));
  const modes = travelled.map(({ type }) => type);
  // Without any transit the main mode is 'walk'. The set keeps first appearances, so walk, bus,
  // walk becomes walk, bus, as the card's icon keys require.
  return {
    ...computeJourneySavings(journey, journeyLegs, totalJourneyCost),
    primaryMode: longestTransit?.type ?? 'walk',
    journeyModes: [...new Set(modes)],
    destination: getJourneyLegDestination(legs.at(-1)),
    journeyLegs,
    journeyTime: secondsTaken(journey),
    totalJourneyCost,
    publicTransportCost: paidFor(legs.filter(({ travelMode }) => travelMode !== 'Taxi')),
    autoCost: paidFor(legs.filter(({ travelMode }) => travelMode === 'Taxi')),
    /** These two are parts of `autoCost`. */
    tollCharges: sum(taxis.map(taxi => taxi.tollDifference?.amount)),
    surgeCharges: sum(taxis.flatMap(taxi => [taxi.extraDistanceFare?.amount, taxi.extraTimeFare?.amount])),
  };
}

export type JourneyRecap = ReturnType<typeof recapOf>;
