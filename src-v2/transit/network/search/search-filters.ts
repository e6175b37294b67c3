/*
 * Names the filters a rider can choose and answers simple questions about a chosen set. Sets are
 * replaced rather than changed.
 */
import { modeOfVehicle } from '../../modes/modes';

/** In the order in which they are offered. */
export const FILTER_ORDER = [
  'Destination',
  'Bus No.',
  'Bus Stops',
  'Metro Stations',
  'Suburban Stations',
] as const;
/**
 * Derived from the list above, so a name added there becomes a valid filter here too.
 */
export type SearchFilter = (typeof FILTER_ORDER)[number];

/** The empty set lets everything through. */
export type SearchFilters = ReadonlySet<SearchFilter>;

/**
 * Gives undefined for a vehicle type without a known mode.
 */
export const stationFilterOf = (vehicleType: string): SearchFilter | undefined =>
  modeOfVehicle(vehicleType)?.stopFilter;

export const hasPlaceFilter = (filters: SearchFilters) => filters.has('Destination');
export const hasTransitFilter = (filters: SearchFilters) => [...filters].some(name => name !== 'Destination');

export const NO_FILTERS: SearchFilters = new Set();
export const BUS_THINGS: SearchFilters = new Set(['Bus No.', 'Bus Stops']);

export function toggled(filters: SearchFilters, filter: SearchFilter): SearchFilters {
  const next = new Set(filters);
  // `delete` returns false when the filter wasn't set, and just then it is added.
  if (!next.delete(filter)) next.add(filter);
  return next;
}

/** "Bus No." as "bus-no-" */
export const filterSlug = (filter: SearchFilter) => filter.toLowerCase().replace(/[. ]/g, '-');
