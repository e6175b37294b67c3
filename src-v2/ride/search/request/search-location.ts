import type { LatLong, LocationAddress, LocationObject } from '@/app/session/places';

/** A place as a ride search sends it. */
export interface SearchLocation {
  address: LocationAddress;
  gps: LatLong;
}

/** Puts a place's name before its door, where drivers look for it, unless the address names it already. */
function doorWithTitle(title: string, { door, area }: LocationAddress): string | undefined {
  const isInArea = area?.split(', ').some(part => part.trim() === title);
  if (!title || isInArea || door === title || door?.startsWith(`${title}, `)) return door;
  return door?.trim() ? `${title}, ${door}` : title;
}

/** Nothing for a place without an address or a position. */
export function mkSearchLocation(place: LocationObject): SearchLocation | undefined {
  const { addressComponents, lat, lng, title } = place;
  if (!addressComponents || lat === undefined || lng === undefined) return undefined;
  const door = doorWithTitle(title?.trim() ?? '', addressComponents);
  return { address: { ...addressComponents, title, door }, gps: { lat, lon: lng } };
}
