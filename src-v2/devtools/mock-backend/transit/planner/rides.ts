import { callOf, indexOnRoute, type Network, type Route, type Stop } from '../network/network';
import type { VehicleType } from '../network/service-tiers';

/** A ride in one vehicle, between two places of calls on its route. */
export interface Ride {
  route: Route;
  from: number;
  to: number;
}

export const boardingStop = ({ route, from }: Ride): Stop => callOf(route, from).stop;
export const alightingStop = ({ route, to }: Ride): Stop => callOf(route, to).stop;

export const metresOf = (rides: readonly Ride[]) =>
  rides.reduce((sum, { route, from, to }) => sum + callOf(route, to).metres - callOf(route, from).metres, 0);

/** Tells a way from the others between the same places. */
export const wayId = (rides: readonly Ride[]) =>
  rides.map(ride => `${ride.route.code}.${alightingStop(ride).placeCode}`).join('_');

/** Every route that leads from the place of one stop to that of another. */
export function directRides(network: Network, fromCode: string, toCode: string): Ride[] {
  const [destination] = network.stopsOfPlace(toCode);
  if (!destination) return [];
  return network
    .stopsOfPlace(fromCode)
    .flatMap(network.callsAt)
    .map(({ route, at }) => ({ route, from: at, to: indexOnRoute(route, destination.placeCode) }))
    .filter(({ from, to }) => to > from);
}

const MOST_CHANGES: Record<VehicleType, number> = { METRO: 2, SUBWAY: 1, BUS: 0 };

/** The ways that one ticket covers between two places, the shortest first. None passes a station twice. */
export function waysBetween(network: Network, fromCode: string, toCode: string): Ride[][] {
  const placesOn = ({ route, from, to }: Ride) =>
    route.calls.slice(from + 1, to + 1).map(({ stop }) => stop.placeCode);

  function waysFrom(code: string, changes: number, last?: Route): Ride[][] {
    const isOtherLine = ({ route }: { route: Route }) => route.shortName !== last?.shortName;
    const direct = directRides(network, code, toCode).filter(isOtherLine);
    const calls = changes > 0 ? network.stopsOfPlace(code).flatMap(network.callsAt).filter(isOtherLine) : [];
    const withChange = calls.flatMap(({ route, at }) =>
      route.calls.flatMap(({ stop }, to) =>
        to > at
          ? waysFrom(stop.placeCode, changes - 1, route).map(rest => [{ route, from: at, to }, ...rest])
          : [],
      ),
    );
    return [...direct.map(ride => [ride]), ...withChange];
  }

  const [start] = network.stopsOfPlace(fromCode);
  if (!start) return [];
  return waysFrom(fromCode, MOST_CHANGES[start.vehicleType])
    .filter(rides => {
      const places = [start.placeCode, ...rides.flatMap(placesOn)];
      return new Set(places).size === places.length;
    })
    .sort((a, b) => metresOf(a) - metresOf(b));
}
