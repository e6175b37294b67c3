import type { TransportStation } from '@/api/entities/transit/public-transport-data';

/** A stop or platform at which vehicles are boarded, as against a station that groups platforms. */
export const isBoardingStop = (station: Pick<TransportStation, 'locationType'>) =>
  station.locationType !== '1';

/** The stations that group platforms, and the stops that belong to none of them. */
export function groupStationsByPlace(stations: readonly TransportStation[]) {
  const places = stations.filter(station => !isBoardingStop(station));
  const placeCodes = new Set<string | undefined>(places.map(place => place.code));
  const leftoverPlatforms = stations.filter(
    stop => isBoardingStop(stop) && !placeCodes.has(stop.parentStopCode),
  );
  return { places, leftoverPlatforms };
}

const withoutPlatforms = new WeakMap<readonly TransportStation[], TransportStation[]>();

/**
 * Each platform replaced by its station. The same list gives the same answer, so its spatial index is kept.
 */
export function stationsInPlaceOfPlatforms(stations: readonly TransportStation[]): TransportStation[] {
  const known = withoutPlatforms.get(stations);
  if (known) return known;
  const { places, leftoverPlatforms } = groupStationsByPlace(stations);
  const made = [...places, ...leftoverPlatforms];
  withoutPlatforms.set(stations, made);
  return made;
}
