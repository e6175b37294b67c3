import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AppState } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import type { JourneyRecord } from '../journey/journey-record';
import { selectJourneyLegs, selectJourneyStatus, selectJourneyWithId } from '../journey/journey-selectors';
import { journeyStageOf } from '../journey/journey-stage';
import { type LegProgress, selectLiveJourney } from '../journey/live-journey-slice';
import { AT_END, EXPECTED } from '../journey/live-leg';
import { createLegOrder } from '../legs/leg-order';
import { getTrackingStatusForLeg, isBookingStatusCompleted } from '../legs/leg-status';
import type { VehicleState } from '../legs/vehicle-state';
import { ticketEndOf } from '../tickets/ticket-status';
import { mapLegToVehicleState } from '../tickets/vehicle-state-of-leg';
import { statesOf } from './engine/legs/build-live-legs';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
/** The time to leave the station and to look back at the journey. */
const AFTER_ARRIVAL_MS = 30 * MINUTE_MS;
/** By then nobody is on the way any more who should have been there. */
const LATE_MS = 3 * HOUR_MS;

export const startOf = ({ startTime, createdAt }: JourneyRecord) => Date.parse(startTime ?? createdAt);

/** Half an hour after the planned arrival. */
const dueEndOf = (journey: JourneyRecord) =>
  startOf(journey) + (journey.estimatedDuration ?? 0) * 1000 + AFTER_ARRIVAL_MS;

/** Whether the rider should have arrived by now. */
export function isDue(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  return !!journey?.journeyId && serverNow() > dueEndOf(journey);
}

const isUnderWay = (state: AppState, journeyId: string) =>
  journeyStageOf(selectJourneyStatus(state, journeyId)) === 'underWay';

/** Whether the rider has set out, on this phone or on another. What hasn't loaded was named as under way. */
export const hasBegun = (state: AppState, journeyId: string) =>
  !selectJourneyWithId(state, journeyId)?.journeyId ||
  selectLiveJourney(state, journeyId).stage === 'begun' ||
  isUnderWay(state, journeyId);

/**
 * The leg whose driver is on the way to the rider, or is being looked for. Every end of a journey asks for it: the driver
 * would come for nobody, at the rider's cost.
 */
export const comingRideOf = (state: AppState, journeyId: string) =>
  selectJourneyLegs(state, journeyId).find(
    leg => leg.travelMode === 'Taxi' && EXPECTED.includes(mapLegToVehicleState(leg)),
  );
export const isDriverComing = (state: AppState, journeyId: string) => !!comingRideOf(state, journeyId);

/** How far the rider has come on a leg. Its ticket doesn't tell: some count as used from boarding on. */
function vehicleStateOf(leg: LegInfo, progress: LegProgress | undefined): VehicleState | undefined {
  if (leg.travelMode === 'Taxi') return statesOf(leg, progress).vehicleState;
  if (progress?.vehicleState) return progress.vehicleState;
  return getTrackingStatusForLeg(leg) === 'Finished' ? 'RIDEREACHEDDESTINATION' : undefined;
}

function legsOf(state: AppState, journeyId: string) {
  const { progress } = selectLiveJourney(state, journeyId);
  return selectJourneyLegs(state, journeyId).map(leg => {
    const known = progress[createLegOrder(leg)];
    const { boardedAt, endedAt } = known ?? {};
    return { leg, boardedAt, endedAt, vehicleState: vehicleStateOf(leg, known) };
  });
}

/** Whether only the gates have seen the rider travel: they took the metro, and out of it again, with the phone put away. */
function isThroughGates(legs: ReturnType<typeof legsOf>) {
  const rides = legs.filter(({ leg }) => leg.travelMode !== 'Walk');
  return (
    rides.length > 0 &&
    rides.every(
      ({ leg, boardedAt }) =>
        leg.travelMode === 'Metro' && !boardedAt && isBookingStatusCompleted(leg.bookingStatus),
    )
  );
}

/** Whether the only ride of a journey is over, and at most a walk is left. */
export const isRidden = (state: AppState, journeyId: string, { order }: LegInfo) =>
  legsOf(state, journeyId).every(
    ({ leg, vehicleState }) => leg.order !== order || vehicleState === 'RIDEREACHEDDESTINATION',
  );

/** The latest that a rider arrives. Who looks at a journey in the morning may still board for it in the evening. */
function latestEndOf(state: AppState, journey: JourneyRecord) {
  const { begunAt = 0, progress } = selectLiveJourney(state, journey.journeyId);
  const boardings = Object.values(progress).map(leg => leg?.boardedAt ?? 0);
  const setOutAt = Math.max(startOf(journey), begunAt, ...boardings);
  return setOutAt + (journey.estimatedDuration ?? 0) * 1000 + LATE_MS;
}

/** When nobody can be on that journey any more. Not known as long as it hasn't loaded. */
function endOf(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  if (!journey?.journeyId) return Infinity;
  const legs = legsOf(state, journeyId);
  if (isThroughGates(legs)) return dueEndOf(journey);
  const latest = latestEndOf(state, journey);
  const left = legs.filter(({ vehicleState }) => !vehicleState || !AT_END.includes(vehicleState));
  if (left.every(({ leg, vehicleState }) => leg.travelMode === 'Walk' || vehicleState === 'RIDESKIPPED')) {
    const walkSeconds = left.reduce((sum, { leg }) => sum + (leg.estimatedDuration ?? 0), 0);
    const seenAt = Math.max(...legs.map(({ endedAt = -Infinity }) => endedAt)) + walkSeconds * 1000;
    // Nobody is that much faster. A second phone that lies at the journey's end takes its rider to be there from the start.
    const { begunAt = 0 } = selectLiveJourney(state, journeyId);
    const arrivedAt = Math.max(seenAt, begunAt + (journey.estimatedDuration ?? 0) * 1000);
    // A phone that comes out of a pocket takes the rider to have arrived just now. With a good
    // ticket that may be true: they take it out to get through the gate.
    const throughGateBy = legs.map(({ leg, endedAt = 0 }) =>
      Math.min(endedAt + AFTER_ARRIVAL_MS, ticketEndOf(leg) ?? 0),
    );
    if (!Number.isFinite(seenAt)) return latest;
    const atLatest = Math.max(latest, ...throughGateBy);
    // Who is still in the station needs the ticket to get out.
    const isInStation = legs.some(({ vehicleState }) => vehicleState === 'ARRIVEDATSTATIONPLATFORM');
    return isInStation ? atLatest : Math.min(arrivedAt + AFTER_ARRIVAL_MS, atLatest);
  }
  // The phone may have been off all the way.
  const ticketEnds = legs.flatMap(({ leg }) => ticketEndOf(leg) ?? []);
  return ticketEnds.length > 0 ? Math.max(...ticketEnds) + LATE_MS : latest;
}

export const isPastEnd = (state: AppState, journeyId: string) => serverNow() > endOf(state, journeyId);

/**
 * Whether the journey is over although nobody has said so: it ends by itself. A driver who
 * comes keeps it going, but not for ever: the backend may not have heard of the end of a search.
 */
export const hasRunOut = (state: AppState, journeyId: string) =>
  isPastEnd(state, journeyId) &&
  (!isDriverComing(state, journeyId) || serverNow() > endOf(state, journeyId) + LATE_MS);

/** Whether the rider should have arrived long ago. Nothing leads back to such a journey by itself. */
export function isLongOver(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  return !!journey?.journeyId && serverNow() > latestEndOf(state, journey);
}

/** Whether the rider has arrived, or should have long ago. The journey may still be shown, but gives way to any other. */
export const isBehind = (state: AppState, journeyId: string) =>
  !!selectJourneyWithId(state, journeyId)?.journeyId &&
  (legsOf(state, journeyId).every(({ vehicleState }) => vehicleState === 'RIDEREACHEDDESTINATION') ||
    isLongOver(state, journeyId));
