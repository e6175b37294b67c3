import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { convertDistance } from '@/i18n/formats/distance';
import { createLegOrder } from '../legs/leg-order';
import { calculateCumulativeTimeUpToLeg, calculateEndTime, type LegTimetables } from './journey-times';

const goesByTimetable = (mode: LegInfo['travelMode']) => mode !== 'Walk' && mode !== 'Taxi';

/**
 * Goes through a journey's legs at `now`. Each vehicle is the planned one as long as the rider can reach it;
 * then the next one takes its place, and all that follows moves with it. What isn't known is NaN.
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
      const next = timetables[createLegOrder(leg)]?.find(({ time }) => time > after);
      reached = planned > after ? planned : (next?.time ?? Number.NaN);
      departures[leg.order] = reached;
      delay = reached - planned;
    }
    reached = calculateCumulativeTimeUpToLeg([leg], 1, true, reached);
  }
  return { departures, delay };
}

const WALKED_METRES_PER_SECOND = 1.1;

/** The legs as the rider travels them who makes their own way where they have skipped a taxi. */
export const withSkippedWalked = (
  legs: readonly LegInfo[],
  skippedLegOrders: Readonly<Record<number, boolean>>,
) =>
  legs.map((leg): LegInfo => {
    if (!skippedLegOrders[leg.order]) return leg;
    const { value = 0, unit = 'Meter' } = leg.estimatedDistance ?? {};
    const metres = convertDistance(value, unit, 'Meter');
    const estimatedDuration = Math.max(metres / WALKED_METRES_PER_SECOND, leg.estimatedDuration ?? 0);
    return { ...leg, travelMode: 'Walk', estimatedDuration };
  });

/** How much later than planned a journey ends that waits for the rider: a walk, a taxi. */
const latenessOf = (startTime: string | undefined, now: number) =>
  Math.max(0, now - Date.parse(startTime ?? '')) || 0;

const secondsOf = (legs: readonly LegInfo[]) =>
  legs.reduce((sum, { estimatedDuration = 0 }) => sum + estimatedDuration, 0);

/** How long a journey takes, in seconds. Longer than planned where the rider has skipped a taxi. */
export const durationOf = (
  { legs, estimatedDuration = 0 }: Pick<JourneyInfoResp, 'legs' | 'estimatedDuration'>,
  skippedLegOrders: Readonly<Record<number, boolean>>,
) => estimatedDuration + secondsOf(withSkippedWalked(legs, skippedLegOrders)) - secondsOf(legs);

/** When a journey ends, with the departures that its legs show; NaN where one of them isn't known. */
export function arrivalOf(
  { startTime, endTime, legs }: Pick<JourneyInfoResp, 'startTime' | 'endTime' | 'legs'>,
  timetables: LegTimetables,
  now: number,
  skippedLegOrders: Readonly<Record<number, boolean>> = {},
) {
  const planned = Date.parse(endTime ?? calculateEndTime(startTime, legs) ?? '');
  const travelled = withSkippedWalked(legs, skippedLegOrders);
  const last = legs.findLastIndex(({ travelMode }) => goesByTimetable(travelMode));
  // A vehicle waits for its time. Only behind the last one does a longer way make the rider later.
  const longer = secondsOf(travelled.slice(last + 1)) - secondsOf(legs.slice(last + 1));
  const delay = last >= 0 ? scheduleOf(travelled, timetables, now).delay : latenessOf(startTime, now);
  return planned + delay + longer * 1000;
}

/**
 * When one of a search's options ends. NaN once the rider can't reach its first vehicle any more, since the
 * next one is known only when its legs have loaded.
 */
export function arrivalOfOption({ startTime, endTime = '', journeyLegs }: JourneyData, now: number) {
  const arrival = Date.parse(endTime);
  const first = journeyLegs.findIndex(({ journeyMode }) => goesByTimetable(journeyMode));
  if (first < 0) return arrival + latenessOf(startTime, now);
  const secondsOf = (some: typeof journeyLegs) => some.reduce((sum, { duration = 0 }) => sum + duration, 0);
  const leavesAt = arrival - secondsOf(journeyLegs.slice(first)) * 1000;
  const before = journeyLegs.map(leg => ({ travelMode: leg.journeyMode, estimatedDuration: leg.duration }));
  return leavesAt > calculateCumulativeTimeUpToLeg(before, first, false, now) ? arrival : Number.NaN;
}
