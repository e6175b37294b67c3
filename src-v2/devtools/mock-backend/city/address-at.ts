import type { LatLong } from '@/app/session/places';
import { loadCity } from '@/maps/city/city-data';
import { cityPlace } from '@/maps/city/city-place';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { addressOf, type MockPlace, nearestPlace } from './mock-places';
import { cityAt, isDrawn, type ServedCity } from './served-cities';

/** A pin this near to a place gets the place's own address. */
const AT_PLACE_METRES = 60;

export interface MockAddress {
  formattedAddress: string;
  /** From the nearest to the widest part, with the types that say which part it is. */
  parts: [name: string, ...types: string[]][];
  placeId?: string;
}

const cityParts = ({ name, state, country }: ServedCity): MockAddress['parts'] => [
  [name, 'locality', 'political'],
  [state, 'administrative_area_level_1', 'political'],
  [country, 'country', 'political'],
];

const streetsAbroad: Partial<Record<string, string>> = { amsterdam: 'Kerkstraat', helsinki: 'Kauppakatu' };
const ordinals = ['th', 'st', 'nd', 'rd'];

/** A made-up street. Its number comes from the point's geohash, so a block always has the same street. */
function streetAt({ lat, lon }: LatLong): string {
  const cell = encodeGeoHash(lat, lon, 7);
  const number = 1 + (((cell.charCodeAt(5) ?? 0) * 7 + (cell.charCodeAt(6) ?? 0)) % 19);
  const street = streetsAbroad[cityPlace.get().city ?? ''];
  return street ? `${street} ${number}` : `${number}${ordinals[number] ?? 'th'} Cross Road`;
}

export function addressOfPlace(place: MockPlace): MockAddress {
  const city = cityAt(place);
  const parts: MockAddress['parts'] = [[place.name, ...place.types]];
  if (place.area) parts.push([place.area, 'sublocality', 'sublocality_level_1', 'political']);
  if (city) parts.push(...cityParts(city));
  if (place.areaCode) parts.push([place.areaCode, 'postal_code']);
  const formattedAddress = [addressOf(place), city?.country].filter(Boolean).join(', ');
  return { formattedAddress, parts, placeId: place.placeId };
}

/** The address that a pin gets: a street, and the part of town it is in. */
export async function addressAt(point: LatLong): Promise<MockAddress | undefined> {
  const city = cityAt(point);
  if (!city) return undefined;
  const place = nearestPlace(point);
  if (distanceMetres(place, point) < AT_PLACE_METRES) return addressOfPlace(place);

  const { quarters } = await loadCity();
  const quarter = quarters.reduce((nearest, other) =>
    distanceMetres(other.centre, point) < distanceMetres(nearest.centre, point) ? other : nearest,
  );
  const area = isDrawn(city) ? quarter.name : `${city.name} Centre`;
  const street = streetAt(point);
  const parts: MockAddress['parts'] = [
    [street, 'route'],
    [area, 'sublocality', 'sublocality_level_1', 'political'],
    ...cityParts(city),
  ];
  if (isDrawn(city) && place.areaCode) parts.push([place.areaCode, 'postal_code']);
  return { formattedAddress: `${street}, ${area}, ${city.name}, ${city.state}, ${city.country}`, parts };
}
