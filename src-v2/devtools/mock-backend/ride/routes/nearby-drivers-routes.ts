/*
 * Shows vehicles around a point: buses from the transit world, or a ring of twelve cars sorted
 * into buckets by variant. No car is stored. Its place follows from the block, its number and the
 * clock, so polls one after another see it moving along a road.
 */
import type { LatLong } from '@/app/session/places';
import { advanceAlongRoute, pathLengthMetres } from '@/maps/geometry/route-position';
import { bearingDegrees, destinationPoint } from '@/maps/geometry/spherical-geometry';
import { MG_ROAD } from '../../city/mock-places';
import { onRoad, roadThrough } from '../../city/roads';
import { cityAt, hasAutos } from '../../city/served-cities';
import { mockClock } from '../../mock-clock';
import { createRoute, type MockRequest } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { nearbyBusBuckets } from '../../transit/answers/nearby-buses';
import { worldNow } from '../../transit/world';

const CARS = 12;
/**
 * Bounds where the cars start; their drives can lead them further out.
 */
const REACH_METRES = 320;
const BUS_REACH_METRES = 1000;
const DRIVE_METRES = 160;
const METRES_PER_SECOND = 5;
/** Riders in the same block see the same cars. */
const BLOCK_DEGREES = 0.002;

const variants = [
  { variant: 'AUTO_RICKSHAW', tiers: ['AUTO_RICKSHAW'] },
  { variant: 'SEDAN', tiers: ['SEDAN', 'HATCHBACK'] },
  { variant: 'SUV', tiers: ['SUV', 'SEDAN'] },
];

/**
 * Rounds to the nearest multiple: 12.9757 becomes 12.976, so small moves of the map keep the cars
 * in place.
 */
const blockOf = (degrees: number) => Math.round(degrees / BLOCK_DEGREES) * BLOCK_DEGREES;

/** Each car waits for a rider in a direction of its own, driving a short way out and back. */
async function carAt(centre: LatLong, number: number) {
  // With 12 cars they stand 30 degrees apart: number 4 is at 120.
  const bearing = number * (360 / CARS);
  // The distance goes round in four steps: 64, 144, 224 and 304 metres.
  const distance = REACH_METRES * (0.2 + (number % 4) * 0.25);
  const start = await onRoad(destinationPoint(centre, bearing, distance));
  const end = await onRoad(destinationPoint(centre, bearing, distance + DRIVE_METRES));
  const road = await roadThrough([start, end]);
  // At least 1, because a road without length would make the remainders below NaN.
  const length = Math.max(1, pathLengthMetres(road));
  // Out and back is one round of twice the length; 211 metres per number keep the cars out of
  // step. On a road of 160 metres, car 0 after 50 seconds has driven 250, so it is 90 metres along
  // its way back.
  const driven = ((mockClock.now() / 1000) * METRES_PER_SECOND + number * 211) % (2 * length);
  const way = driven < length ? road : road.toReversed();
  const { point, index } = advanceAlongRoute(way, 0, way[0] ?? start, driven % length);
  return {
    driverId: `mock_driver_${String(number + 1).padStart(3, '0')}`,
    ...point,
    bearing: Math.round(bearingDegrees(point, way[index + 1] ?? point)),
  };
}

async function nearbyDrivers({ body }: MockRequest) {
  // A request without a readable location is answered for a fixed place.
  const { lat, lon } = pointIn(body.location) ?? MG_ROAD;
  // Buses use the exact point instead of the block, and a radius of at least 1000 metres.
  if (body.travelMode === 'Bus') {
    return {
      buckets: [],
      vehicleDataBuckets: nearbyBusBuckets(
        await worldNow(),
        { lat, lon },
        Math.max(Number(body.radius) || 0, BUS_REACH_METRES),
      ),
    };
  }
  const centre = { lat: blockOf(lat), lon: blockOf(lon) };
  // Outside the served cities no variant is left, so the buckets are empty. Autos appear only
  // where the city has them.
  const driven = variants.filter(
    ({ variant }) => cityAt(centre) && (variant !== 'AUTO_RICKSHAW' || hasAutos(centre)),
  );
  // The cars are dealt out by number: with three variants the first gets 0, 3, 6 and 9, with two
  // it gets the even ones.
  const cars = await Promise.all(Array.from({ length: CARS }, (_, number) => carAt(centre, number)));
  return {
    buckets: driven.map(({ variant, tiers }, i) => ({
      radius: Number(body.radius) || REACH_METRES,
      variant,
      driverInfo: cars
        .filter((_, number) => number % driven.length === i)
        .map(car => ({ ...car, applicableServiceTierTypes: tiers })),
    })),
    serviceTierTypeToVehicleVariant: { HATCHBACK: 'SEDAN' },
  };
}

export const getNearbyDriversRoutes = () => [createRoute('POST', 'nearbyDrivers', nearbyDrivers)];
