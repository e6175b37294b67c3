/*
 * Suggests stops near a chosen source and destination, as names taken from a list of stops. The
 * exported function drops duplicates, then each end is looked up by name, its routes' stops are
 * lined up, and a window around it is cut out.
 */
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

const STOPS_EACH_WAY = 2;

/**
 * A coordinate of 0 counts as unknown, as does a missing one.
 */
export const positionOfStop = (stop: FRFSStationAPI | undefined): LatLong | undefined =>
  stop?.lat && stop.lon ? { lat: stop.lat, lon: stop.lon } : undefined;

/** The stops, beginning at the end that is nearer to the point. */
function checkAndReverseByRouteCode(stops: readonly FRFSStationAPI[], point: LatLong | undefined) {
  const [first, last] = [positionOfStop(stops[0]), positionOfStop(stops.at(-1))];
  const isBackwards = point && first && last && distanceMetres(point, last) < distanceMetres(point, first);
  return isBackwards ? stops.toReversed() : stops;
}

/**
 * Names within two places of the first stop with this name, itself included; none when it is
 * absent or has no code.
 */
function namesAround(name: string, stops: readonly FRFSStationAPI[]): string[] {
  const chosen = stops.find(stop => stop.name === name);
  if (!chosen?.code) return [];
  const onItsRoutes = stops.filter(stop => stop.routeCodes?.some(code => chosen.routeCodes?.includes(code)));
  const line = checkAndReverseByRouteCode(onItsRoutes, positionOfStop(chosen));
  // With the stop at index 1, the slice runs from 0 to 4 and gives up to four names; at index 5 it
  // runs from 3 to 8.
  const at = line.findIndex(stop => stop.code === chosen.code);
  if (at < 0) return [];
  return line.slice(Math.max(0, at - STOPS_EACH_WAY), at + STOPS_EACH_WAY + 1).map(stop => stop.name ?? '');
}

/** The stops that the rider may take in place of the chosen two. @public The backend answers this today. */
export function getPossibleSourceDestStopLists(
  skip: boolean,
  sourceName: string,
  destinationName: string,
  stops: readonly FRFSStationAPI[],
) {
  // Stops with equal code and routes collapse into one.
  const byIdentity = new Map(stops.map(stop => [`${stop.code}|${stop.routeCodes?.join(',') ?? ''}`, stop]));
  const distinct = skip ? [] : [...byIdentity.values()];
  return {
    sourceStoplist: namesAround(sourceName, distinct),
    destinationStoplist: namesAround(destinationName, distinct),
  };
}
