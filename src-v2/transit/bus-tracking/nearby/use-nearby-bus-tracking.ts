/*
 * Turns lists of vehicles into map markers and keeps the map in step with the latest list. An
 * update is debounced, filtered by distance to the rider, then applied as moves, removals and
 * additions. The layer remembers the ids it showed last, which is how it finds the markers to take
 * away.
 */
import { useEffect, useState } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { getDistanceBtwPoints } from '@/maps/geometry/path-proximity';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { getBusVariantonServiceTier } from '@/maps/markers/bus-tiers';
import type { NearbyVehicle } from '@/maps/nearby/nearby-drivers-res';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { MarkerInput } from '@/maps/scene/marker-operations';
import { handleBusPress } from '../../buses/open-bus-tracking';

export const NEARBY_METRES = 1000;
const DEBOUNCE_MS = 500;
const GLIDE_MS = 3000;
const LEAST_MOVE_DEGREES = 0.00001;

type NearbyBus = NearbyVehicle & { serviceType?: string };

/**
 * Either axis is enough. A latitude going from 12.97160 to 12.97163 changes by 0.00003 degrees,
 * above the limit, so the marker glides; 0.000005 on both axes starts no animation.
 */
const hasMoved = (from: LatLngV2, to: LatLngV2) =>
  Math.abs(from.latitude - to.latitude) > LEAST_MOVE_DEGREES ||
  Math.abs(from.longitude - to.longitude) > LEAST_MOVE_DEGREES;

function markerOf(
  { vehicleNumber = '', routeCode, serviceType, shortName, currentLocation, bearing }: NearbyBus,
  index: number,
): MarkerInput {
  return {
    id: `bus_${vehicleNumber}`,
    coordinate: toLatLng(currentLocation),
    zIndex: index + 4,
    rotation: bearing,
    flat: true,
    markerScale: 0.7,
    iconType: 'nearByBus',
    multimodalVariant: getBusVariantonServiceTier(serviceType),
    title: shortName,
    onClick: routeCode
      ? () => handleBusPress(routeCode, vehicleNumber, serviceType === 'PREMIUM')
      : undefined,
  };
}

function createNearbyBusLayer(map: MapHandle | null) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let shownIds: string[] = [];

  function apply(buses: readonly NearbyBus[], rider: LatLngV2 | null | undefined) {
    // `null` and `undefined` differ here: `undefined` lets no bus through, so the markers shown
    // before are removed. A bus at exactly the limit is still near.
    const isNear = (bus: NearbyBus) =>
      rider === null ||
      (!!rider && getDistanceBtwPoints(rider, toLatLng(bus.currentLocation)) <= NEARBY_METRES);
    const markersArray = buses.filter(bus => bus.vehicleNumber && isNear(bus)).map(markerOf);
    for (const { id: markerId, coordinate: newPosition, rotation } of markersArray) {
      const before = map?.getMarkers().get(markerId)?.coordinate;
      if (before && hasMoved(before, newPosition))
        map?.moveMarker({
          markerId,
          newPosition,
          rotation,
          animationDuration: GLIDE_MS,
          useShortestRotation: true,
        });
    }
    const ids = markersArray.map(({ id }) => id);
    // With `bus_A` and `bus_B` shown, and `bus_B` and `bus_C` in the new list, only `bus_A` is
    // removed.
    for (const id of shownIds) if (!ids.includes(id)) map?.removeMarker(id);
    map?.addMarkersFromArray({ markersArray });
    shownIds = ids;
  }

  return {
    /** Of several calls in a row only the last counts. With `null` for the rider, every bus is near. */
    updateNearbyBusPositions(buses: readonly NearbyBus[], rider: LatLngV2 | null | undefined) {
      clearTimeout(timer);
      timer = setTimeout(() => apply(buses, rider), DEBOUNCE_MS);
    },
    clear() {
      // Without this, a waiting update could put markers back after the map was cleared.
      clearTimeout(timer);
      shownIds = [];
      map?.removeAllMarkers();
    },
  };
}

/** Keeps a marker on the map for each bus within a kilometre of the rider. */
export function useNearbyBusTracking(map: MapHandle | null) {
  // Built once, so the timer and the shown ids outlast renders and `clear` keeps its identity; the
  // cleanup below then waits for the unmount.
  const [{ updateNearbyBusPositions, clear }] = useState(() => createNearbyBusLayer(map));
  useEffect(() => clear, [clear]);
  return { updateNearbyBusPositions };
}
