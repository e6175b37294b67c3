/*
 * Sorts journeys by a number that the chosen filter's measure takes from each, smallest first,
 * into a new list.
 */
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { convertDistance } from '@/i18n/formats/distance';
import type { JourneyFilterOptions } from './search-record';

/**
 * Legs that aren't walked or lack a distance add nothing, so a journey without walks measures 0
 * and leads.
 */
const walkedMetres = ({ journeyLegs }: JourneyData) =>
  journeyLegs
    .flatMap(({ journeyMode, distance }) => (journeyMode === 'Walk' && distance) || [])
    .reduce((sum, { value, unit }) => sum + convertDistance(value, unit, 'Meter'), 0);

const measures: Record<JourneyFilterOptions, (journey: JourneyData) => number | undefined> = {
  Quickest: ({ duration }) => duration,
  Cheapest: ({ totalMinFare }) => totalMinFare,
  'Fewest Transfers': ({ journeyLegs }) => journeyLegs.length,
  'Least Walking': walkedMetres,
  'Most Relevant': ({ relevanceScore }) => relevanceScore,
};

/** The journeys with the best by that measure first; those that lack it come last. */
export function sortJourneys(journeys: readonly JourneyData[], by: JourneyFilterOptions): JourneyData[] {
  const measure = measures[by];
  // Infinity wouldn't do here: Infinity minus Infinity is NaN, whereas two equal MAX_VALUEs give 0
  // and keep their order.
  const rank = (journey: JourneyData) => measure?.(journey) ?? Number.MAX_VALUE;
  return [...journeys].sort((a, b) => rank(a) - rank(b));
}
