import { pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { drawnCity, inCurrency } from '../../city/served-cities';
import { fareOf, HIGHEST_FARE } from '../../ride/estimates';
import { type MockTrip, tripRoad } from '../../ride/mock-trip';
import { tierOfType } from '../../ride/vehicle-tiers';
import { known } from '../network/network';
import { metresOf } from '../planner/rides';
import { CHANGE_SECONDS, streetMetres, streetModeFor, streetSeconds } from '../planner/street-travel';
import { transitFare } from '../service/fares';
import { nextTrip, scheduledAt } from '../service/trips';
import { tripWithId } from '../service/vehicles';
import type { World } from '../world';
import { isTransit, type Leg, type Place, ridesOf, type StreetLeg, streetLeg, type TransitLeg } from './legs';

/** Nearer to a stop than this, the rider is there. */
const AT_STOP_METRES = 30;

/** From where to where a journey goes. Without them it begins and ends at its stops. */
export interface Ends {
  origin?: Place;
  destination?: Place;
}

/** Closes the gaps between the transit legs and to both ends. Street legs that are there keep their mode. */
export function connect(legs: readonly Leg[], { origin, destination }: Ends): Leg[] {
  const connected: Leg[] = [];
  let from = origin;
  let street: StreetLeg | undefined;
  const goTo = (to: Place | undefined) => {
    if (!from || !to) return;
    const isThere =
      from.stopCode && to.stopCode
        ? from.stopCode === to.stopCode
        : distanceMetres(from, to) < AT_STOP_METRES;
    if (street) connected.push({ ...street, from: street.startsFrom ?? from, to });
    else if (!isThere) connected.push(streetLeg(streetModeFor(from, to), from, to));
  };
  for (const leg of legs) {
    if (isTransit(leg)) {
      goTo(leg.from);
      connected.push(leg);
      from = leg.to;
    }
    street = isTransit(leg) ? undefined : leg;
  }
  goTo(destination);
  return connected;
}

/** A taxi leg as the ride that it would be if it were searched for alone. */
export const taxiTripOf = ({ from, to, taxiTier }: StreetLeg): MockTrip => ({
  kind: 'ONE_WAY',
  pickup: { id: 'mock-from-loc', lat: from.lat, lon: from.lon, title: from.title },
  stops: [],
  drop: { id: 'mock-to-loc', lat: to.lat, lon: to.lon, title: to.title },
  tierTypes: [taxiTier],
  tip: 0,
});

export async function scheduleStreetLeg(leg: StreetLeg, startsAt: number): Promise<StreetLeg> {
  const trip = leg.mode === 'Taxi' ? taxiTripOf(leg) : undefined;
  const metres = trip ? Math.round(pathLengthMetres(await tripRoad(trip))) : streetMetres(leg.from, leg.to);
  const rupees = trip ? await fareOf(known(tierOfType(leg.taxiTier)), trip, false) : 0;
  const fare = inCurrency(rupees, drawnCity()?.currency);
  const endsAt = startsAt + streetSeconds(leg.mode, metres) * 1000;
  return { ...leg, startsAt, endsAt, metres, fare, highestFare: Math.round(fare * HIGHEST_FARE) };
}

/**
 * The leg on the first trips that a rider catches who is at its stop at `readyAt`; none when nothing runs.
 */
export function scheduleTransitLeg(
  { network, conditions }: World,
  leg: TransitLeg,
  readyAt: number,
): TransitLeg | undefined {
  const rides = ridesOf(network, leg);
  const fare = transitFare(leg.tier, metresOf(rides));
  const timed: TransitLeg = { ...leg, rides: [], metres: metresOf(rides), fare, highestFare: fare };
  for (const [i, { route, from, to }] of rides.entries()) {
    const trip = nextTrip(
      { route, at: from },
      i === 0 ? readyAt : timed.endsAt + CHANGE_SECONDS * 1000,
      conditions,
    );
    if (!trip) return undefined;
    if (i === 0) timed.startsAt = scheduledAt(trip, from);
    timed.endsAt = scheduledAt(trip, to);
    timed.rides.push({
      routeCode: route.code,
      from,
      to,
      trip: { number: trip.number, startsAt: trip.startsAt },
    });
  }
  return timed;
}

/** A ride on the one trip for which its seat is booked; nothing when the bus has left the rider's stop. */
export function leaveOnTrip(
  { network, conditions, now }: World,
  leg: TransitLeg,
  tripId: string,
): TransitLeg | undefined {
  const [ride] = ridesOf(network, leg);
  const trip = ride && tripWithId(ride.route, tripId, now, conditions);
  if (!trip) return undefined;
  const { route, from, to } = ride;
  const { number, startsAt } = trip;
  return {
    ...leg,
    startsAt: scheduledAt(trip, from),
    endsAt: scheduledAt(trip, to),
    rides: [{ routeCode: route.code, from, to, trip: { number, startsAt } }],
  };
}

/**
 * Gives each leg its times, length and fare for a rider who sets out now;
 * nothing when one of them doesn't run.
 */
export async function schedule(world: World, legs: readonly Leg[]): Promise<Leg[] | undefined> {
  const timed: Leg[] = [];
  for (const leg of legs) {
    const time = timed.at(-1)?.endsAt ?? world.now;
    const changeMs = timed.some(isTransit) ? CHANGE_SECONDS * 1000 : 0;
    const next = isTransit(leg)
      ? scheduleTransitLeg(world, leg, time + changeMs)
      : await scheduleStreetLeg(leg, time);
    if (!next) return undefined;
    timed.push(next);
  }
  return timed;
}

export const sumOf = (legs: readonly Leg[], measure: 'metres' | 'fare' | 'highestFare') =>
  legs.reduce((sum, leg) => sum + leg[measure], 0);

export const arrivalOf = (legs: readonly Leg[]) => known(legs.at(-1)).endsAt;

export const rideCountOf = (legs: readonly Leg[]) => legs.filter(isTransit).flatMap(leg => leg.rides).length;
