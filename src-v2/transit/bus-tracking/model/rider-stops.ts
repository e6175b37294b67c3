import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { BusStopETA, EffectiveStops } from '@/api/entities/transit/route-serviceability';
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { BusTrackingParams, TrackedStop } from '../../buses/tracking-params';
import type { FilteredLiveVehicle, ResolvedStops, RouteStop } from './records';

export type FindStation = (code: string) => TransportStation | undefined;

/** The position of a stop. Undefined for 0, 0, which callers pass when they don't know it. */
export const positionOf = (stop: { lat?: number; lon?: number } | undefined): LatLong | undefined =>
  stop?.lat && stop.lon ? { lat: stop.lat, lon: stop.lon } : undefined;

export const indexOfStop = (stops: readonly RouteStop[], code: string | undefined) =>
  stops.findIndex(stop => stop.stopCode === code);
export const findStop = (stops: readonly RouteStop[], code: string | undefined) =>
  stops[indexOfStop(stops, code)];

/** Where the rider boards and leaves a route. One that calls at a stop twice is left there after boarding. */
export function ridersStretch(
  stops: readonly RouteStop[],
  { sourceCode, destinationCode }: Pick<ResolvedStops, 'sourceCode' | 'destinationCode'>,
) {
  const source = indexOfStop(stops, sourceCode);
  const isDestination = (stop: RouteStop) => stop.stopCode === destinationCode;
  const after = source < 0 ? -1 : stops.findIndex((stop, i) => i > source && isDestination(stop));
  return { source, destination: after < 0 ? stops.findLastIndex(isDestination) : after };
}

/**
 * Where a bus calls next on a route. One of another line may call elsewhere before. On a route that calls
 * there twice, the stops that it still lists tell which time it is.
 */
export function indexOfNextStop(stopCodes: readonly string[], listed: readonly BusStopETA[] = []) {
  const eta = listed.slice(
    Math.max(
      listed.findIndex(({ stop_id }) => stopCodes.includes(stop_id)),
      0,
    ),
  );
  const calls = stopCodes.flatMap((code, i) => (code === eta[0]?.stop_id ? i : []));
  const misfit = (index: number) => Math.abs(stopCodes.length - index - eta.length);
  return calls.sort((a, b) => misfit(a) - misfit(b))[0] ?? -1;
}

function nearestStopIndex(stops: readonly RouteStop[], point: LatLong | undefined) {
  if (!point) return undefined;
  const distances = stops
    .map(positionOf)
    .map(at => (at ? distanceMetres(at, point) : Number.POSITIVE_INFINITY));
  const least = Math.min(...distances);
  return Number.isFinite(least) ? distances.indexOf(least) : undefined;
}

/**
 * By how much a stop before the boarding one has to be nearer than all that follow.
 * A round trip passes many twice.
 */
const CLEARLY_NEARER_METRES = 300;

/**
 * The stop at which a rider on board is: one after they boarded, or one before for whoever sits
 * in a bus of the other direction.
 */
export function riddenStopIndex(stops: readonly RouteStop[], boarded: number, rider: LatLong | undefined) {
  const sinceBoarding = nearestStopIndex(stops.slice(boarded), rider);
  const before = nearestStopIndex(stops.slice(0, boarded), rider);
  if (!rider || sinceBoarding === undefined) return undefined;
  const metresTo = (index: number) => {
    const at = positionOf(stops[index]);
    return at ? distanceMetres(at, rider) : Number.POSITIVE_INFINITY;
  };
  const ahead = boarded + sinceBoarding;
  const isBefore = before !== undefined && metresTo(ahead) - metresTo(before) > CLEARLY_NEARER_METRES;
  return isBefore ? before : ahead;
}

export const isPremiumPreBook = ({ fromScreenType, trackingMode }: BusTrackingParams) =>
  fromScreenType === 'premiumBusSourceDestPicker' && trackingMode !== 'PostBooking';

/**
 * Where the rider boards until they choose: at the stop that they came with, or else at the route's nearest.
 */
export function resolveInitialSourceCode(
  params: BusTrackingParams,
  routeStops: readonly RouteStop[],
  rider: LatLong | undefined,
) {
  const given = params.sourceStop?.code;
  const isFixed =
    params.searchType === 'station' ||
    params.trackingMode === 'PostBooking' ||
    params.fromJourneyInfoScreen ||
    params.fromScreenType === 'quickTrip' ||
    isPremiumPreBook(params);
  if (given && (isFixed || findStop(routeStops, given))) return given;
  // Nobody boards at the last stop.
  const boardable = routeStops.slice(0, -1);
  return boardable[nearestStopIndex(boardable, positionOf(params.sourceStop) ?? rider) ?? 0]?.stopCode;
}

interface WantedStops {
  source?: TrackedStop;
  destination?: TrackedStop;
  /** The stops that the backend uses instead, where the route doesn't serve the wanted ones. */
  effective?: EffectiveStops;
  routeStops: readonly RouteStop[];
  findStation: FindStation;
}

export function resolveStops({
  source,
  destination,
  effective,
  routeStops,
  findStation,
}: WantedStops): ResolvedStops {
  const nameOf = (code?: string) =>
    code ? (findStop(routeStops, code)?.stopName ?? findStation(code)?.name) : undefined;
  // An answer for the stop that the rider had chosen before says nothing about the new one.
  const moved = effective?.requestedSourceStop === source?.code ? effective : undefined;
  const sourceCode = moved?.effectiveSourceStop || source?.code;
  const destinationCode = moved?.effectiveDestinationStop || destination?.code;
  return {
    sourceCode,
    destinationCode,
    sourceName: (!moved?.sourceStopNameChanged && source?.name) || nameOf(sourceCode),
    destinationName: (!moved?.destStopNameChanged && destination?.name) || nameOf(destinationCode),
  };
}

type SelectedEntry = Pick<
  FilteredLiveVehicle,
  'routeCode' | 'effectiveSourceStopCode' | 'effectiveDestinationStopCode'
>;

/** Where the rider boards and leaves the selected bus. */
export function resolveSelectedBusStops(
  entry: SelectedEntry | undefined,
  resolved: ResolvedStops,
  routeStops: readonly RouteStop[],
  findStation: FindStation,
) {
  const stopOf = (stopCode: string | undefined): RouteStop | undefined => {
    const onRoute = findStop(routeStops, stopCode);
    if (onRoute || !stopCode) return onRoute;
    const station = findStation(stopCode);
    return (
      station && {
        routeCode: entry?.routeCode ?? '',
        stopCode,
        sequenceNum: 0,
        stopName: station.name.toUpperCase(),
        ...positionOf(station),
      }
    );
  };
  return {
    source: stopOf(entry?.effectiveSourceStopCode ?? resolved.sourceCode),
    destination: stopOf(entry?.effectiveDestinationStopCode ?? resolved.destinationCode),
  };
}
