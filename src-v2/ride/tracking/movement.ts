import type { LatLngV2 } from '@/app/session/places';

/** How far a car has got on a route: the last vertex that it has passed, and the exact place if known. */
export interface CarPosition {
  index: number;
  coordinate?: LatLngV2;
}

export interface Leg extends CarPosition {
  /** Milliseconds. */
  duration: number;
}

/** A car that has come farther than this many vertices is put there at once: nobody wants to see it race. */
const LONGEST_RIDE = 15;
const SHORT_RIDE = 2;
const FEW_VERTICES = 8;

/** The vertices at which a movement bends. */
function bendsBetween(from: number, to: number): number[] {
  const advance = to - from;
  if (advance <= SHORT_RIDE || advance > LONGEST_RIDE) return [];
  const skip = advance <= FEW_VERTICES ? 2 : 3;
  const bends: number[] = [];
  for (let index = from + skip; index < to; index += skip) bends.push(index);
  return bends;
}

/** The legs of a movement along the road, which take equal parts of the time. */
export function planMovement(from: CarPosition, to: CarPosition, duration: number): Leg[] {
  const stops: CarPosition[] = [...bendsBetween(from.index, to.index).map(index => ({ index })), to];
  return stops.map(stop => ({ ...stop, duration: duration / stops.length }));
}
