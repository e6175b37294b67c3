import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

type Stop = Pick<TransportStation, 'name' | 'lat' | 'lon'>;

const nameOf = (stop: Stop) => stop.name.trim().toLowerCase();

/** The first stops that differ in name and stand apart. Both sides of a road have a stop of one name. */
export function pickDistinctStops<S extends Stop>(
  stops: readonly S[],
  maxCount: number,
  minSpacingMetres: number,
): S[] {
  const chosen: S[] = [];
  for (const stop of stops) {
    if (chosen.length >= maxCount) break;
    const isTaken = chosen.some(
      other => nameOf(other) === nameOf(stop) || distanceMetres(other, stop) < minSpacingMetres,
    );
    if (!isTaken) chosen.push(stop);
  }
  return chosen;
}
