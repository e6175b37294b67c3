import { isSamePlace, type LocationObject } from '@/app/session/places';
import type { SearchSlot } from '../inputs/use-search-inputs';

/** A ride has to lead somewhere; with a stop on the way it may lead back. */
export const leadsNowhere = (source: LocationObject | null, stops: readonly (LocationObject | null)[]) =>
  stops.length === 1 && isSamePlace(source, stops[0]);

/**
 * The input that keeps a search from going on: the one just filled when its place isn't served, then a missing or
 * unserved pickup, then the first empty stop, then the first unserved one. A ride to where it starts needs another end.
 * Nothing when all is set.
 */
export function slotToFill(
  filled: SearchSlot,
  source: LocationObject | null,
  stops: readonly (LocationObject | null)[],
): SearchSlot | undefined {
  const isOpen = (place: LocationObject | null | undefined) => !place?.serviceable;
  if (filled !== 'source' && filled < stops.length && isOpen(stops[filled])) return filled;
  if (isOpen(source)) return 'source';
  const empty = stops.indexOf(null);
  if (empty >= 0) return empty;
  if (leadsNowhere(source, stops)) return filled;
  const unserved = stops.findIndex(isOpen);
  return unserved >= 0 ? unserved : undefined;
}
