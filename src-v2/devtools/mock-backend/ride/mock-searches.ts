import { newMockId, scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';
import { type MockTrip, mockTrip } from './mock-trip';

export interface MockSearch {
  searchId: string;
  /** What the ids of its estimates and quotes begin with. */
  estimateId: string;
  trip: MockTrip;
}

const KEPT_SEARCHES = 10;

const searches = storedRecord<{ list: MockSearch[] }>('searches', { list: [] });

/** The search of the current ride. A ride that a story or the panel began has no other. */
function currentSearch(): MockSearch {
  const { searchId, estimateId } = scenarioEngine.getState();
  return {
    searchId: searchId ?? 'mock-search',
    estimateId: estimateId ?? 'mock-estimate',
    trip: mockTrip.get(),
  };
}

const findSearch = (fits: (search: MockSearch) => boolean) =>
  searches.get().list.find(fits) ?? currentSearch();

/** The rider's searches, each with its own places. An id that is unknown stands for the current one. */
export const mockSearches = {
  /** An id that is given serves for its estimates too. */
  add(wished: MockTrip, id?: string): MockSearch {
    const trip = { ...wished, owedFee: undefined, cancellationCharges: mockTrip.get().owedFee };
    const search = { searchId: id ?? newMockId('search'), estimateId: id ?? newMockId('estimate'), trip };
    const others = searches.get().list.filter(({ searchId }) => searchId !== id);
    searches.set({ list: [search, ...others].slice(0, KEPT_SEARCHES) });
    return search;
  },
  /** The rider's newest search. What a short walk would save on one is priced apart, and is no new search. */
  latest: () => searches.get().list.find(({ trip }) => !trip.walkedEnds),
  find: (id: unknown) => findSearch(({ searchId }) => searchId === id),
  /** The search that an estimate or a quote came from. */
  ofEstimate: (id: string | undefined) => findSearch(({ estimateId }) => !!id?.startsWith(`${estimateId}-`)),
};
