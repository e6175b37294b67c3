/*
 * Tests the journeys beside the rides and their filter against the app's real store, with a
 * signed-in rider for each test. Journeys are put in through storeJourneySearch, and the backend's
 * later word that all are loaded is imitated by dispatching the results action by hand. The first
 * two tests check what the rider sees; the last calls the filter hook directly and checks the
 * chosen journey.
 */
import { act } from '@testing-library/react-native';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { dispatch, store } from '@/app/store/store';
import { savedPreferences } from '@/devtools/mock-backend/transit/journeys/find-journeys';
import { searchResultsApplied } from '@/ride/search/record/ride-search-actions';
import { selectSelectedJourney } from '@/ride/search/record/search-selectors';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { storeJourneySearch } from '../../journey/journey-search';
import { refreshTransportData } from '../../network/load-transport-data';
import { JourneysAmongEstimates } from './JourneysAmongEstimates';
import { useJourneyFilter } from './use-journey-filter';

const LOOKING = /^Finding the best public transport/;
const NONE = /^Public transport is not available/;

/**
 * Holds just the fields that these tests need, hence the cast. The duration matters: the section
 * leaves out journeys without one.
 */
const journey = (journeyId: string, mode: JourneyData['modes'][number], duration: number) =>
  ({ journeyId, modes: [mode], duration, journeyLegs: [], totalMinFare: 10 }) as unknown as JourneyData;

/**
 * The search expires 600,000 ms, or ten minutes, from now, so it stays valid throughout a test.
 */
const found = (journeys: JourneyData[]) =>
  storeJourneySearch({
    searchId: 'one',
    searchExpiry: new Date(Date.now() + 600_000).toISOString(),
    journeys,
    showMultimodalWarning: false,
  } as unknown as Parameters<typeof storeJourneySearch>[0]);

beforeEach(() => signedInRider());

test('journeys are looked for until the backend has no more to say', async () => {
  found([]);
  // With isSearching off, the loading message can come only from journeys that are still awaited.
  renderInApp(<JourneysAmongEstimates isSearching={false} />);
  expect([await rider.sees(LOOKING, 500), await rider.sees(NONE)]).toEqual([true, false]);
  const searchResults = { allJourneysLoaded: true, estimates: [], quotes: [], stops: [] };
  const payload = { searchId: 'one', pricingItems: [], searchResults };
  // Reports all journeys as loaded without adding any, which ends the waiting with an empty list.
  act(() => void dispatch({ type: searchResultsApplied.type, payload }));
  // Whether more are to come is asked by the second, so time has to pass before the message can
  // change.
  await pass(2000);
  expect([await rider.sees(LOOKING), await rider.sees(NONE)]).toEqual([false, true]);
});

test('journeys among the fares of a ride say that the rider has switched buses off, and are searched for anew with all', async () => {
  await settled(refreshTransportData());
  // Leaves buses out of the saved modes, which the notice is then expected to name.
  savedPreferences.update({ allowedTransitModes: ['Metro', 'Subway'] });
  found([journey('metro', 'Metro', 1000)]);
  const searchResults = { allJourneysLoaded: true, estimates: [], quotes: [], stops: [] };
  const payload = { searchId: 'one', pricingItems: [], searchResults };
  // Sent before rendering, since the notice beside found journeys is held back while more are
  // awaited.
  act(() => void dispatch({ type: searchResultsApplied.type, payload }));
  renderInApp(<JourneysAmongEstimates isSearching={false} />);
  expect(await rider.sees(/^Without buses\.$/, 5000)).toBe(true);
  await rider.press('show-all-modes');
  // Pressing the button has two effects: the session is told to search again, and buses are back
  // among the saved modes.
  await eventually(() => expect(store.getState().session.retrySearch).toBe(true));
  expect(savedPreferences.get().allowedTransitModes).toContain('Bus');
});

test('sorting chooses the first of the journeys that the rider wants to see', async () => {
  found([journey('slow bus', 'Bus', 3000), journey('bus', 'Bus', 2000), journey('metro', 'Metro', 1000)]);
  const { result } = renderHookInApp(() => useJourneyFilter());
  const chosen = () => selectSelectedJourney(store.getState())?.journeyId;
  // Excluding and sorting need separate acts: onSort closes over the excluded modes of its own
  // render, so the hook has to render again in between.
  act(() => result.current.filter.onExclude(['Metro']));
  act(() => result.current.filter.onSort('Quickest'));
  // The metro, at 1000, is quickest overall but excluded, so the bus at 2000 is chosen ahead of
  // the slow one at 3000.
  expect([chosen(), result.current.shown.map(({ journeyId }) => journeyId)]).toEqual([
    'bus',
    ['bus', 'slow bus'],
  ]);
  // With every mode excluded there is no first journey to choose, so sorting has to keep the
  // earlier choice.
  act(() => result.current.filter.onExclude(['Metro', 'Bus']));
  act(() => result.current.filter.onSort('Most Relevant'));
  expect(chosen()).toBe('bus');
});
