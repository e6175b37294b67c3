/*
 * Answers for a ride under way: where the driver is, how the ride stands, and which road leads
 * through given points. Position and pickup route both rest on `driverPositionNow`, so the line
 * drawn on the map is the road on which the driver moves. Other routes are made from their
 * waypoints alone.
 */
import { itemsOf } from '@/api/codec/decoder';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { roadThrough } from '../../city/roads';
import { mockClock } from '../../mock-clock';
import { createRoute, type MockRequest } from '../../mock-routes';
import { rideAlong } from '../../phone/moving-phone';
import { pointIn } from '../../point-in';
import { bookingRecord } from '../booking-record';
import { driverPositionNow } from '../drive';
import { mockBookings } from '../mock-bookings';
import { METRES_PER_SECOND, routeInfoOf } from '../route-info';

/** A route request that starts this near to the ride's driver is answered with the driver's own road. */
const AT_DRIVER_METRES = 60;

async function driverPosition({ params }: MockRequest) {
  const booking = mockBookings.ofRide(params.rideId);
  const { point, ahead, bearing, isApproaching } = await driverPositionNow(booking);
  // Only during the ride does the rider's phone travel with the driver; before that it stays where
  // it is.
  if (booking.state.currentPhase === 'RIDE_IN_PROGRESS')
    rideAlong(String(params.rideId), booking.trip.pickup, point);
  // One reading for both fields, so they can't differ.
  const now = mockClock.iso();
  return {
    rideId: params.rideId,
    ...point,
    bearing,
    lastUpdate: now,
    lastUpdatedAt: now,
    pickupEtaInMinutes: isApproaching
      ? Math.ceil(pathLengthMetres(ahead) / METRES_PER_SECOND / 60)
      : undefined,
  };
}

/**
 * Points that can't be read drop out, which may leave too few for a route.
 */
const waypointsOf = (body: Record<string, unknown>) =>
  itemsOf(body.waypoints).flatMap(point => pointIn(point) ?? []);

async function routeOf({ body }: MockRequest) {
  const waypoints = waypointsOf(body);
  // A road needs two points; with fewer the answer is an empty list, not an error.
  return waypoints.length > 1 ? [routeInfoOf(await roadThrough(waypoints))] : [];
}

/** The way of the ride's own driver is the road that the driver takes. */
async function driverRouteOf(request: MockRequest) {
  const [start] = waypointsOf(request.body);
  // Without a ride or a readable start there is no driver to compare with.
  if (!request.body.rideId || !start) return routeOf(request);
  const { point, ahead } = await driverPositionNow(mockBookings.ofRide(request.body.rideId));
  // The start must be less than 60 metres from the driver, as the driver moves on between the two
  // requests. The road ahead needs two points to be drawn; a driver at its end gets the ordinary
  // route.
  const isDriver = distanceMetres(start, point) < AT_DRIVER_METRES && ahead.length > 1;
  return isDriver ? [routeInfoOf(ahead)] : routeOf(request);
}

async function rideStatus({ params }: MockRequest) {
  const { rideList, fromLocation } = await bookingRecord(mockBookings.ofRide(params.rideId));
  const [ride] = rideList;
  // The ride itself stays NEW while the driver waits at the pickup; this route reports that as a
  // status of its own.
  const isWaiting = ride?.status === 'NEW' && ride.driverArrivalStatus === 'DRIVER_REACHED';
  // The ride's fields go in first, so those below overrule them. Without a ride in the booking the
  // status is NEW.
  return {
    ...ride,
    rideId: params.rideId,
    status: isWaiting ? 'DRIVER_ARRIVED' : (ride?.status ?? 'NEW'),
    driverRating: ride?.driverRatings,
    otp: ride?.rideOtp,
    pickup: fromLocation,
    updatedAt: mockClock.iso(),
  };
}

export const getRideRoutes = () => [
  createRoute('POST', '/ride/:rideId/driver/location', driverPosition),
  createRoute('GET', '/ride/:rideId/status', rideStatus),
  createRoute('POST', '/ride/:rideId/call/driver', ({ params }) => ({
    rideId: params.rideId,
    callId: `mock-call-${mockClock.now()}`,
    callStatus: 'INITIATED',
    exotelCallSid: `mock-exotel-${mockClock.now()}`,
  })),
  createRoute('POST', 'route', routeOf),
  createRoute('POST', 'trip/route', routeOf),
  createRoute('POST', 'pickup/route', driverRouteOf),
];
