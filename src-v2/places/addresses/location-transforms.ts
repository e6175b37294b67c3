import type { LocationAPIEntity } from '@/api/entities/places';
import type { LocationAddress, LocationObject } from '@/app/session/places';

type Address = Omit<LocationAPIEntity, 'id' | 'lat' | 'lon'> | LocationAddress;

const joined = (...parts: (string | undefined)[]) => {
  const known = parts.map(part => part?.trim()).filter(Boolean);
  return [...new Set(known)].join(', ');
};

/** A short name of a place, as ride rows show it. */
export const getPlaceArea = ({ title, building, street, area, city }: Address): string =>
  [title, building, street, area, city].find(part => part?.trim())?.trim() ?? '';

/** The longer line under that name. */
export function getPlaceAddress(address: Address): string {
  const { door, building, street, area, city, state } = address;
  const name = getPlaceArea(address);
  return joined(door, building, street, area, city, state)
    .split(', ')
    .filter(part => part !== name)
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
  return {
    lat,
    lng: lon,
    placeId: entity.placeId,
    title: getPlaceArea(entity),
    subtitle: getPlaceAddress(entity),
    formattedAddress: joined(getPlaceArea(entity), getPlaceAddress(entity)),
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
