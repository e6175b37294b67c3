import type { LatLngV2 } from '@/app/session/places';
import { computeLength } from '@/maps/geometry/path-proximity';
import type { TrackedRoute } from './tracked-route';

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

/** The legs of a movement along the road. Each takes its share of the time, so that the car keeps its speed. */
export function planMovement(
  { points }: TrackedRoute,
  from: CarPosition,
  to: CarPosition,
  duration: number,
): Leg[] {
  const stops: CarPosition[] = [...bendsBetween(from.index, to.index).map(index => ({ index })), to];
  const placeOf = ({ index, coordinate }: CarPosition) => coordinate ?? points[index];
  const lengths = stops.map((stop, i) => {
    const ends = [placeOf(stops[i - 1] ?? from), placeOf(stop)];
    return computeLength(ends.filter(end => end !== undefined));
  });
  const total = lengths.reduce((sum, length) => sum + length, 0);
  return stops.map((stop, i) => ({
    ...stop,
    duration: total > 0 ? (duration * (lengths[i] ?? 0)) / total : duration / stops.length,
  }));
}
