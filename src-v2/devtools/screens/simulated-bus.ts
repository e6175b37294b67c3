/*
 * Supplies the route, the stops and the vehicle data for a bus that needs no server. The stops are
 * joined by points in between, and a step number picks one of these points. Everything but the
 * timestamps follows from the step alone, so the caller only has to count upwards.
 */
import { computeHeading } from '@/maps/geometry/path-proximity';
import { between } from '@/maps/geometry/route-position';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { known } from '../mock-backend/transit/network/network';

/**
 * The interval is in milliseconds.
 */
export const DUMMY_CONFIG = { ANIMATION_INTERVAL: 5000, ROUTE_CODE: 'DUMMY_ROUTE_001' };
const POINTS_PER_HOP = 4;

// biome-ignore format: a line each
export const dummyBusStops = ([
  ['Marina Beach Stop', 12.92761, 80.11867],
  ['Central Railway Station', 12.92122, 80.10086],
  ['Government Estate', 12.93086, 80.09978],
  ['Ripon Building', 12.94711, 80.10724],
  ['High Court', 12.95175, 80.11584],
  ['Egmore Station', 12.97923, 80.1205],
  ['Kilpauk Medical College', 13.00032, 80.12577],
  ['Aminjikarai', 13.0159, 80.13098],
  ['Anna Nagar', 13.08051, 80.16136],
  ['Thirumangalam', 13.09948, 80.17017],
  ['Koyambedu', 13.12474, 80.15209],
  ['CMBT', 13.15234, 80.19369],
  ['Poonamallee', 13.19313, 80.18414],
] as const).map(([stopName, lat, lon], sequenceNum) => ({
  stopCode: `STOP_${String(sequenceNum + 1).padStart(3, '0')}`,
  routeCode: DUMMY_CONFIG.ROUTE_CODE,
  stopName, lat, lon, sequenceNum,
}));

/**
 * Each stop but the last gives four points, at 0, 1/4, 1/2 and 3/4 of the way to the next, and the
 * last gives itself once. Thirteen stops make 12 × 4 + 1 = 49 points, and index 6 lies halfway
 * between the second and the third stop.
 */
const dummyWaypoints = dummyBusStops.flatMap((stop, i) => {
  const next = dummyBusStops[i + 1];
  return Array.from({ length: next ? POINTS_PER_HOP : 1 }, (_, n) =>
    between(stop, next ?? stop, n / POINTS_PER_HOP),
  );
});

/** After the last one the bus starts again at the first. */
export const vehicleSimulationPoints = dummyWaypoints.map(toLatLng);

export function createDummyVehicleData(step: number) {
  const count = vehicleSimulationPoints.length;
  // A step past the end wraps around: 49 % 49 is 0. Step 0 asks for the point before it, and
  // at(-1) gives the last one, so a heading can be computed there too.
  const pointAt = (at: number) => known(vehicleSimulationPoints.at(at % count));
  const { stopName } = known(
    dummyBusStops[Math.floor((step / count) * dummyBusStops.length) % dummyBusStops.length],
  );
  const vehicleInfo = {
    ...pointAt(step),
    timestamp: Date.now(),
    routeState: 'ENROUTE',
    rotation: computeHeading(pointAt(step - 1), pointAt(step)),
  };
  const upcomingStops = [{ stopName, estimatedTravelTime: new Date(Date.now() + 300_000).toISOString() }];
  return {
    vehicleTrackingInfo: [
      {
        vehicleId: 'BUS_001',
        delay: 0,
        nextStop: stopName,
        nextStopTravelDistance: 1,
        nextStopTravelTime: 5,
        vehicleInfo,
        upcomingStops,
      },
    ],
  };
}
