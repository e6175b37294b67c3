import type { Location, LocationAPIEntity } from '@/api/entities/places/places';
import type { LanguageName } from '@/app/session/languages';
import type { LocationAddress, LocationObject, SpecialLocation } from '@/app/session/places';
import type { ExploreItem } from '@/config/remote-defaults/screens/home-sections';
import { getAddressFromComponents } from './parse-address';
import { partsOf } from './plus-codes';

type Address = Omit<LocationAPIEntity, 'id' | 'lat' | 'lon'> | LocationAddress;

/**
 * The known parts of an address in one line, each of them once. An area can be two: "Koramangala, 4th Block".
 */
export const joined = (...parts: (string | undefined)[]) =>
  [...new Set(parts.flatMap(part => partsOf(part ?? '')))].join(', ');

/** A short name of a place, as ride rows show it. */
export const getPlaceArea = ({ title, building, street, area, city }: Address): string =>
  [title, building, street, area, city].find(part => part?.trim())?.trim() ?? '';

/** The longer line under that name. */
export function getPlaceAddress(address: Address): string {
  const { door, building, street, area, city, state } = address;
  const name = partsOf(getPlaceArea(address));
  return partsOf(joined(door, building, street, area, city, state))
    .filter(part => !name.includes(part))
    .join(', ');
}

/** A place of a booking or a search answer as one that place search knows. */
export function transformLocationApiEntityToLocation<Entity extends LocationAPIEntity | null | undefined>(
  entity: Entity,
): LocationObject | (Entity extends LocationAPIEntity ? never : undefined);
export function transformLocationApiEntityToLocation(
  entity: LocationAPIEntity | null | undefined,
): LocationObject | undefined {
  if (!entity) return undefined;
  const { id, lat, lon, ...addressComponents } = entity;
  const [title, subtitle] = [getPlaceArea(entity), getPlaceAddress(entity)];
  return {
    lat,
    lng: lon,
    placeId: entity.placeId,
    title,
    subtitle,
    formattedAddress: joined(title, subtitle),
    addressComponents,
    serviceable: true,
  };
}

/** Whether a trip leaves its city, by the cities that the backend named for its places. */
export function checkForInterCityLegacy(
  source: LocationObject | null | undefined,
  stops: readonly (LocationObject | null | undefined)[],
): 'Intercity' | 'Unknown' | 'WithinCity' {
  const cities = [source, ...stops].map(place => place?.serviceabilityCity);
  const known = new Set(cities.filter(Boolean));
  if (known.size > 1) return 'Intercity';
  return cities.every(Boolean) ? 'WithinCity' : 'Unknown';
}

/**
 * The gates of an airport, a station or a mall as places that can be gone to.
 * @public No search lists gates by themselves yet.
 */
export const transformSpecialLocationToLocation = (
  specialLocation: SpecialLocation,
  city: string,
): LocationObject[] =>
  specialLocation.gatesInfo.map(({ id, name, address, point }) => ({
    lat: point.lat,
    lng: point.lon,
    placeId: id,
    title: name,
    subtitle: address,
    tag: 'AUTOCOMPLETE',
    serviceable: true,
    serviceabilityCity: city,
    specialLocation,
  }));

/** Where a taxi leg of a journey begins or ends, as a place of a booking. */
export function convertMultimodalLocationToAPIEntity({ id, lat, lon, address }: Location): LocationAPIEntity {
  const { placeResponse: _, ...parts } = address;
  return { ...parts, id, lat, lon };
}

/** A place that the home screen recommends. */
export function locationFromExploreSection(item: ExploreItem, language: LanguageName): LocationObject {
  const { lat, lon, address, localizedName, localizedDescription, localizedSubTitle } = item;
  return {
    lat,
    lng: lon,
    title: localizedName?.[language] ?? item.name,
    subtitle:
      localizedDescription?.[language] ?? localizedSubTitle?.[language] ?? item.description ?? item.subTitle,
    tag: 'AUTOCOMPLETE',
    addressComponents: getAddressFromComponents(address),
    serviceable: true,
  };
}

export const dummyLocationAddress = (title: string): LocationAddress => ({ title });

/** Stands where a place is required and none is known. */
export const dummyLocationApiEntity: LocationAPIEntity = { id: '', lat: 0, lon: 0 };
