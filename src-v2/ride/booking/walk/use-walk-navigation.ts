import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { latLongOf } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { openGoogleMapsWalking } from '@/links/sharing/google-maps';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { selectSearchResults } from '../../search/record/search-selectors';
import {
  selectActiveSuggestion,
  selectSuggestedPickupRevertTo,
  selectWalkedSearchId,
} from '../../search/record/walk-link-selectors';
import { buildDropWalkLeg, buildPickupWalkLeg, type WalkLeg, walksOfRide } from '../../search/walk/walk-legs';

const openDirections = ({ route }: WalkLeg) => openGoogleMapsWalking(route);

/**
 * The walks to the pickup and from the drop that are still ahead, of a booked ride or else of the search on
 * screen. A ride without a walk has neither.
 */
export function useWalkNavigation(bookingId: string | null = null) {
  const { source, stops } = useRide(bookingId);
  const walkedId = useAppSelector(state => {
    const rideSearchId = bookingId && selectActiveRideSearchId(state, bookingId);
    // A ride that was booked elsewhere has no search here, and the one on screen is about another trip.
    return bookingId && !rideSearchId ? null : selectWalkedSearchId(state, rideSearchId);
  });
  const taken = useAppSelector(state => (walkedId ? selectActiveSuggestion(state, walkedId) : null));
  const suggestion = taken && walksOfRide(taken, latLongOf(source), latLongOf(stops.at(-1)));
  const own = useAppSelector(state =>
    walkedId ? selectSearchResults(state, selectSuggestedPickupRevertTo(state, walkedId)) : undefined,
  );
  const position = useAppSelector(state =>
    walkedId ? selectCurrentLocationCoords(state)?.coords : undefined,
  );
  const here = position && fromLatLng(position);
  return {
    toPickup: buildPickupWalkLeg(suggestion, here, own?.fromLocation),
    fromDrop: buildDropWalkLeg(suggestion, own?.toLocation, here),
    openDirections,
  };
}
