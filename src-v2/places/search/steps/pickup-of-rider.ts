import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { riderPoint } from '@/app/session/session-selectors';
import type { SessionState } from '@/app/session/session-state';
import { store } from '@/app/store/store';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

type Session = Pick<
  SessionState,
  'searchedSource' | 'currentLocation' | 'lastKnownLocation' | 'currentLocationCoords'
>;

/** More than a short walk, and more than a position wavers. */
const FAR_METRES = 300;

export const isFar = (from: LatLong, to: LatLong) => distanceMetres(from, to) > FAR_METRES;

/** Whether a place is a short walk from where the rider is now. */
export function isNearRider<Place extends LocationObject>(place: Place | undefined): place is Place {
  const [here, there] = [riderPoint(store.getState()), latLongOf(place)];
  return !!here && !!there && !isFar(here, there);
}

/** Where the app has found the rider: by now, and when the pickup last went along with them. */
const placesOfRider = ({ currentLocation, lastKnownLocation }: Session) => [
  currentLocation,
  lastKnownLocation,
];

/** Whether the pickup is a position of the rider, and no place that they have chosen. */
export function isPickupOfRider(session: Session) {
  const { searchedSource: pickup } = session;
  if (pickup?.lat === undefined) return false;
  return placesOfRider(session).some(here => here?.lat === pickup.lat && here?.lng === pickup.lng);
}

function isFarFromPickup({ searchedSource, currentLocationCoords }: Session) {
  const pickup = latLongOf(searchedSource);
  return (
    !!pickup && !!currentLocationCoords?.coords && isFar(fromLatLng(currentLocationCoords.coords), pickup)
  );
}

/**
 * Whether the pickup is an outdated position of the rider: the phone's first one was old, or the rider has
 * travelled since the app was last in front.
 */
export const isPickupLeftBehind = (session: Session) => isPickupOfRider(session) && isFarFromPickup(session);

/** The same for a gate that was taken since the rider's position lay in its zone. `found` is where they are now. */
export function isGateLeftBehind(session: Session, found: LocationObject | null) {
  const { searchedSource: pickup } = session;
  const zone = pickup?.gateInfo && pickup.specialLocation?.id;
  if (!zone || found?.specialLocation?.id === zone) return false;
  return placesOfRider(session).some(here => here?.specialLocation?.id === zone) && isFarFromPickup(session);
}
