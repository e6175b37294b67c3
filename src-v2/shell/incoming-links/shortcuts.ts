import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { deadline } from '@/app/async/deadline';
import { wait } from '@/app/async/wait';
import type { LocationObject } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { getTranslationString } from '@/i18n/translate';
import { getPlaceArea, joined } from '@/places/addresses/location-transforms';
import { getCurrentLocation } from '@/places/location/current-position';
import type { ShortcutPlace } from '@/places/saved/missing-shortcut-location';
import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { markNewSearch, watchNewestSearch } from '@/places/search/start/newest-search';
import { startRideTo, startSearch } from '@/places/search/start/start-search';
import { getParsedLocation } from '@/places/search/steps/parsed-location';

/** How long the home sheet takes to come to rest. Its contents must not change before that. */
const SETTLING_MS = 500;
const LONGEST_LOOK_UP_MS = 3000;

/**
 * Opens the place search at the destination. A rider who uses a shortcut starts where they are, even if the
 * phone has yet to find out where that is.
 */
export function handleSearchShortcutAction(source: string) {
  startSearch({ source });
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
}

async function pickupHere(): Promise<LocationObject | undefined> {
  try {
    const { coords } = await getCurrentLocation();
    return {
      lat: coords.latitude,
      lng: coords.longitude,
      title: getTranslationString('CurrentLocation'),
      serviceable: true,
      tag: 'RECENTS',
    };
  } catch {
    return undefined;
  }
}

const asDestination = (saved: SavedReqLocationAPIEntity): LocationObject => {
  const place = getLocationFromSavedLoc(saved);
  return {
    ...place,
    placeId: saved.placeId,
    title: saved.locationName || place.title,
    subtitle: joined(getPlaceArea(saved), place.subtitle),
    tag: { tag: 'FAVOURITES', name: saved.tag },
  };
};

interface LocationShortcut {
  savedLocations?: readonly SavedReqLocationAPIEntity[];
  destination: 'home' | 'work';
  currentLocation?: LocationObject | null;
  source: string;
}
type ShortcutResult = { status: 'handled' } | { status: 'missingSavedLocation'; locationType: ShortcutPlace };

/** Prepares a ride to the rider's home or work, up to the choice of the pickup. */
export async function handleLocationShortcutAction(shortcut: LocationShortcut): Promise<ShortcutResult> {
  const { savedLocations, destination, currentLocation, source } = shortcut;
  const saved = savedLocations?.find(({ tag }) => tag.toLowerCase() === destination);
  if (!saved) {
    return { status: 'missingSavedLocation', locationType: destination === 'home' ? 'Home' : 'Work' };
  }
  markNewSearch();
  const isNewestSearch = watchNewestSearch();
  const place = asDestination(saved);
  // Without an answer in time, the place is used as it was saved. If it can't be reached, the ride search
  // says so.
  const finding = deadline(LONGEST_LOOK_UP_MS, () => getParsedLocation(place, 0)).catch(() => place);
  await wait(SETTLING_MS);
  const pickup = currentLocation ?? (await pickupHere());
  const found = await finding;
  if (!isNewestSearch()) return { status: 'handled' };
  if (pickup) dispatch(sessionActions.setSearchedSource(pickup, true));
  startRideTo({ ...found, tag: place.tag }, source);
  return { status: 'handled' };
}
