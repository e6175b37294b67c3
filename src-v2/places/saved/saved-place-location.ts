import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import type { LocationObject } from '@/app/session/places';
import { getPlaceAddress, getPlaceArea, joined } from '../addresses/location-transforms';
import { getLocationHeadings } from '../addresses/plus-codes';
import type { PlaceInput } from '../memory/place-record';

/**
 * A saved place as one that place search and ride search know. Without an address
 * it goes by the rider's own name.
 */
export function getLocationFromSavedLoc(saved: SavedReqLocationAPIEntity): LocationObject {
  const { lat, lon, tag, locationName, ...addressComponents } = saved;
  return {
    lat,
    lng: lon,
    title: getPlaceArea(addressComponents) || locationName || tag,
    subtitle: getPlaceAddress(addressComponents),
    tag: 'AUTOCOMPLETE',
    addressComponents,
    serviceable: true,
  };
}

/** A saved place as location memory keeps it: by its address, without one by the rider's own name for it. */
export function savedLocationToPlaceInput(saved: SavedReqLocationAPIEntity): PlaceInput {
  const { lat, lon, tag, locationName, ...addressComponents } = saved;
  const { building, street, area, city, state, placeId } = addressComponents;
  const { heading, subHeading } = getLocationHeadings(joined(building, street, area, city, state));
  return {
    lat,
    lng: lon,
    placeId,
    title: heading || (locationName ?? tag),
    subtitle: heading ? subHeading : undefined,
    addressComponents: { ...addressComponents, title: locationName },
  };
}

/** The record that saves a place under a tag: the inverse of `getLocationFromSavedLoc`. */
export function toSavedLocation(place: LocationObject, tag: string): SavedReqLocationAPIEntity {
  const { lat = 0, lng: lon = 0, title, addressComponents = {} } = place;
  const { door, building, street, area, areaCode, ward, city, state, country } = addressComponents;
  const address = { door, building, street, area, areaCode, ward, city, state, country };
  // The record has no title. The building is the first part that is shown, so it carries the place's name.
  const named = title &&
    title !== getPlaceArea(address) && { building: title, door: joined(door, building) || undefined };
  return {
    ...address,
    ...named,
    lat,
    lon,
    placeId: place.placeId ?? addressComponents.placeId,
    tag,
    locationName: tag,
  };
}
