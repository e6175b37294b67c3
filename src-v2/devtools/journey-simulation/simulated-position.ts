import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, setJsonItem, setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { positionAt } from '@/places/location/current-position';

/** Puts the phone at a point of a journey. A mock city would come first, so it is cleared. */
export function placeOnJourney(location: { coordinates: LatLong }) {
  setStringItem('mock_city', '');
  setJsonItem('MOCK_JOURNEY_LOCATION', location);
  dispatch(sessionActions.setCurrentLocationCoords(positionAt(location.coordinates)));
}

export const leaveJourney = () => deleteItem('MOCK_JOURNEY_LOCATION');
