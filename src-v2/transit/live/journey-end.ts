import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AppState } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import type { JourneyRecord } from '../journey/journey-record';
import { selectJourneyLegs, selectJourneyStatus, selectJourneyWithId } from '../journey/journey-selectors';
import { journeyStageOf } from '../journey/journey-stage';
import { type LegProgress, selectLiveJourney } from '../journey/live-journey-slice';
import { AT_END, EXPECTED, LONG_OVER_MS } from '../journey/live-leg';
import { createLegOrder } from '../legs/leg-order';
import { getTrackingStatusForLeg, isBookingStatusCompleted } from '../legs/leg-status';
import type { VehicleState } from '../legs/vehicle-state';
import { modeOfTravel } from '../modes/modes';
import { ticketEndOf } from '../tickets/ticket-status';
import { mapLegToVehicleState } from '../tickets/vehicle-state-of-leg';
import { statesOf } from './engine/legs/build-live-legs';

/**
 * How near a journey is to its end, and what follows from that: whether home and the app's start lead to it,
 * whether another journey takes its place, and whether the backend is asked how it has ended. One that is
 * over ends by itself, since nobody takes their phone out again to say that they have arrived.
 */
const phases = {
  /** The rider may be on it, or has yet to set out. */
  on: { leadsThere: true, givesWay: false, isAsked: false },
  /** They should have arrived by now. */
  due: { leadsThere: true, givesWay: false, isAsked: true },
  /** They have travelled all of it. */
  arrived: { leadsThere: true, givesWay: true, isAsked: true },
  /** They should have arrived hours ago, but a ticket may still be good, or a driver comes. */
  past: { leadsThere: false, givesWay: true, isAsked: true },
  /** They can't be on it any more. */
  over: { leadsThere: false, givesWay: true, isAsked: false },
};
export type JourneyPhase = keyof typeof phases;

const MINUTE_MS = 60_000;
/** The time to leave the station and to look back at the journey. */
const AFTER_ARRIVAL_MS = 30 * MINUTE_MS;

export const startOf = ({ startTime, createdAt }: JourneyRecord) => Date.parse(startTime ?? createdAt);

const isUnderWay = (state: AppState, journeyId: string) =>
  journeyStageOf(selectJourneyStatus(state, journeyId)) === 'underWay';

/** Whether the rider has set out, on this phone or on another. What hasn't loaded was named as under way. */
export const hasBegun = (state: AppState, journeyId: string) =>
  !selectJourneyWithId(state, journeyId)?.journeyId ||
  selectLiveJourney(state, journeyId).stage === 'begun' ||
  isUnderWay(state, journeyId);

/**
 * The leg whose driver is on the way to the rider, or is being looked for. Every end of a journey asks for
 * it: the driver would come for nobody, at the rider's cost.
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
    return { ...known, leg, vehicleState: vehicleStateOf(leg, known) };
  });
}
type FollowedLeg = ReturnType<typeof legsOf>[number];

/** Whether the only ride of a journey is over, and at most a walk is left. */
export const isRidden = (state: AppState, journeyId: string, { order }: LegInfo) =>
  legsOf(state, journeyId).every(
    ({ leg, vehicleState }) => leg.order !== order || vehicleState === 'RIDEREACHEDDESTINATION',
  );

const isWalked = ({ leg, vehicleState }: FollowedLeg) =>
  leg.travelMode === 'Walk' || vehicleState === 'RIDESKIPPED';
const isAtEnd = ({ vehicleState }: FollowedLeg) => !!vehicleState && AT_END.includes(vehicleState);

/** What is known of a journey. */
interface Evidence {
  /** Without the boardings that don't count. */
  legs: FollowedLeg[];
  travelMs: number;
  /** When the rider should arrive. */
  plannedEnd: number;
  /** When they first looked at it on the way. */
  lookedAt: number;
  /** Even with great delay they are there by then. */
  latestEnd: number;
  /** The backend has them on the way. */
  isBegunThere: boolean;
}

/** Until when a leg's ticket may still take the rider somewhere. */
const goodUntil = ({ leg, vehicleState }: FollowedLeg) =>
  vehicleState === 'RIDEREACHEDDESTINATION' || isBookingStatusCompleted(leg.bookingStatus)
    ? 0
    : (ticketEndOf(leg) ?? 0);

/**
 * A phone that comes out of a pocket hours later takes its rider to set out just then. So a look or a
 * boarding counts only until they should have been there long ago, or while the ticket for it is good: some
 * look at a journey in the morning, and travel in the evening. A walk has no ticket and begins wherever
 * somebody walks: it never counts as setting out.
 */
function evidenceOf(state: AppState, journeyId: string, journey: JourneyRecord): Evidence {
  const { begunAt = 0 } = selectLiveJourney(state, journeyId);
  const travelMs = (journey.estimatedDuration ?? 0) * 1000;
  const plannedEnd = startOf(journey) + travelMs;
  const counts = (at: number, ticketEnd = 0) => at <= Math.max(plannedEnd + LONG_OVER_MS, ticketEnd);
  const legs = legsOf(state, journeyId).map(each => {
    const { leg, boardedAt = 0 } = each;
    const isBoarding = leg.travelMode !== 'Walk' && counts(boardedAt, ticketEndOf(leg));
    return { ...each, boardedAt: isBoarding ? boardedAt : 0 };
  });
  const lookedAt = counts(begunAt, Math.max(...legs.map(goodUntil))) ? begunAt : 0;
  const setOutAt = Math.max(startOf(journey), lookedAt, ...legs.map(({ boardedAt }) => boardedAt));
  const latestEnd = setOutAt + travelMs + LONG_OVER_MS;
  return { legs, travelMs, plannedEnd, lookedAt, latestEnd, isBegunThere: isUnderWay(state, journeyId) };
}

/** Tells when a journey is over of which only the gates know: by metro, with the phone put away. */
function byGates({ legs, plannedEnd }: Evidence) {
  const rides = legs.filter(({ leg }) => leg.travelMode !== 'Walk');
  const isThrough = ({ leg, boardedAt }: FollowedLeg) =>
    !!modeOfTravel(leg.travelMode)?.hasGates && !boardedAt && isBookingStatusCompleted(leg.bookingStatus);
  return rides.length > 0 && rides.every(isThrough) ? plannedEnd + AFTER_ARRIVAL_MS : undefined;
}

/** Tells it once the phone has seen the last ride arrive, unless it came out of a pocket only long after. */
function byFootsteps({ legs, travelMs, lookedAt, latestEnd }: Evidence) {
  const isSeen = ({ leg, endedAt = Infinity }: FollowedLeg) =>
    endedAt <= Math.max(latestEnd, ticketEndOf(leg) ?? 0);
  const last = legs.findLast(leg => !isWalked(leg)) ?? legs.at(-1);
  if (!last || !isAtEnd(last) || !isSeen(last)) return undefined;
  const seenAt = Math.max(...legs.filter(isSeen).map(({ endedAt = 0 }) => endedAt));
  const walks = legs.filter(leg => !isAtEnd(leg));
  const walkSeconds = walks.reduce((sum, { leg }) => sum + (leg.estimatedDuration ?? 0), 0);
  // Nobody is that much faster. A second phone that lies at the journey's end takes its
  // rider to be there from the start.
  const arrivedAt = Math.max(seenAt + walkSeconds * 1000, lookedAt + travelMs);
  // Who is still in the station needs the ticket to get out.
  const isInStation = legs.some(({ vehicleState }) => vehicleState === 'ARRIVEDATSTATIONPLATFORM');
  return Math.max(arrivedAt + AFTER_ARRIVAL_MS, isInStation ? latestEnd : 0);
}

/** Tells it of all others: the phone may have been off all the way. */
const byTickets = ({ legs, latestEnd, isBegunThere }: Evidence) =>
  Math.max(latestEnd, Math.max(...legs.map(goodUntil)) + (isBegunThere ? LONG_OVER_MS : 0));

/** How near a journey is to its end. One that hasn't loaded is taken to go on. */
export function phaseOf(state: AppState, journeyId: string): JourneyPhase {
  const journey = selectJourneyWithId(state, journeyId);
  if (!journey?.journeyId) return 'on';
  const now = serverNow();
  const evidence = evidenceOf(state, journeyId, journey);
  const end = byGates(evidence) ?? byFootsteps(evidence) ?? byTickets(evidence);
  // A driver who comes keeps it going, but not for ever: the backend may not
  // have heard of the end of a search.
  if (now > end) return now <= end + LONG_OVER_MS && isDriverComing(state, journeyId) ? 'past' : 'over';
  if (now > evidence.latestEnd) return 'past';
  if (evidence.legs.every(({ vehicleState }) => vehicleState === 'RIDEREACHEDDESTINATION')) return 'arrived';
  return now > evidence.plannedEnd + AFTER_ARRIVAL_MS ? 'due' : 'on';
}

/** What follows from how near a journey is to its end. */
export const whatFollows = (state: AppState, journeyId: string) => phases[phaseOf(state, journeyId)];

/** Whether the phone has seen the rider go by it. A ticket may also run out unused. */
export function hasTravelled(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  return (
    !!journey?.journeyId && evidenceOf(state, journeyId, journey).legs.some(({ boardedAt }) => boardedAt)
  );
}
