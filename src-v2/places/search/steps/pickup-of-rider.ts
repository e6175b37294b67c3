import type { LocationObject } from '@/app/session/places';
import type { SessionState } from '@/app/session/session-state';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

type Session = Pick<
  SessionState,
  'searchedSource' | 'currentLocation' | 'lastKnownLocation' | 'currentLocationCoords'
>;

/** More than a short walk, and more than a position wavers. */
const FAR_METRES = 300;

/** Whether the pickup is the rider's position as the app knows it, and no place that they have chosen. */
export function isPickupOfRider({ searchedSource: pickup, currentLocation, lastKnownLocation }: Session) {
  const here = currentLocation ?? lastKnownLocation;
  return pickup?.lat !== undefined && pickup.lat === here?.lat && pickup.lng === here.lng;
}

function isFarFromPickup({ searchedSource: pickup, currentLocationCoords }: Session) {
  if (!currentLocationCoords?.coords || !pickup?.lat || !pickup.lng) return false;
  const rider = fromLatLng(currentLocationCoords.coords);
  return distanceMetres(rider, { lat: pickup.lat, lon: pickup.lng }) > FAR_METRES;
}

/**
 * Whether the pickup is an outdated position of the rider: the phone's first one was old, or the rider has
 * travelled since the app was last in front.
 */
export const isPickupLeftBehind = (session: Session) => isPickupOfRider(session) && isFarFromPickup(session);

/** The same for a gate that was taken since the rider's position lay in its zone. `found` is where they are now. */
export function isGateLeftBehind(session: Session, found: LocationObject) {
  const { searchedSource: pickup, currentLocation, lastKnownLocation } = session;
  const zone = (currentLocation ?? lastKnownLocation)?.specialLocation?.id;
  const isOfThatZone = !!zone && !!pickup?.gateInfo && pickup.specialLocation?.id === zone;
  return isOfThatZone && found.specialLocation?.id !== zone && isFarFromPickup(session);
}
