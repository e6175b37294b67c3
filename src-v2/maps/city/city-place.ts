import type { LatLong } from '@/app/session/places';
import { toRadians } from '../geometry/spherical-geometry';

interface CityPlace extends LatLong {
  /** The key of the city that lies there. */
  city?: string;
}

/** A busy street in the middle of the drawing, which follows Bangalore's main roads. */
const DRAWN_MIDDLE: CityPlace = { lat: 12.9754, lon: 77.6066 };

let middle = DRAWN_MIDDLE;
const listeners = new Set<() => void>();

/** Where the drawn city lies. The demo lays it, with all that it has in it, over the city that the rider is in. */
export const cityPlace = {
  get: () => middle,
  /** Without a place, it lies where it was drawn. */
  layOver(place = DRAWN_MIDDLE) {
    if (place.lat === middle.lat && place.lon === middle.lon) return;
    middle = place;
    for (const listener of listeners) listener();
  },
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

const DECIMALS = 1e6;
const rounded = (degrees: number) => Math.round(degrees * DECIMALS) / DECIMALS;

/** Where a point of the drawing lies. Degrees of longitude shrink towards the poles; distances stay. */
export function laid({ lat, lon }: LatLong): LatLong {
  if (middle === DRAWN_MIDDLE) return { lat, lon };
  const stretch = Math.cos(toRadians(DRAWN_MIDDLE.lat)) / Math.cos(toRadians(middle.lat));
  return {
    lat: rounded(middle.lat + lat - DRAWN_MIDDLE.lat),
    lon: rounded(middle.lon + (lon - DRAWN_MIDDLE.lon) * stretch),
  };
}
