import { watched } from '@/app/async/watched';
import type { MapMarker, Size } from '../scene/map-records';
import { getVehicleImageKeyFromVariant } from './vehicle-images';

/** An advertiser's pictures for the vehicles on the map, by vehicle variant or image key. */
export interface VehicleAdBadge {
  vehicle_images?: Record<string, string>;
  vehicle_image_sizes?: Record<string, Size>;
}

/** What the vehicles wear on every map. */
export const vehicleAd = watched<VehicleAdBadge | undefined>(undefined);

/** The advertiser's picture for a vehicle's pin: by its variant, else by its kind. An ambulance stays one. */
export function adPictureOf({ iconType, vehicleVariant = '' }: MapMarker, badge?: VehicleAdBadge) {
  if (!badge || (iconType !== 'vehicle' && iconType !== 'nearBy')) return undefined;
  if (vehicleVariant.startsWith('AMBULANCE')) return undefined;
  const key = [vehicleVariant, getVehicleImageKeyFromVariant(vehicleVariant)].find(
    name => badge.vehicle_images?.[name],
  );
  return key === undefined
    ? undefined
    : { uri: badge.vehicle_images?.[key], size: badge.vehicle_image_sizes?.[key] };
}
