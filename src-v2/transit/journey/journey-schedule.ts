import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { createLegOrder } from '../legs/leg-order';
import { calculateCumulativeTimeUpToLeg, calculateEndTime, type LegTimetables } from './journey-times';

const goesByTimetable = (mode: LegInfo['travelMode']) => mode !== 'Walk' && mode !== 'Taxi';

/**
 * Goes through a journey's legs at `now`. Each vehicle is the planned one until it has left; then the next one that the
 * rider can reach takes its place, and all that follows moves with it. What isn't known is NaN.
 */
export function scheduleOf(legs: readonly LegInfo[], timetables: LegTimetables, now: number) {
  /** When each leg's vehicle leaves, by the leg's order. */
  const departures: Record<number, number> = {};
  /** How much later than planned the latest vehicle leaves. */
  let delay = 0;
  let reached = now;
  for (const leg of legs) {
    if (goesByTimetable(leg.travelMode)) {
      const [planned, after] = [Date.parse(leg.startTime), reached];
      const isPlannedAhead = planned > (delay === 0 ? now : after);
      const next = timetables[createLegOrder(leg)]?.find(({ time }) => time > after);
      reached = isPlannedAhead ? planned : (next?.time ?? Number.NaN);
      departures[leg.order] = reached;
      delay = reached - planned;
    }
    reached = calculateCumulativeTimeUpToLeg([leg], 1, true, reached);
  }
  return { departures, delay };
}

/** How much later than planned a journey ends that waits for the rider: a walk, a taxi. */
const latenessOf = (startTime: string | undefined, now: number) =>
  Math.max(0, now - Date.parse(startTime ?? '')) || 0;

/** When a journey ends, with the departures that its legs show; NaN where one of them isn't known. */
export function arrivalOf(
  { startTime, endTime, legs }: Pick<JourneyInfoResp, 'startTime' | 'endTime' | 'legs'>,
  timetables: LegTimetables,
  now: number,
) {
  const planned = Date.parse(endTime ?? calculateEndTime(startTime, legs) ?? '');
  const isTimed = legs.some(({ travelMode }) => goesByTimetable(travelMode));
  return planned + (isTimed ? scheduleOf(legs, timetables, now).delay : latenessOf(startTime, now));
}

/**
 * When one of a search's options ends. NaN once its first vehicle has left, since the next one is known only when its
 * legs have loaded.
 */
export function arrivalOfOption({ startTime, endTime = '', journeyLegs }: JourneyData, now: number) {
  const arrival = Date.parse(endTime);
  const first = journeyLegs.findIndex(({ journeyMode }) => goesByTimetable(journeyMode));
  if (first < 0) return arrival + latenessOf(startTime, now);
  const seconds = journeyLegs.slice(first).reduce((sum, { duration = 0 }) => sum + duration, 0);
  return arrival - seconds * 1000 > now ? arrival : Number.NaN;
}
