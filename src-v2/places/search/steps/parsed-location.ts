import { wasRefused } from '@/app/http/api-error';
import { isSamePlace, type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import type { ActiveInput } from '../../resolve/autocomplete-session';
import { placeAt } from '../../resolve/place-at';
import { getLocationObjectAndServiceability } from '../../resolve/resolve-place';
import { fetchServiceability, servedFields } from '../../resolve/serviceability';
import type { SearchSlot } from '../inputs/use-search-inputs';

const typeOf = { source: 'Origin', destination: 'Destination' } as const;

/** Saved places, past rides and pasted points have no id: the backend is asked about their point. */
async function parsedByPoint(card: LocationObject, input: ActiveInput): Promise<LocationObject> {
  const { lat, lng } = card;
  if (lat === undefined || lng === undefined) return card;
  if (card.addressComponents) {
    const served = await fetchServiceability(lat, lng, typeOf[input]);
    return { ...card, ...servedFields(served) };
  }
  const { location } = await placeAt({ lat, lon: lng }, input);
  return { ...location, title: card.title ?? location.title };
}

/** Nothing for an id that the backend doesn't know, such as one of long ago. */
async function foundById(
  { placeId = '', title, subtitle, locationType }: LocationObject,
  input: ActiveInput,
  onPoint: ((point: LatLong) => void) | undefined,
) {
  try {
    const { location } = await getLocationObjectAndServiceability(
      { tag: 'ByPlaceId', contents: placeId },
      { heading: title, subHeading: subtitle, locationType, input, onPoint },
    );
    return location;
  } catch (error) {
    if (!wasRefused(error)) throw error;
    return undefined;
  }
}

/**
 * A listed place with all that the backend knows of it now. `onPoint` hears where it
 * lies as soon as that is known.
 */
export async function getParsedLocation(
  card: LocationObject,
  slot: SearchSlot,
  onPoint?: (point: LatLong) => void,
): Promise<LocationObject> {
  const input = slot === 'source' ? 'source' : 'destination';
  const ownPoint = latLongOf(card);
  if (ownPoint) onPoint?.(ownPoint);
  const location = card.placeId ? await foundById(card, input, ownPoint ? undefined : onPoint) : undefined;
  if (!location) {
    if (card.placeId && !ownPoint) throw new Error('The place is unknown');
    return parsedByPoint(card, input);
  }
  const areaCode = location.addressComponents?.areaCode || card.addressComponents?.areaCode;
  // The card's own point counts: the rider's position, or a pasted point, has the id of an address nearby.
  const { lat = location.lat, lng = location.lng } = card;
  const place = { ...location, lat, lng, addressComponents: { ...location.addressComponents, areaCode } };
  if (
    lat === undefined ||
    lng === undefined ||
    isSamePlace({ lat, lng }, { ...location, placeId: undefined })
  )
    return place;
  // The address may lie outside a zone with gates that the point itself is in.
  return { ...place, ...servedFields(await fetchServiceability(lat, lng, typeOf[input])) };
}
