import { isSamePlace, type LocationObject, latLongOf } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { SearchSlot } from '../inputs/use-search-inputs';

/** The buildings of a campus, or the ends of a long road, can share one address. */
const WORTH_A_RIDE_METRES = 300;

/** Whether a ride would end where it starts. With a stop on the way, or by the hour, that is fine. */
export function leadsNowhere(
  source: LocationObject | null,
  stops: readonly (LocationObject | null)[],
  isRental = false,
) {
  const [stop] = stops;
  if (isRental || stops.length !== 1 || !isSamePlace(source, stop)) return false;
  const [from, to] = [latLongOf(source), latLongOf(stop)];
  return !from || !to || distanceMetres(from, to) < WORTH_A_RIDE_METRES;
}

/**
 * The input that keeps a search from going on: the one just filled when its place isn't served, then a
 * missing or unserved pickup, then the first empty stop, then the first unserved one. A ride to where it
 * starts needs another end, and a rental needs none. Nothing when all is set.
 */
export function slotToFill(
  filled: SearchSlot,
  source: LocationObject | null,
  stops: readonly (LocationObject | null)[],
  isRental = false,
): SearchSlot | undefined {
  const isOpen = (place: LocationObject | null | undefined) => !place?.serviceable;
  if (filled !== 'source' && filled < stops.length && isOpen(stops[filled])) return filled;
  if (isOpen(source)) return 'source';
  const empty = isRental ? -1 : stops.indexOf(null);
  if (empty >= 0) return empty;
  if (leadsNowhere(source, stops, isRental)) return filled;
  const unserved = stops.findIndex(stop => stop && isOpen(stop));
  return unserved >= 0 ? unserved : undefined;
}

/** The stop that is to be filled next, whatever the pickup; the last one when all are set. */
export function stopToFill(stops: readonly (LocationObject | null)[]): number {
  const next = slotToFill('source', { serviceable: true }, stops);
  return typeof next === 'number' ? next : stops.length - 1;
}
