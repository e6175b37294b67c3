import type { LatLong } from '@/app/session/places';
import { toRadians } from '../geometry/spherical-geometry';

interface CityPlace extends LatLong {
  /** The key of the city that lies there. */
  city?: string;
}

/** A busy street in the middle of the drawing, which follows Bangalore's main roads. */
export const DRAWN_MIDDLE: CityPlace = { lat: 12.9754, lon: 77.6066 };

let middle = DRAWN_MIDDLE;
const listeners = new Set<() => void>();

/**
 * Where the drawn city lies. The demo lays it, with all that it has in it, over
 * the city that the rider is in.
 */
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

/**
 * A point of the drawing, moved along with its middle. Degrees of longitude shrink
 * towards the poles; distances stay.
 */
export function movedAlong({ lat, lon }: LatLong, from: LatLong, to: LatLong): LatLong {
  const stretch = Math.cos(toRadians(from.lat)) / Math.cos(toRadians(to.lat));
  return { lat: rounded(to.lat + lat - from.lat), lon: rounded(to.lon + (lon - from.lon) * stretch) };
}

/** Where a point of the drawing lies. */
export const laid = ({ lat, lon }: LatLong): LatLong =>
  middle === DRAWN_MIDDLE ? { lat, lon } : movedAlong({ lat, lon }, DRAWN_MIDDLE, middle);
