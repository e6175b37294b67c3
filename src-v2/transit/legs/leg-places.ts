import type { LocationAPIEntity } from '@/api/entities/places/places';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LocationObject } from '@/app/session/places';
import {
  convertMultimodalLocationToAPIEntity,
  dummyLocationApiEntity,
  getPlaceArea,
} from '@/places/addresses/location-transforms';
import { getAddressFromComponents } from '@/places/addresses/parse-address';
import { type AnyLeg, legEnds, legLines } from './leg-ends';

const endOf = (leg: AnyLeg, isOrigin: boolean) => legEnds(leg)[isOrigin ? 'origin' : 'destination'];

/** How a stop is called. */
export const getLocationForFrfs = ({ name, address, code }: FRFSStationAPI) => name || address || code;

/** Where a leg of a journey begins or ends, in a word. */
export function getTransitLocation(leg: AnyLeg, isOrigin: boolean): string {
  const { stop, place } = endOf(leg, isOrigin) ?? {};
  if (place) return getPlaceArea(place.address);
  return stop ? getLocationForFrfs(stop) : '';
}

export function getJourneyLegDestination(leg: AnyLeg): string {
  const { stop, place } = legEnds(leg).destination ?? {};
  if (place) return place.address.title || place.address.area || place.address.building || '';
  return (legLines(leg) ? (stop?.name ?? stop?.address) : stop?.name || stop?.address) ?? '';
}

/**
 * The stop at which a metro or bus leg begins, as a place to search from. @public
 * No search begins at a leg yet.
 */
export function getJourneyLegSourceInfo(leg: AnyLeg): LocationObject {
  const stop = leg?.legExtraInfo.tag === 'Subway' ? undefined : legEnds(leg).origin?.stop;
  return {
    title: stop?.name,
    subtitle: stop?.address || undefined,
    lat: stop?.lat || undefined,
    lng: stop?.lon || undefined,
    tag: 'RECENTS',
    addressComponents: getAddressFromComponents(stop?.address || ','),
    serviceable: true,
  };
}

export function getlocationAPIEntitySourceOrDestination(
  leg: AnyLeg,
  isOrigin: boolean,
): LocationAPIEntity | undefined {
  const { stop, place } = endOf(leg, isOrigin) ?? {};
  if (place) return convertMultimodalLocationToAPIEntity(place);
  return stop && { ...dummyLocationApiEntity, area: stop.name };
}

/** Where a whole journey ends. @public No screen needs it. */
export function getDestinationLatLon(legs: readonly AnyLeg[]) {
  const point = legEnds(legs.at(-1)).destination?.point;
  return { destinationLat: point?.lat ?? 0, destinationLon: point?.lon ?? 0 };
}
