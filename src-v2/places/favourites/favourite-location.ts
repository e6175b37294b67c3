import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import type { LocationObject } from '@/app/session/places';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getPlaceArea, joined } from '../addresses/location-transforms';
import { saveLocation, updateLocation } from '../saved/change-saved-locations';
import {
  type FavouriteKind,
  kindOfTag,
  resolveFavouriteApiTag,
  tagAsArg,
} from '../saved/favourite-tag-rules';
import { getLocationFromSavedLoc, toSavedLocation } from '../saved/saved-place-location';
import { favouritesTexts } from './favourites-texts';

/** What the rider calls a place. Only a "Favourite" has a name of its own. */
export interface FavouriteName {
  tag: FavouriteKind;
  locationName?: string;
}

/** A saved place as the favourites screens show it. */
export interface FavouriteLocation extends FavouriteName {
  locationAddress: LocationObject;
  /** The backend's tag, letter for letter: a home may be stored as "home". */
  storedTag: string;
}

export function toFavouriteLocation(saved: SavedReqLocationAPIEntity): FavouriteLocation {
  const tag = kindOfTag(saved.tag);
  const locationName = tag === 'Favourite' ? saved.locationName || saved.tag : undefined;
  return { tag, locationName, locationAddress: getLocationFromSavedLoc(saved), storedTag: saved.tag };
}

export const placeLine = ({ title, subtitle }: LocationObject) => joined(title, subtitle);

/**
 * Saves a place, in the stead of the one under `oldTag` if there is one. Tells the
 * rider, and the caller, how it went.
 */
export async function saveFavourite(
  place: LocationObject,
  name: FavouriteName,
  oldTag?: string,
): Promise<boolean> {
  // A saved place without an address shows its old name, which is no part of one.
  const isNamedOnly = oldTag !== undefined && !getPlaceArea(place.addressComponents ?? {});
  const title = isNamedOnly ? undefined : place.title;
  const body = toSavedLocation({ ...place, title }, resolveFavouriteApiTag(name));
  try {
    await (oldTag === undefined ? saveLocation(body) : updateLocation(oldTag, body));
    showToast(favouritesTexts.FavouriteSaved, { args: [tagAsArg(body.tag)] });
    return true;
  } catch {
    tellFailure(favouritesTexts.FavouriteNotSaved);
    return false;
  }
}
