import type { LocationObject, PickupGate } from '@/app/session/places';

/** What a gate's place takes over from its surroundings. */
export interface GateSurroundings {
  /** The address at the gate, as far as it could be found. */
  resolved?: LocationObject | null;
  /** The place that the gate replaces. */
  edited: LocationObject;
  isPickup: boolean;
}

/** A gate as a place to be picked up from, or to go to. */
export const transformGatesInfoFullToLocation = (
  gate: PickupGate,
  { resolved, edited, isPickup }: GateSurroundings,
): LocationObject => ({
  title: gate.name || undefined,
  subtitle: gate.address ?? '',
  lat: gate.point.lat || undefined,
  lng: gate.point.lon || undefined,
  specialLocation: edited.specialLocation,
  locationType: edited.locationType,
  distanceFromCurrentLocation: edited.distanceFromCurrentLocation,
  tag: 'AUTOCOMPLETE',
  addressComponents: resolved?.addressComponents ?? { street: gate.address, area: gate.name },
  serviceable: true,
  serviceabilityCity: edited.serviceabilityCity,
  formattedAddress: gate.address || resolved?.formattedAddress,
  hotSpotInfo: edited.hotSpotInfo ?? [],
  gateInfo: isPickup ? gate : undefined,
});
