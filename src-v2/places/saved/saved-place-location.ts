import type { SavedReqLocationAPIEntity } from '@/api/entities/saved-places';
import type { LocationObject } from '@/app/session/places';
import { getPlaceAddress, getPlaceArea } from '../addresses/location-transforms';

/** A saved place as one that place search and ride search know. */
export function getLocationFromSavedLoc(saved: SavedReqLocationAPIEntity): LocationObject {
  const { lat, lon, tag: _, locationName: __, ...addressComponents } = saved;
  return {
    lat,
    lng: lon,
    title: getPlaceArea(addressComponents),
    subtitle: getPlaceAddress(addressComponents),
    tag: 'AUTOCOMPLETE',
    addressComponents,
    serviceable: true,
  };
}
