/*
 * Turns planned legs into the true course of a traveller. `stagesOf` splits them into street
 * stages, waits and rides, and `timeStage` gives a stage its end and a function that tells the
 * position at a time. A stage must start when the one before it ends, because the ride finds its
 * vehicle from the end of its wait. `scattered` blurs a true position into a measured one.
 */
import type { LatLong } from '@/app/session/places';
import { between } from '@/maps/geometry/route-position';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { isTransit, type Leg, ridesOf, type StreetLeg } from '../journeys/legs';
import { callOf, DWELL_SECONDS, known, type Network, type Stop } from '../network/network';
import { seededShare } from '../network/seeded-random';
import { boardingStop, type Ride } from '../planner/rides';
import { CHANGE_SECONDS, streetSeconds } from '../planner/street-travel';
import { arrivalOf, arrivalsAt, underWay } from '../service/vehicles';
import type { World } from '../world';

/** One thing that a traveller does. `order` is the leg's, `line` that of its ride. */
export type Stage = { order: number; line: number } & (
  | { kind: 'street'; leg: StreetLeg }
  | { kind: 'wait'; ride: Ride; isChange: boolean }
  | { kind: 'ride'; ride: Ride }
);

/**
 * A transit leg with two rides gives wait 1, ride 1, wait 2 and ride 2, where only wait 2 is a
 * change.
 */
export const stagesOf = (network: Network, legs: readonly Leg[]) =>
  legs.flatMap((leg, order): Stage[] =>
    isTransit(leg)
      ? ridesOf(network, leg).flatMap((ride, i): Stage[] => [
          { order, line: i + 1, kind: 'wait', ride, isChange: i > 0 },
          { order, line: i + 1, kind: 'ride', ride },
        ])
      : [{ order, line: 1, kind: 'street', leg }],
  );

export interface Whereabouts {
  position: LatLong;
  isUnderground: boolean;
}

export interface TimedStage {
  /**
   * Infinity for a wait that no vehicle ends, so check it before moving a clock up to it.
   */
  endsAt: number;
  at(time: number): Whereabouts;
}

const DWELL_MS = DWELL_SECONDS * 1000;

/**
 * A stage for a traveller who begins it at `startsAt`. A wait ends as the next vehicle
 * leaves, and the ride is in that one.
 */
export function timeStage(
  { network, conditions }: Omit<World, 'now'>,
  stage: Stage,
  startsAt: number,
): TimedStage {
  if (stage.kind === 'street') {
    const { mode, metres, from, to } = stage.leg;
    const ms = streetSeconds(mode, metres) * 1000;
    // The share of the way is capped at 1, so 90 s into a walk of 60 s the traveller stands at
    // `to`.
    const at = (time: number) => ({
      position: between(from, to, Math.min((time - startsAt) / ms, 1)),
      isUnderground: false,
    });
    return { endsAt: startsAt + ms, at };
  }
  const { route, from, to } = stage.ride;
  const isUnderground = (stop: Stop) => network.station(stop.placeCode)?.isUnderground ?? false;
  const nextVehicle = (time: number) => arrivalsAt({ route, at: from }, time, conditions)[0];

  if (stage.kind === 'wait') {
    const stop = boardingStop(stage.ride);
    // At a change, vehicles are looked for only once `CHANGE_SECONDS` have passed.
    const vehicle = nextVehicle(startsAt + (stage.isChange ? CHANGE_SECONDS * 1000 : 0));
    return {
      endsAt: (vehicle?.arrivesAt ?? Infinity) + DWELL_MS,
      at: () => ({ position: stop, isUnderground: isUnderground(stop) }),
    };
  }
  // The wait ended one dwell after the vehicle arrived, so the search goes back by as much to find
  // the same one. If the dwell were 20 s, an arrival at 600 s would end the wait at 620 s, and the
  // ride would look from 600 s.
  const vehicle = known(nextVehicle(startsAt - DWELL_MS));
  return {
    endsAt: arrivalOf(vehicle, to),
    at(time) {
      // When the vehicle has no position to give, the traveller is at the stop where the ride
      // ends.
      const { position = callOf(route, to).stop, comingStops } = underWay(vehicle, time) ?? {};
      const next = comingStops?.[0]?.at ?? to;
      const [left, coming] = [callOf(route, Math.max(next - 1, 0)).stop, callOf(route, next).stop];
      // Between two stops the nearer one in time decides: with calls at 100 s and 220 s, the first
      // tells whether it is underground up to 160 s, and then the second.
      const isInSecondHalf =
        time > (arrivalOf(vehicle, Math.max(next - 1, 0)) + arrivalOf(vehicle, next)) / 2;
      return { position, isUnderground: isUnderground(isInSecondHalf ? coming : left) };
    },
  };
}

/** A position as a phone measures it: off by `scatter` metres, as the root of the mean square. */
export const scattered = (position: LatLong, scatter: number, ...seeds: number[]) =>
  destinationPoint(
    position,
    seededShare(...seeds, 1) * 360,
    scatter * Math.sqrt(-Math.log(1 - seededShare(...seeds, 2))),
  );
