import type { LatLong } from '@/app/session/places';
import { advanceAlongRoute, pathLengthMetres } from '@/maps/geometry/route-position';
import { bearingDegrees, destinationPoint } from '@/maps/geometry/spherical-geometry';
import { phaseMs } from '../automatic-drive';
import { onRoad, roadThrough } from '../city/roads';
import { mockClock } from '../mock-clock';
import type { ScenarioState } from '../scenario-engine';
import { type MockBooking, type StopVisit, tripRoad } from './mock-trip';

const DISTANCE_AT_START_METRES = 1100;
/** The car stops this short of the end until the phase says that it is there. */
const FARTHEST_SHARE = 0.97;
/** The part of a ride's time that the driver waits at each stop. */
const STOP_SHARE = 0.15;

/** Which road the driver is on, how much of it lies behind, and the stops that were reached. */
interface Leg {
  road: LatLong[];
  share: number;
  visits?: StopVisit[];
}

const isApproaching = ({ currentPhase }: ScenarioState) =>
  currentPhase === 'DRIVER_ASSIGNED' || currentPhase === 'DRIVER_EN_ROUTE';

/** The driver's last turn towards a changed place, if it came after `start`. The road is taken from there. */
function turnWithin({ trip: { turn } }: MockBooking, start: number) {
  return turn && turn.at >= start ? turn : undefined;
}

/** The way to the pickup. Each driver comes from another direction. */
async function approachLeg(booking: MockBooking): Promise<Leg> {
  const { trip, state } = booking;
  const start = state.phaseTimes.DRIVER_ASSIGNED ?? state.phaseTimes.DRIVER_EN_ROUTE ?? mockClock.now();
  const end = start + phaseMs('DRIVER_ASSIGNED') + phaseMs('DRIVER_EN_ROUTE');
  const bearing = (Number(state.driverId?.replace(/\D/g, '').slice(-5)) || 0) % 360;
  const { point, at } = turnWithin(booking, start) ?? {
    point: await onRoad(destinationPoint(trip.pickup, bearing, DISTANCE_AT_START_METRES)),
    at: start,
  };
  const share = Math.min(FARTHEST_SHARE, (mockClock.now() - at) / Math.max(1, end - at));
  return { road: await roadThrough([point, trip.pickup]), share };
}

/** A round trip's way back, straight to where it began. */
async function wayBackLeg({ trip }: MockBooking, startedAt: string): Promise<Leg> {
  const share = (mockClock.now() - Date.parse(startedAt)) / phaseMs('RIDE_IN_PROGRESS');
  const road = await roadThrough([trip.drop ?? trip.pickup, trip.pickup]);
  return { road, share: Math.min(FARTHEST_SHARE, share) };
}

/** With the rider on board: through the stops, with a wait at each, to the drop. */
async function rideLeg(booking: MockBooking): Promise<Leg> {
  const { trip, state } = booking;
  const now = mockClock.now();
  const start = state.phaseTimes.RIDE_IN_PROGRESS ?? now;
  const turn = turnWithin(booking, start) ?? { point: trip.pickup, at: start, visits: [] };
  const stops = trip.stops.slice(turn.visits.length);
  const road = await roadThrough([turn.point, ...stops, trip.drop ?? turn.point]);
  const length = Math.max(1, start + phaseMs('RIDE_IN_PROGRESS') - turn.at);
  const waitMs = (length * STOP_SHARE * 2) / Math.max(2, stops.length);
  const drivingMs = length - waitMs * stops.length;

  const visits = [...turn.visits];
  let drivenMs = now - turn.at;
  for (const i of stops.keys()) {
    const toStop = await roadThrough([turn.point, ...stops.slice(0, i + 1)]);
    const arrivedAt = turn.at + i * waitMs + (drivingMs * pathLengthMetres(toStop)) / pathLengthMetres(road);
    if (now < arrivedAt) break;
    visits.push({ arrivedAt, leftAt: now < arrivedAt + waitMs ? undefined : arrivedAt + waitMs });
    drivenMs -= Math.min(waitMs, now - arrivedAt);
  }
  return { road, share: Math.min(FARTHEST_SHARE, drivenMs / drivingMs), visits };
}

async function legOf(booking: MockBooking): Promise<Leg> {
  const { currentPhase } = booking.state;
  if (isApproaching(booking.state)) return approachLeg(booking);
  const { returnStartedAt } = booking.trip;
  if (currentPhase === 'RIDE_IN_PROGRESS')
    return returnStartedAt ? wayBackLeg(booking, returnStartedAt) : rideLeg(booking);
  return { road: await tripRoad(booking.trip), share: currentPhase === 'DRIVER_ARRIVED' ? 0 : 1 };
}

/**
 * Where the driver is at this moment, and the road that still lies ahead: to the pickup, then to the drop.
 */
export async function driverPositionNow(booking: MockBooking) {
  const { road, share, visits = [] } = await legOf(booking);
  const start = road[0] ?? booking.trip.pickup;
  const { index, point } = advanceAlongRoute(road, 0, start, pathLengthMetres(road) * share);
  const ahead = [point, ...road.slice(index + 1)];
  const next = ahead.find(({ lat, lon }) => lat !== point.lat || lon !== point.lon);
  return {
    point,
    ahead,
    visits,
    bearing: next ? bearingDegrees(point, next) : 0,
    isApproaching: isApproaching(booking.state),
  };
}

/** The visits of a ride to its stops, as the backend tells them. */
export async function stopInfoOf(booking: MockBooking) {
  const { trip, state } = booking;
  if (trip.stops.length === 0 || state.currentPhase !== 'RIDE_IN_PROGRESS') return [];
  const timeOf = (ms: number) => new Date(ms).toISOString();
  return (await driverPositionNow(booking)).visits.map(({ arrivedAt, leftAt }, i) => ({
    id: `${state.rideId}-visit-${i}`,
    rideId: state.rideId,
    stopId: trip.stops[i]?.id,
    stopOrder: i + 1,
    createdAt: timeOf(arrivedAt),
    updatedAt: timeOf(leftAt ?? arrivedAt),
    waitingTimeStart: timeOf(arrivedAt),
    waitingTimeEnd: leftAt && timeOf(leftAt),
  }));
}
