import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { openGoogleMapsWalking } from '@/links/sharing/google-maps';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { selectSearchResults } from '../../search/record/search-selectors';
import {
  selectActiveSuggestion,
  selectSuggestedPickupRevertTo,
  selectWalkedSearchId,
} from '../../search/record/walk-link-selectors';
import { buildDropWalkLeg, buildPickupWalkLeg, type WalkLeg } from '../../search/walk/walk-legs';

const openDirections = ({ route }: WalkLeg) => openGoogleMapsWalking(route);

/** The walks that are left of a ride from or to around the corner. A ride without a walk has neither. */
export function useWalkNavigation(ride: 'searched' | 'booked' = 'searched') {
  const walkedId = useAppSelector(state =>
    selectWalkedSearchId(state, ride === 'booked' ? selectActiveRideSearchId(state) : null),
  );
  const suggestion = useAppSelector(state => (walkedId ? selectActiveSuggestion(state, walkedId) : null));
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
