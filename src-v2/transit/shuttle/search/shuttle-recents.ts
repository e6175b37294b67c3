import type { LocationObject } from '@/app/session/places';
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { shuttleActions } from '../shuttle-slice';

const RECENTS_LIMIT = 10;

/** The identity of a place in the shuttle's lists. */
export function shuttlePlaceKey({ placeId, title = '', lat, lng }: LocationObject) {
  if (placeId) return `p:${placeId}`;
  return lat === undefined || lng === undefined ? `t:${title}` : `c:${lat},${lng}`;
}

export function withoutDoubles(places: readonly LocationObject[]) {
  const seen = new Set<string>();
  return places.filter(place => {
    const key = shuttlePlaceKey(place);
    return !seen.has(key) && seen.add(key);
  });
}

/** The places that the rider has chosen for shuttle rides on this device, the newest first. */
function fetchShuttleRecents(): LocationObject[] {
  const stored: unknown = getJsonItem('SHUTTLE_RECENT_SEARCHES', []);
  return Array.isArray(stored) ? stored.slice(0, RECENTS_LIMIT) : [];
}

export function recordShuttleRecent(place: LocationObject): LocationObject[] {
  const recents = withoutDoubles([place, ...fetchShuttleRecents()]).slice(0, RECENTS_LIMIT);
  setJsonItem('SHUTTLE_RECENT_SEARCHES', recents);
  return recents;
}

/** Shows the recents as they are on the device. */
export const refreshShuttleRecents = () => dispatch(shuttleActions.setShuttleRecents(fetchShuttleRecents()));
