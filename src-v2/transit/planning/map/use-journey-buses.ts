/*
 * Puts live buses on the map of a planned journey. The hook picks one bus entry from the map data,
 * asks for the live vehicles between its first and last stop, and hands the answer to the tracking
 * as markers that belong to the route's path. Without such an entry it passes an empty path and no
 * buses.
 */
import { useIsFocused } from '@react-navigation/native';
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { serverNow } from '@/app/time/each-second';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { getBusVariantonServiceTier, getBusVariantonServiceTierCaption } from '@/maps/markers/bus-tiers';
import { stopsBefore } from '../../bus-tracking/model/answer-routes';
import { sortLiveVehiclesByEtaSeconds } from '../../bus-tracking/model/live-vehicles';
import type { TrackedEntity } from '../../bus-tracking/movement/tracked-records';
import { POLLED_TIMING, useLiveTracking } from '../../bus-tracking/movement/use-live-tracking';
import { useBusTrackingLogic } from '../../buses/serviceability/use-bus-tracking-logic';
import type { JourneyMapData, JourneyMapEntry } from './journey-map-data';

/**
 * The path and its buses must share this id, since that is how a marker names its path.
 */
const PATH_ID = 'stableRouteId';
const SHOWN_BUSES = 3;

function nextBuses(
  answer: RouteServiceabilityResp | undefined,
  { bus: leg, stops }: JourneyMapEntry,
): TrackedEntity[] {
  const stopCode = stops?.[0]?.code;
  // A filter with nothing to compare lets buses through: without a chosen tier, each vehicle's
  // tier is compared with itself, and without a stop code no bus counts as past the stop.
  const coming = (answer?.legs ?? [])
    .flatMap(each => each.routeWithLiveVehicles)
    .filter(route => route.routeCode === leg?.routeCode)
    .flatMap(({ routeCode, routeShortName, liveVehicles }) =>
      liveVehicles.map(vehicle => ({ routeCode, routeShortName, vehicle })),
    )
    .filter(({ vehicle }) => (leg?.serviceTier ?? vehicle.serviceTierType) === vehicle.serviceTierType)
    .filter(({ vehicle }) => !stopCode || stopsBefore(vehicle, stopCode) >= 0);
  // Sorting has to come before the cut: of five buses, the last two in this order get no marker.
  return sortLiveVehiclesByEtaSeconds(coming, stopCode, serverNow())
    .slice(0, SHOWN_BUSES)
    .map(({ routeShortName, vehicle: { number, position, serviceTierType } }) => ({
      id: number,
      pathId: PATH_ID,
      location: toLatLng(position),
      captionText: getBusVariantonServiceTierCaption(serviceTierType, routeShortName, number),
      style: {
        iconType: 'multimodal',
        multimodalVariant: getBusVariantonServiceTier(serviceTierType),
        blur: true,
        flat: true,
        iconScale: 0.6,
      },
    }));
}

/** Shows the next buses of a planned journey's first bus leg on its map. */
export function useJourneyBuses(mapData: JourneyMapData) {
  const entry = Object.values(mapData)
    .flatMap(entries => entries ?? [])
    .find(({ bus, wayPoints }) => bus && wayPoints);
  const { routeServiceabilityResp } = useBusTrackingLogic({
    enabled: useIsFocused(),
    initialRoute: entry?.bus?.routeCode,
    legOrder: entry?.journeyLegOrder,
    sourceStop: entry?.stops?.[0],
    destinationStop: entry?.stops?.at(-1),
  });
  useLiveTracking({
    ...POLLED_TIMING,
    paths: [{ id: PATH_ID, coordinates: entry?.wayPoints ?? [], style: { strokeWidth: 0 } }],
    staticMarkers: [],
    trackedEntities: entry ? nextBuses(routeServiceabilityResp, entry) : [],
  });
}
