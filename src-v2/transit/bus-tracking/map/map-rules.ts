import type { LatLngV2 } from '@/app/session/places';
import { findNearestPoint } from '@/maps/geometry/path-proximity';
import { minutesOf } from '../../network/departure-times';
import { limitItemsPerRoute } from '../model/answer-routes';
import type { FilteredLiveVehicle } from '../model/records';

/** How far apart a round trip may pass the place where it began. */
const SAME_PLACE_METRES = 50;

/**
 * The vertices nearest to the rider's stops. On a round trip, which passes one of
 * them twice, in the rider's order.
 */
function endsOnLine(line: readonly LatLngV2[], source: LatLngV2, destination: LatLngV2): [number, number] {
  const [from, to] = [findNearestPoint(line, source), findNearestPoint(line, destination)];
  if (from.index <= to.index) return [from.index, to.index];
  const later = findNearestPoint(line.slice(from.index), destination);
  if (later.distance <= to.distance + SAME_PLACE_METRES) return [from.index, from.index + later.index];
  const earlier = findNearestPoint(line.slice(0, to.index + 1), source);
  if (earlier.distance <= from.distance + SAME_PLACE_METRES) return [earlier.index, to.index];
  return [to.index, from.index];
}

/** A route's line before, between and after the rider's stops. Neighbouring pieces share a vertex. */
export function splitRoutePolylineBySourceDest(
  line: readonly LatLngV2[],
  source?: LatLngV2,
  destination?: LatLngV2,
) {
  if (line.length < 2 || !source || !destination) return undefined;
  const [low, high] = endsOnLine(line, source, destination);
  return {
    pre: low > 0 ? line.slice(0, low + 1) : [],
    active: line.slice(low, high + 1),
    post: high < line.length - 1 ? line.slice(high) : [],
  };
}

interface Fleet<Bus> {
  allLiveVehicles: readonly Bus[];
  selectedBusVehicleId?: string;
  drawnRouteCode?: string;
  limit: number;
  maxGhosts: number;
  limitPerRoute: number;
}

/** The selected bus, then the coming ones, then a few that have passed. */
export function selectVehiclesForMap<Bus extends { id: string; routeCode: string; isMissed?: boolean }>(
  fleet: Fleet<Bus>,
) {
  const { allLiveVehicles: all, drawnRouteCode, limit, maxGhosts, limitPerRoute } = fleet;
  const selected = all.filter(bus => bus.id === fleet.selectedBusVehicleId).slice(0, 1);
  if (limit <= 1) return selected;
  const onRoute = all.filter(bus => bus.routeCode === drawnRouteCode);
  const pool = (onRoute.length > 0 ? onRoute : all).filter(bus => !selected.includes(bus));
  const coming = limitItemsPerRoute(
    pool.filter(bus => !bus.isMissed),
    limitPerRoute,
  );
  const ghosts = limitItemsPerRoute(
    pool.filter(bus => bus.isMissed),
    limitPerRoute,
  ).slice(0, Math.max(0, maxGhosts));
  return [...selected, ...coming, ...ghosts].slice(0, limit);
}

export function busMarkerOpacity({
  isGhost,
  isSelected,
  dimUnselected,
}: Record<'isGhost' | 'isSelected' | 'dimUnselected', boolean>) {
  if (isSelected) return 1;
  if (isGhost) return 0.45;
  return dimUnselected ? 0.75 : 1;
}

/** For each stop, the buses that will reach it. */
export function buildStopToVehiclesMapFromFilteredLiveVehicles(entries: readonly FilteredLiveVehicle[]) {
  const byStop = new Map<
    string,
    { vehicleId: string; routeCode: string; routeShortName: string; etaMinutes?: number }[]
  >();
  for (const { vehicle, routeCode, routeShortName } of entries) {
    for (const { stop_id, eta_seconds } of vehicle.eta ?? []) {
      const etaMinutes = eta_seconds === undefined ? undefined : minutesOf(eta_seconds);
      const buses = byStop.get(stop_id) ?? [];
      buses.push({ vehicleId: vehicle.number, routeCode, routeShortName, etaMinutes });
      byStop.set(stop_id, buses);
    }
  }
  return byStop;
}
