import type { LatLong, LocationObject } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { dummyLocationAddress } from '../addresses/location-transforms';
import type { ActiveInput } from './autocomplete-session';
import { getLocationObjectAndServiceability } from './resolve-place';
import { fetchServiceability, servedFields } from './serviceability';
import type { LocationObjectAndServiceability } from './with-serviceability';

/** The place at a point of the map. One that has no address is a place, too, and may be served or not. */
export async function placeAt(
  point: LatLong,
  input: ActiveInput,
): Promise<LocationObjectAndServiceability & { location: LocationObject }> {
  const found = await getLocationObjectAndServiceability({ tag: 'ByLatLong', contents: point }, { input });
  if (found.location) return { ...found, location: found.location };
  const served = await fetchServiceability(
    point.lat,
    point.lon,
    input === 'source' ? 'Origin' : 'Destination',
  );
  const title = getTranslationString('PinnedPlace');
  const location: LocationObject = {
    lat: point.lat,
    lng: point.lon,
    title,
    tag: 'AUTOCOMPLETE',
    // No ride can be searched for without one.
    addressComponents: dummyLocationAddress(title),
    ...servedFields(served),
  };
  return { ...served, location };
}
