import type { LatLong, PickupGate, SpecialLocation } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

interface GateArea {
  specialLocationId: string;
  gateId: string;
}

/** The gate that an option's area names: "Pickup_", the zone's id, "_Gate_", the gate's id. */
export function parseGateArea(area?: string): GateArea | undefined {
  const [, specialLocationId, gateId] = area?.match(/^Pickup_(.+)_Gate_(.+)$/) ?? [];
  return specialLocationId && gateId ? { specialLocationId, gateId } : undefined;
}

/** The gate of this zone that an area names. */
export function resolveGate(area: string | undefined, zone?: SpecialLocation): PickupGate | undefined {
  const named = parseGateArea(area);
  return named?.specialLocationId === zone?.id
    ? zone?.gatesInfo.find(({ id }) => id === named?.gateId)
    : undefined;
}

const WALKING_KM_PER_HOUR = 5;

export function getWalkTimeMinutes(rider?: { lat?: number; lng?: number } | null, gate?: LatLong) {
  if (rider?.lat === undefined || rider.lng === undefined || !gate) return undefined;
  const kilometres = distanceMetres({ lat: rider.lat, lon: rider.lng }, gate) / 1000;
  return Math.max(1, Math.ceil((kilometres / WALKING_KM_PER_HOUR) * 60));
}
