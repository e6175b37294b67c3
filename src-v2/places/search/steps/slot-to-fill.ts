import { isSamePlace, type LocationObject } from '@/app/session/places';
import type { SearchSlot } from '../inputs/use-search-inputs';

/** A ride has to lead somewhere; with a stop on the way, or by the hour, it may lead back. */
export const leadsNowhere = (
  source: LocationObject | null,
  stops: readonly (LocationObject | null)[],
  isRental = false,
) => !isRental && stops.length === 1 && isSamePlace(source, stops[0]);

/**
 * The input that keeps a search from going on: the one just filled when its place isn't served, then a missing or
 * unserved pickup, then the first empty stop, then the first unserved one. A ride to where it starts needs another end,
 * and a rental needs none. Nothing when all is set.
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
