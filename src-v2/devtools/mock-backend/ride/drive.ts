import type { LatLong } from '@/app/session/places';
import { advanceAlongRoute, pathLengthMetres } from '@/maps/geometry/route-position';
import { bearingDegrees, destinationPoint } from '@/maps/geometry/spherical-geometry';
import { phaseMs } from '../automatic-drive';
import { onRoad, roadThrough } from '../city/roads';
import { mockClock } from '../mock-clock';
import type { ScenarioState } from '../scenario-engine';
import { type MockBooking, tripRoad } from './mock-trip';

const DISTANCE_AT_START_METRES = 1100;
/** The car stops this short of the end until the phase says that it is there. */
const FARTHEST_SHARE = 0.97;

const isApproaching = ({ currentPhase }: ScenarioState) =>
  currentPhase === 'DRIVER_ASSIGNED' || currentPhase === 'DRIVER_EN_ROUTE';

/** The driver comes from a direction of their own. */
async function approachRoad(pickup: LatLong, driverId: string | null): Promise<LatLong[]> {
  const bearing = (Number(driverId?.replace(/\D/g, '').slice(-5)) || 0) % 360;
  const start = await onRoad(destinationPoint(pickup, bearing, DISTANCE_AT_START_METRES));
  return roadThrough([start, pickup]);
}

/** Which road the driver is on, and how much of it lies behind. */
async function legOf({ trip, state }: MockBooking): Promise<{ road: LatLong[]; share: number }> {
  const { currentPhase, phaseTimes, driverId } = state;
  const shareOf = (start: number | undefined, length: number) =>
    Math.min(FARTHEST_SHARE, (mockClock.now() - (start ?? mockClock.now())) / length);
  if (isApproaching(state)) {
    const start = phaseTimes.DRIVER_ASSIGNED ?? phaseTimes.DRIVER_EN_ROUTE;
    const length = phaseMs('DRIVER_ASSIGNED') + phaseMs('DRIVER_EN_ROUTE');
    return { road: await approachRoad(trip.pickup, driverId), share: shareOf(start, length) };
  }
  const road = await tripRoad(trip);
  if (currentPhase === 'DRIVER_ARRIVED') return { road, share: 0 };
  if (currentPhase !== 'RIDE_IN_PROGRESS') return { road, share: 1 };
  return { road, share: shareOf(phaseTimes.RIDE_IN_PROGRESS, phaseMs('RIDE_IN_PROGRESS')) };
}

/** Where the driver is at this moment, and the road that still lies ahead: to the pickup, then to the drop. */
export async function driverNow(booking: MockBooking) {
  const { road, share } = await legOf(booking);
  const start = road[0] ?? booking.trip.pickup;
  const { index, point } = advanceAlongRoute(road, 0, start, pathLengthMetres(road) * share);
  const ahead = [point, ...road.slice(index + 1)];
  const next = ahead.find(({ lat, lon }) => lat !== point.lat || lon !== point.lon);
  return {
    point,
    ahead,
    bearing: next ? bearingDegrees(point, next) : 0,
    isApproaching: isApproaching(booking.state),
  };
}
