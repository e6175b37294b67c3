import type { LatLngV2, LocationObject } from '@/app/session/places';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

/** "0.350 km", "2.4 km": as lists of places show it. */
export const distanceText = (km: number) => `${km.toFixed(km < 1 ? 3 : 1)} km`;

/** Places with their distance from a point; those without a point of their own stay as they are. */
export const modifyLocationArrayDistance = (places: readonly LocationObject[], from?: LatLngV2) =>
  places.map(place => {
    if (!from || place.lat === undefined || place.lng === undefined) return place;
    const metres = distanceMetres(fromLatLng(from), { lat: place.lat, lon: place.lng });
    return { ...place, distanceFromCurrentLocation: distanceText(metres / 1000), gateInfo: undefined };
  });
