/*
 * Turns the answer about nearby buses into marker entries. Buses are first gathered into groups,
 * by grid cell when clustering applies and otherwise by vehicle number; then each group within the
 * radius becomes one entry, a cluster if it holds several buses and a single bus if not. The zoom
 * decides both whether to cluster and how large the cells are.
 */
import type { LatLong } from '@/app/session/places';
import { distanceMetres, toLatLng } from '../geometry/spherical-geometry';
import { getServiceTierTypeImgKey } from '../markers/bus-tiers';
import type { NativeMarkerEntry } from '../scene/map-records';
import { busesOf } from './nearby-buses';
import type { NearbyDriversRes } from './nearby-drivers-res';

type Bus = ReturnType<typeof busesOf>[number];

export interface BusMarkerOptions {
  zoom: number;
  allowsClusters?: boolean;
  /** Leaves out what lies farther from the centre than the radius, in metres. */
  within?: { center: LatLong; radius: number };
  /** "2D" buses stand upright and have no label. */
  markerType?: '2D' | '3D';
  onBusPress?(routeCode: string, vehicleNumber: string, isPremium: boolean): void;
  onClusterPress?(middle: LatLong): void;
}

const SINGLE_BUSES_FROM_ZOOM = 18;
/**
 * A single bus glides to its new place over five seconds, while a cluster's duration is 0. The
 * higher zIndex keeps clusters above the buses and their labels, which NearbyBus puts at 101.
 */
const BUS = { zIndex: 100, animationDuration: 5000, size: 27, isCluster: false, clusterCount: 0 };
const CLUSTER = {
  zIndex: 200,
  animationDuration: 0,
  size: 30,
  isCluster: true,
  rotation: 90,
  vehicleVariant: 'bus',
};

/** In degrees. */
function getGridSize(zoom: number) {
  if (zoom >= 16) return 0.001;
  if (zoom >= 14) return 0.005;
  return zoom >= 12 ? 0.01 : 0.02;
}

/**
 * With cells of 0.001, latitude 12.9716 and longitude 77.5946 give "12971,77594". Rounding down,
 * not towards zero, keeps the cells on both sides of 0 apart.
 */
const getClusterKey = ({ lat, lon }: LatLong, gridSize: number) =>
  `${Math.floor(lat / gridSize)},${Math.floor(lon / gridSize)}`;

/** A kind of bus that the app doesn't know counts as electric. */
const badgeOf = (subType: string) => (subType === 'LF' ? subType : 'EV');

/**
 * Needs at least one bus, as the sum is divided by their number. For a single bus the result is
 * its own place.
 */
function middleOf(buses: readonly Bus[]): LatLong {
  const mean = (side: keyof LatLong) =>
    buses.reduce((sum, { vehicle }) => sum + vehicle.currentLocation[side], 0) / buses.length;
  return { lat: mean('lat'), lon: mean('lon') };
}

/** One marker for each bus, or for all that share a cell of the zoom's grid. */
export function busMarkers(answer: NearbyDriversRes, options: BusMarkerOptions): NativeMarkerEntry[] {
  const { zoom, allowsClusters = true, within, markerType = '3D', onBusPress, onClusterPress } = options;
  const isClustered = allowsClusters && zoom < SINGLE_BUSES_FROM_ZOOM;
  const groups = new Map<string, Bus[]>();
  for (const bus of busesOf(answer)) {
    const { vehicleNumber, currentLocation } = bus.vehicle;
    // The number serves as the group's key and the marker's id, so a bus without one is left out.
    if (!vehicleNumber) continue;
    const key = isClustered ? getClusterKey(currentLocation, getGridSize(zoom)) : vehicleNumber;
    // In a cell the buses add up. Without clusters, a repeated number replaces the earlier bus, so
    // that no two markers share an id.
    groups.set(key, [...(isClustered ? (groups.get(key) ?? []) : []), bus]);
  }

  return [...groups].flatMap(([key, buses]): NativeMarkerEntry[] => {
    const [first] = buses;
    const middle = middleOf(buses);
    // The distance counts from the group's middle, so a cluster stays or goes as a whole, even if
    // some of its buses lie across the edge.
    if (!first || (within && distanceMetres(within.center, middle) > within.radius)) return [];
    if (buses.length > 1)
      return [
        {
          ...CLUSTER,
          ...toLatLng(middle),
          id: `cluster-${key}`,
          clusterCount: buses.length,
          onPress: onClusterPress && (() => onClusterPress(middle)),
        },
      ];
    const { vehicleNumber = key, bearing = -1, shortName, routeCode, serviceSubTypes } = first.vehicle;
    const isFlat = markerType === '2D';
    // Between clusters, a bus that stands alone is a plain one.
    const serviceType = isClustered ? undefined : first.serviceType;
    return [
      {
        ...BUS,
        ...toLatLng(middle),
        rotation: isFlat ? 0 : bearing,
        rotationEnabled: !isFlat,
        hideCallout: isFlat,
        title: shortName,
        leftIcons: ['bus'],
        rightIcons: serviceSubTypes && [...new Set(serviceSubTypes.map(badgeOf))],
        id: vehicleNumber,
        routeCode,
        ...(onBusPress &&
          routeCode && {
            // Without a route code or a handler the entry gets no onPress at all, and NearbyBus
            // then gives its markers none.
            onPress: () => onBusPress(routeCode, vehicleNumber, serviceType === 'PREMIUM'),
          }),
        vehicleVariant: getServiceTierTypeImgKey(serviceType),
      },
    ];
  });
}
