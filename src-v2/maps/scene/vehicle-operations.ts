import { getVehicleImageKeyFromVariant } from '../markers/vehicle-images';
import { type BusMarkerOptions, busMarkers } from '../nearby/bus-clusters';
import type { NearbyDriversRes } from '../nearby/nearby-drivers-res';
import type { NativeMarkerEntry } from './map-records';
import type { SceneStore } from './scene-store';

/** More than any group of drivers holds, so that groups never mix in drawing order. */
const GROUP_STRIDE = 1000;

export const vehicleOperations = (store: SceneStore) => ({
  /** Shows exactly these drivers, or those of them that serve one of the tiers. */
  updateNearbyMarkers({ buckets }: NearbyDriversRes, tiers: readonly string[] = []) {
    const vehicles = buckets.flatMap(({ variant, driverInfo }, group) =>
      driverInfo.flatMap((driver, i): NativeMarkerEntry[] => {
        if (tiers.length > 0 && !driver.applicableServiceTierTypes.some(tier => tiers.includes(tier)))
          return [];
        return [
          {
            id: driver.driverId,
            latitude: driver.lat,
            longitude: driver.lon,
            rotation: driver.bearing ?? -1,
            zIndex: group * GROUP_STRIDE + i,
            vehicleVariant: getVehicleImageKeyFromVariant(variant),
          },
        ];
      }),
    );
    store.change({ vehicles });
  },

  /** Shows exactly the buses of this answer, those that stand close together as clusters. */
  updateNearbyClusterMarkers: (answer: NearbyDriversRes, options: BusMarkerOptions) =>
    store.change({ vehicles: busMarkers(answer, options) }),

  removeNearbyMarkers() {
    if (store.read().vehicles.length > 0) store.change({ vehicles: [] });
  },
});
