/*
 * Checks the rules of a search that work on plain data, without a store: which alternate is
 * offered first, how journeys are ordered and which options a wider search adds. Small builders
 * make records with just the fields that the rules read.
 */
import type { GetQuotesRes } from '@/api/entities/rides/ride-search';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import type { PricingItem } from '../pricing/pricing-item';
import { suggestionFromAlternates, takeAlternates } from './alternate-suggestions';
import { extractBoostPreSelectedVariants } from './boost-preselection';
import { sortJourneys } from './journey-order';
import { blankSearch, type JourneyFilterOptions, type Suggestion } from './search-record';

const walk = (searchId: string, more: Partial<Suggestion> = {}): Suggestion => ({
  searchId,
  kind: 'PICKUP',
  estimates: [],
  ...more,
});

test('one alternate is offered first, the others beside it', () => {
  // The default wins though it isn't first. Of the other two, only "a" is left beside it, since
  // "c" has no kind.
  const alternates = [walk('a'), walk('b', { isDefault: true }), walk('c', { kind: undefined })];
  expect(suggestionFromAlternates({ alternates })).toMatchObject({
    searchId: 'b',
    isDefault: true,
    alternatives: [{ kind: 'PICKUP' }],
  });
  // Without a default, the first alternate counts only once all are loaded.
  expect(suggestionFromAlternates({ alternates: [walk('a')] })).toBeNull();
  expect(suggestionFromAlternates({ alternates: [walk('a')], allLoaded: true })?.searchId).toBe('a');
});

test('what the backend itself suggests stays when alternates arrive', () => {
  // This suggestion lacks isDefault, which marks it as sent by the backend itself.
  const search = { ...blankSearch(), suggestedEstimates: walk('sent') };
  takeAlternates(search, { alternates: [walk('a')], allLoaded: true });
  expect(search.suggestedEstimates.searchId).toBe('sent');
});

const journey = (journeyId: string, more: object) =>
  ({ journeyId, journeyLegs: [], relevanceScore: 0, ...more }) as unknown as JourneyData;
const leg = (journeyMode: string, value: number) => ({ journeyMode, distance: { value, unit: 'Meter' } });

// Journeys that lack the measure keep their order at the end: only "b" has a fare, hence "bac". By
// legs they have 2, 3 and 1, hence "cab"; by metres walked 900, 5 and 500, hence "bca".
test.each<[JourneyFilterOptions, string]>([
  ['Quickest', 'cab'],
  ['Cheapest', 'bac'],
  ['Fewest Transfers', 'cab'],
  ['Least Walking', 'bca'],
])('journeys sorted by "%s"', (filter, order) => {
  const journeys = [
    journey('a', { duration: undefined, journeyLegs: [leg('Walk', 900), leg('Bus', 1)] }),
    journey('b', {
      duration: undefined,
      totalMinFare: 10,
      journeyLegs: [leg('Bus', 1), leg('Bus', 2), leg('Walk', 5)],
    }),
    journey('c', { duration: 60, journeyLegs: [leg('Walk', 500)] }),
  ];
  const found = sortJourneys(journeys, filter)
    .map(({ journeyId }) => journeyId)
    .join('');
  expect(found).toBe(order);
});

test('a wider search adds the tiers that the backend has set for the chosen one', () => {
  const item = (id: string, serviceTierType: string, agencyName?: string) =>
    ({ id, serviceTierType, agencyName }) as PricingItem;
  const items = [item('1', 'SEDAN'), item('2', 'SUV'), item('3', 'BIKE'), item('4', 'SUV', 'Meru')];
  const results = {
    estimates: [
      { id: '1', serviceTierType: 'SEDAN', boostSearchPreSelectionServiceTierConfig: ['SUV'] },
      { id: '3', serviceTierType: 'BIKE' },
    ],
  } as GetQuotesRes;
  // The chosen SEDAN has no agency, so SUVs of any agency match, "4" included.
  expect(extractBoostPreSelectedVariants(results, items, items.slice(0, 1))).toEqual(['2', '4']);
  // The BIKE estimate names no tiers to add, which gives null and not an empty list.
  expect(extractBoostPreSelectedVariants(results, items, items.slice(2, 3))).toBeNull();
  expect(extractBoostPreSelectedVariants(results, items, [])).toBeNull();
});
