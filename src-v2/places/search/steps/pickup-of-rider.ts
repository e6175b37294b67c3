import { forgetSearch } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { riderPoint } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { SessionState } from '@/app/session/session-state';
import { dispatch, store } from '@/app/store/store';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

type Session = Pick<SessionState, 'searchedSource' | 'pickupFollowsRider' | 'currentLocationCoords'>;

/** More than a short walk, and more than a position wavers. */
const FAR_METRES = 300;

export const isFar = (from: LatLong, to: LatLong) => distanceMetres(from, to) > FAR_METRES;

/** Whether a place is a short walk from where the rider is now. */
export function isNearRider<Place extends LocationObject>(place: Place | null | undefined): place is Place {
  const [here, there] = [riderPoint(store.getState()), latLongOf(place)];
  return !!here && !!there && !isFar(here, there);
}

/**
 * Whether the pickup is a position of the rider, and neither a place that they
 * have chosen nor a gate near them.
 */
export const isPickupOfRider = ({ searchedSource: pickup, pickupFollowsRider }: Session) =>
  pickupFollowsRider && !!pickup && !pickup.gateInfo;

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

/**
 * The same for the gate near the rider that has taken the place of their position.
 * `found` is where they are now.
 */
export const isGateLeftBehind = (session: Session, found: LocationObject | null) =>
  session.pickupFollowsRider &&
  !!session.searchedSource?.gateInfo &&
  session.searchedSource.specialLocation?.id !== found?.specialLocation?.id &&
  isFarFromPickup(session);

/**
 * Whether the ride would begin where the rider had been, though they have
 * chosen no pickup but where they are.
 */
export function isRiderElsewhere(session = store.getState().session) {
  return isPickupLeftBehind(session) || isGateLeftBehind(session, session.currentLocation);
}

/** Fares from where the rider had been are of no use. They confirm the pickup anew, where they are now. */
export function confirmPickupAnew() {
  const { session } = store.getState();
  if (isGateLeftBehind(session, session.currentLocation))
    dispatch(sessionActions.setSearchedSource(session.currentLocation, true));
  forgetSearch();
  dispatch(sessionActions.setIsPickup(true));
  gotoStage(BottomSheetStage.ConfirmPickup, 'pickup_left_behind');
}
