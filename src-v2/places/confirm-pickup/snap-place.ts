import type { LocationObject, PickupGate } from '@/app/session/places';
import { transformGatesInfoFullToLocation } from '@/maps/zones/gate-place';
import { isLocValidCustomLocation, markNearestGates } from '@/maps/zones/zone-geometry';

export const pickupGatesOf = ({ specialLocation }: LocationObject) =>
  specialLocation?.gatesInfo.filter(({ gateType }) => gateType !== 'Drop') ?? [];

/** A pickup's zone without the gates at which riders are only set down, unless it has no others. */
export function withPickupGates(place: LocationObject): LocationObject {
  const { specialLocation } = place;
  const gatesInfo = pickupGatesOf(place);
  return specialLocation && gatesInfo.length > 0
    ? { ...place, specialLocation: { ...specialLocation, gatesInfo } }
    : place;
}

/**
 * The place for a gate that is chosen in a zone. Street and area are the gate's own, the rest of the address
 * is the zone's.
 */
export const placeAtGate = (gate: PickupGate, place: LocationObject, isPickup: boolean): LocationObject => {
  const { city, state, country, areaCode } = place.addressComponents ?? {};
  const addressComponents = { street: gate.address, area: gate.name, city, state, country, areaCode };
  return transformGatesInfoFullToLocation(gate, {
    resolved: { addressComponents },
    edited: place,
    isPickup,
  });
};

/**
 * Where drivers can really meet the rider in a zone: at the nearest gate, in an
 * open one also away from all gates.
 */
export function snapPlace(found: LocationObject, isPickup: boolean): LocationObject {
  const place = isPickup ? withPickupGates(found) : found;
  const { lat, lng, specialLocation: zone } = place;
  if (!zone || lat === undefined || lng === undefined) return place;
  if (zone.locationType === 'Open' && isLocValidCustomLocation(zone, lat, lng)) {
    // The id is that of an address nearby.
    return { ...place, placeId: undefined };
  }
  const gate = markNearestGates(zone, { lat, lon: lng });
  return gate ? placeAtGate(gate, place, isPickup) : place;
}
