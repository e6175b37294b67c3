import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyLeg } from '@/api/entities/transit/transit-options';
import { logger } from '@/app/log/logger';
import { serverNow } from '@/app/time/each-second';
import { createLegOrder } from '../legs/leg-order';

/** How long a taxi takes to reach the rider. */
const TAXI_ALLOWANCE_SECONDS = 300;

export type LegTimetables = Readonly<Record<string, readonly { time: number }[] | undefined>>;

const wholeMinutes = (seconds: number) => Math.floor(seconds / 60) * 60;

/** When a journey ends if nobody has to wait, as an ISO time. */
export function calculateEndTime(startTime: string | undefined, legs: readonly LegInfo[] | undefined) {
  if (!startTime || !legs?.length) return undefined;
  const seconds = legs.reduce((sum, leg) => sum + (leg.estimatedDuration ?? 0), 0);
  try {
    return new Date(Date.parse(startTime) + seconds * 1000).toISOString();
  } catch (error) {
    logger.error('Error calculating end time:', error);
    return undefined;
  }
}

/**
 * Seconds. Each leg is rounded first, so that the total is the sum of the minutes that the rider reads.
 * @public Options come with a duration today.
 */
export function calculateTotalJourneyDurationWithConsistentRounding(
  legs: readonly Pick<JourneyLeg, 'journeyMode' | 'duration'>[],
  addTaxiAllowance: boolean,
) {
  return legs.reduce((sum, { journeyMode, duration = 0 }, index) => {
    const allowance = index === 0 && journeyMode === 'Taxi' && addTaxiAllowance ? TAXI_ALLOWANCE_SECONDS : 0;
    return sum + Math.round((duration + allowance) / 60) * 60;
  }, 0);
}

/** When the rider reaches the leg at that position, in milliseconds. */
export function calculateCumulativeTimeUpToLeg(
  legs: readonly Pick<LegInfo, 'travelMode' | 'estimatedDuration'>[],
  order: number,
  withWaits: boolean,
  now = serverNow(),
) {
  return legs.slice(0, order).reduce((time, { estimatedDuration, travelMode }) => {
    if (!estimatedDuration) return time;
    const allowance = withWaits && travelMode === 'Taxi' ? TAXI_ALLOWANCE_SECONDS : 0;
    return time + (wholeMinutes(estimatedDuration) + allowance) * 1000;
  }, now);
}

/** A metro ride with the wait for the first train after `startTime`. */
function calculateMetroTimeInSeconds(
  startTime: number,
  leg: LegInfo | undefined,
  timetables: LegTimetables | undefined,
  withWaits: boolean,
) {
  const next = leg && withWaits && timetables?.[createLegOrder(leg)]?.find(({ time }) => time > startTime);
  return (leg?.estimatedDuration ?? 0) + (next ? Math.floor((next.time - startTime) / 1000) : 0);
}

/**
 * The legs in whole minutes, with the waits for a first taxi and for each later metro.
 * @public No screen needs it.
 */
export function calculateAndUpdateLegsWithConsistentRounding(
  legs: readonly LegInfo[],
  timetables: LegTimetables | undefined,
  withWaits: boolean,
) {
  const secondsOf = (leg: LegInfo, index: number) => {
    if (index > 0 && leg.travelMode === 'Metro') {
      const start = calculateCumulativeTimeUpToLeg(legs, index, withWaits);
      return calculateMetroTimeInSeconds(start, leg, timetables, withWaits);
    }
    const isPickup = index === 0 && leg.travelMode === 'Taxi' && withWaits;
    return (leg.estimatedDuration ?? 0) + (isPickup ? TAXI_ALLOWANCE_SECONDS : 0);
  };
  const updatedLegs = legs.map((leg, index) => ({
    ...leg,
    estimatedDuration: wholeMinutes(secondsOf(leg, index)),
  }));
  return { updatedLegs, totalDuration: updatedLegs.reduce((sum, leg) => sum + leg.estimatedDuration, 0) };
}
