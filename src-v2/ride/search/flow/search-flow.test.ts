/*
 * Tests a ride search from the request to the chosen fares, against the real store and with a
 * replaced network exchange. A test queues the answers to its searches in `searches`, starts them
 * with `search`, fetches fares with `results` and then looks at the store. The variables that
 * shape the fares are shared by the tests, and `beforeEach` resets them except for
 * `estimatesFound`. The last table checks `resultsWanted` alone, with a fixed clock.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { searchResults } from '@/api/samples/ride-search';
import { api } from '@/app/http/api';
import { replaceExchange } from '@/app/http/exchange';
import { setToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import '@/app/rider/user-slice';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch, persistor, store } from '@/app/store/store';
import { useRideSearch } from '../../choose-ride/use-ride-search';
import { blankSearch } from '../record/search-record';
import { selectPricingItems, selectSearch, selectSelectedPricingItems } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { rideSearchApi } from '../request/ride-search-api';
import type { RideSearchPayload, Trip } from '../request/ride-search-payload';
import { resultsWanted } from './results-wanted';
import { selectTrip } from './select-trip';
import { useSearchExpiry } from './use-search-expiry';

const place = (title: string, lat: number): LocationObject => ({
  title,
  lat,
  lng: 77,
  addressComponents: {},
});
const trip = {
  source: place('Home', 12),
  stops: [place('Work', 13)],
  isInterCity: false,
  isFareProductOneway: true,
};

/**
 * An index into the options, so 1 is the second of them. Used as a count of estimates, it leaves
 * just the first, and the second is missing.
 */
const SECOND_TIER = 1;
/**
 * Search requests take these in the order in which they arrive. An entry with its own `answer`
 * sends that instead of a normal one.
 */
let searches: { id: string; answer?: Response }[] = [];
let sent: RideSearchPayload[] = [];
/**
 * How many of the sample estimates the backend returns. It isn't reset between tests, so a test
 * that lowers it has to put it back.
 */
let estimatesFound = searchResults.estimates.length;
let tierFound: string | undefined;
/**
 * Spread last into the results, so a list given here replaces the usual one as a whole instead of
 * adding to it.
 */
let alsoFound: Partial<Record<'quotes' | 'estimates' | 'paymentMethods' | 'journey', object[]>> = {};
const json = (data: unknown, status = 200) => new Response(JSON.stringify(data), { status });

/** Waits until the store has told its listeners of the last changes. They may cause more: two frames. */
afterAll(async () => {
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
});
beforeEach(() => {
  persistor.purge();
  setStringItem('BASE_URL', 'https://backend.test');
  dispatch(setToken('rider'));
  searches = [];
  sent = [];
  tierFound = undefined;
  alsoFound = {};
  jest.spyOn(console, 'log').mockImplementation();
  replaceExchange(async request => {
    // Only a request for results has the search id in its path. Whatever else is sent counts as a
    // new search and uses up one queued answer.
    const searchId = request.url.match(/rideSearch\/(.+)\/results/)?.[1];
    if (searchId) {
      // Ids carry the search id in front, so the same estimate has another id in the next search.
      // A choice that lasts from one search to the next therefore can't be found by id, and the
      // tests compare tiers.
      const estimates = searchResults.estimates.slice(0, estimatesFound).map(estimate => ({
        ...estimate,
        id: `${searchId} ${estimate.id}`,
        serviceTierType: tierFound ?? estimate.serviceTierType,
      }));
      return json({ ...searchResults, estimates, quotes: [], ...alsoFound });
    }
    sent.push(await request.json());
    const next = searches.shift();
    // The expiry lies far in the future, so fares don't run out in the middle of a test.
    return next?.answer ?? json({ searchId: next?.id, searchExpiry: '2099-01-01T00:00:00Z' });
  });
});

const search = (wanted: Trip = trip) => dispatch(rideSearchApi.endpoints.search.initiate(wanted));
/**
 * Several tests ask for the same results more than once. `forceRefetch` makes each call reach the
 * exchange instead of the cache, and no subscription is left behind.
 */
const results = (searchId: string) =>
  dispatch(
    rideSearchApi.endpoints.searchResults.initiate(
      { searchId, toastMessage: '' },
      { subscribe: false, forceRefetch: true },
    ),
  );
const shown = () => selectSearchId(store.getState());
const chosenTiers = () => selectSelectedPricingItems(store.getState()).map(item => item.serviceTierType);
const session = () => store.getState().session;

test('fares are shown beside a way to pay, an offer and a journey that this release doesn’t know', async () => {
  searches = [{ id: 'one' }];
  await search();
  // A real sample method with only its instrument replaced, so the unknown type is the one thing
  // that differs from a valid answer.
  const [method] = searchResults.paymentMethods;
  alsoFound = {
    paymentMethods: [{ ...method, paymentInstrument: { instrumentType: 'PayLater' } }],
    quotes: [{ onDemandBoat: { id: 'boat' } }],
    journey: searchResults.journey.map(journey => ({ ...journey, modes: ['Ferry'] })),
  };
  await results('one');
  expect(selectPricingItems(store.getState()).length).toBeGreaterThan(0);
});

test('the first option is chosen; a repeated search keeps the rider’s own choice, one for another trip does not', async () => {
  searches = [{ id: 'one' }, { id: 'two' }, { id: 'three' }];
  await search();
  await results('one');
  const options = selectPricingItems(store.getState());
  expect(chosenTiers()).toEqual([options[0]?.serviceTierType]);
  const own = options[SECOND_TIER];
  dispatch(searchActions.setSelectedPricingItems({ id: 'one', payload: own ? [own] : [] }));
  await results('one');
  // `toBe` asks for the same object: an option that comes again unchanged must not be replaced by
  // an equal copy.
  expect(selectPricingItems(store.getState())[SECOND_TIER]).toBe(own);
  expect(chosenTiers()).toEqual([own?.serviceTierType]);

  await search();
  expect(shown()).toBe('two');
  await results('two');
  expect(chosenTiers()).toEqual([own?.serviceTierType]);

  // Another last stop makes this another trip, so the choice made before no longer counts and the
  // first option is chosen again.
  await search({ ...trip, stops: [place('Market', 14)] });
  await results('three');
  expect(chosenTiers()).toEqual([options[0]?.serviceTierType]);
});

test('expired fares come back with what the rider chose among them, not with all that a boost has asked', async () => {
  searches = [{ id: 'one' }, { id: 'two' }];
  await search();
  await results('one');
  const [first, own] = selectPricingItems(store.getState());
  if (!first || !own) throw new Error('There are too few options.');
  // The boost covers both options though the rider chose only the second. Once it is accepted both
  // are selected, and the next search must bring back the second alone.
  const boost = { itemIds: [first.id, own.id], isSent: true, runId: 'now' };
  dispatch(searchActions.setSelectedPricingItems({ id: 'one', payload: [own] }));
  dispatch(searchActions.setPendingBoost({ id: 'one', payload: boost }));
  dispatch(searchActions.boostAccepted({ id: 'one', payload: undefined }));
  expect(chosenTiers()).toEqual([first.serviceTierType, own.serviceTierType]);
  await search();
  await results('two');
  expect(chosenTiers()).toEqual([own.serviceTierType]);
});

test('a repeated search keeps the rider’s own choice also when that comes after other options', async () => {
  searches = [{ id: 'one' }, { id: 'two' }];
  await search();
  await results('one');
  const own = selectPricingItems(store.getState())[SECOND_TIER];
  dispatch(searchActions.setSelectedPricingItems({ id: 'one', payload: own ? [own] : [] }));

  await search();
  const all = estimatesFound;
  // The first answer of the repeated search lacks the rider's option, so something else or nothing
  // may be chosen for now. The choice has to be kept until the fuller answer brings that tier.
  estimatesFound = SECOND_TIER;
  await results('two');
  expect(chosenTiers()).not.toEqual([own?.serviceTierType]);
  estimatesFound = all;
  await results('two');
  expect(chosenTiers()).toEqual([own?.serviceTierType]);

  // Now the rider picks the first option by hand. Later results must not bring back the older
  // choice over this one.
  const [first] = selectPricingItems(store.getState());
  dispatch(searchActions.setSelectedPricingItems({ id: 'two', payload: first ? [first] : [] }));
  await results('two');
  expect(chosenTiers()).toEqual([first?.serviceTierType]);
});

test('a tier that this release doesn’t know isn’t chosen for the rider', async () => {
  searches = [{ id: 'one' }];
  await search();
  tierFound = 'HELICOPTER';
  await results('one');
  // The options are still listed; only the automatic choice skips them, which leaves nothing
  // selected.
  expect(selectPricingItems(store.getState()).length).toBeGreaterThan(0);
  expect(chosenTiers()).toEqual([]);
});

test('an ambulance among ordinary rides isn’t chosen for the rider', async () => {
  searches = [{ id: 'one' }];
  await search();
  const [first, ...others] = searchResults.estimates;
  // The ambulance takes the first place in the list, so choosing simply the first option would
  // fail here. The next estimate is expected instead.
  alsoFound = { estimates: [{ ...first, id: 'ambulance', serviceTierType: 'AMBULANCE_AC' }, ...others] };
  await results('one');
  expect(chosenTiers()).toEqual([others[0]?.serviceTierType]);
});

test('an ambulance is looked for again as one, also where drivers make offers', async () => {
  searches = [{ id: 'one' }];
  // Here the search itself is for an ambulance, so one may be chosen without the rider's doing,
  // unlike among ordinary rides.
  dispatch(sessionActions.setFareProductType('AMBULANCE'));
  await search({ ...trip, isAmbulance: true });
  tierFound = 'AMBULANCE_AC';
  await results('one');
  expect(chosenTiers()).toEqual(['AMBULANCE_AC']);
  expect(selectTrip(store.getState()).isAmbulance).toBe(true);
});

const [rental] = searchResults.quotes;
const rentalCab = rental && 'onRentalCab' in rental ? rental.onRentalCab : undefined;
const ambulance = {
  fareProductType: 'AMBULANCE',
  contents: { driverName: 'City Ambulance', isUpgradedToCab: false, validTill: '2099-01-01T00:00:00Z' },
};
test.each([
  ['an ambulance', { vehicleVariant: 'AMBULANCE_AC_OXY', quoteDetails: ambulance }],
  ['a rental', {}],
])('an offer of %s doesn’t turn a search for any ride into one for that', async (_, details) => {
  // Both rows start from the sample rental and go out as `onDemandCab`. The first row overrides
  // the variant and the details to make it an ambulance, the second keeps the rental's own.
  const quote = { ...rentalCab, id: 'offer', ...details };
  alsoFound = { quotes: [{ onDemandCab: quote }] };
  searches = [{ id: 'one' }];
  dispatch(sessionActions.setSearchedSource(trip.source));
  dispatch(sessionActions.reorderAllSearchedStops(trip.stops));
  await search();
  await results('one');
  expect(selectPricingItems(store.getState()).map(({ id }) => id)).toContain('offer');
  const wished = selectTrip(store.getState());
  // The offer is in the list, yet the trip to search for again must still be an ordinary one-way
  // ride.
  expect([wished.isAmbulance, wished.isFareProductOneway]).toEqual([false, true]);
  expect(chosenTiers()).toEqual([searchResults.estimates[0]?.serviceTierType]);
});

// The first answer fails with status 500. The second has status 200 but a number as its search id,
// and that must not count as a system error.
test.each([
  ['the server fails', json({ errorMessage: 'Ride time should only be future time' }, 500), true],
  ['the answer makes no sense', json({ searchId: 7 }), false],
])('when %s the rider is back at the fares from before and is told', async (_, answer, isSystemError) => {
  searches = [{ id: 'one' }, { id: '', answer }];
  jest.spyOn(console, 'error').mockImplementation();
  await search();
  dispatch(sessionActions.setRetrySearch(true));
  const repeated = search();
  // While the repeated search is under way no fares are shown. The old ones return only after it
  // has failed.
  expect(shown()).toBeNull();
  await repeated;
  expect(shown()).toBe('one');
  const { retrySearch, searchFailed, systemError } = session();
  expect({ retrySearch, searchFailed, systemError }).toEqual({
    retrySearch: false,
    searchFailed: true,
    systemError: isSystemError,
  });
});

test('fares for now don’t come back when those for later can’t be found', async () => {
  searches = [{ id: 'now' }, { id: '', answer: json({}, 500) }];
  await search();
  await results('now');
  dispatch(sessionActions.setRetrySearch(true));
  // The pickup time makes this a different trip from the one before, so its failure must leave no
  // search shown instead of bringing back the fares for now.
  await search({ ...trip, pickupTime: '2099-01-01T00:00:00Z' });
  expect(shown()).toBeNull();
  expect(session()).toMatchObject({ retrySearch: false, searchFailed: true });
});

test('a search that is given up for another leaves no trace', async () => {
  searches = [{ id: 'one' }, { id: 'given up' }, { id: 'two' }];
  await search();
  const first = search();
  first.abort();
  await Promise.all([first, search()]);
  // Which of the queued ids the second search gets depends on whether the aborted request still
  // reached the exchange, so the test asks only that some search is shown.
  expect(shown()).not.toBeNull();
  expect(session().searchFailed).toBe(false);
  expect(sent.length).toBeGreaterThan(1);
});

test('results of an earlier search fill its own record and leave the session alone', async () => {
  searches = [{ id: 'one' }, { id: 'two' }];
  await search();
  await search();
  dispatch(sessionActions.setFareProductType('RENTAL'));
  // By now 'two' is the current search. The late results of 'one' must fill only the record of
  // 'one', so the rental type and the empty stop in the session stay.
  await results('one');
  expect(session()).toMatchObject({ fareProductType: 'RENTAL', searchedStops: [null] });
  expect(selectPricingItems(store.getState(), 'one').length).toBeGreaterThan(0);
  expect(selectPricingItems(store.getState())).toEqual([]);

  // The results of the current search do write to the session: they replace the fare type and fill
  // in the places.
  await results('two');
  expect(session().fareProductType).toBeNull();
  expect(session().searchedSource).toMatchObject({ lat: searchResults.fromLocation.lat });
  expect(session().searchedStops).not.toContain(null);
});

test('fares for another place don’t come back when a repeated search fails', async () => {
  searches = [{ id: 'one' }, { id: '', answer: json({}, 400) }];
  await search();
  dispatch(sessionActions.setSearchedSource(trip.source));
  dispatch(sessionActions.reorderAllSearchedStops([place('Market', 14)]));
  dispatch(sessionActions.setRetrySearch(true));
  // Built with `createElement`, as a `.ts` file can't contain JSX.
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const { unmount } = renderHook(() => useSearchExpiry(useRideSearch()), { wrapper });
  await waitFor(() => expect(session().searchFailed).toBe(true));
  expect(shown()).toBeNull();
  unmount();
  // Drops what the hook's requests left in the API cache, so it doesn't reach the tests that
  // follow.
  dispatch(api.util.resetApiState());
});

test.each([
  ['is confirmed anew where it was the rider’s own position', true, BottomSheetStage.ConfirmPickup, 0],
  ['stays where the rider has chosen it', false, BottomSheetStage.ChooseRide, 1],
])('a pickup that is far away when expired fares are renewed %s', async (_, followsRider, stage, times) => {
  dispatch(sessionActions.setSearchedSource(trip.source, followsRider));
  // The pickup is at latitude 12 and the rider now at 12.2, roughly 22 kilometres away. Only a
  // pickup that followed the rider has to be confirmed anew, and then no search is renewed.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.2, longitude: 77 } }));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
  dispatch(sessionActions.setRetrySearch(true));
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const renew = jest.fn();
  const { unmount } = renderHook(() => useSearchExpiry(renew), { wrapper });
  await waitFor(() => expect(session().bottomSheetStage).toBe(stage));
  expect(renew).toHaveBeenCalledTimes(times);
  unmount();
});

test('vehicles that come in bit by bit are all shown, and asked for until no more come', async () => {
  searches = [{ id: 'one' }];
  await search();
  const all = estimatesFound;
  const seen: number[] = [];
  // The full list comes first in the third round. The next three bring nothing new, which reaches
  // the limit of three, so before each of the six rounds 'all' is still wanted, and after the last
  // it no longer is.
  for (const count of [0, 1, all, all, all, all]) {
    estimatesFound = count;
    const record = selectSearch(store.getState());
    expect(resultsWanted(record, false, Date.now())).toBe('all');
    await results('one');
    seen.push(selectPricingItems(store.getState()).length);
  }
  expect(seen).toEqual([0, 1, all, all, all, all]);

  // A failed request for more results must neither report the search as failed nor start the
  // asking again.
  replaceExchange(async () => json({}, 500));
  await results('one');
  expect(session().searchFailed).toBe(false);
  expect(resultsWanted(selectSearch(store.getState()), false, Date.now())).toBe('none');
});

const request = { searchId: 's', searchExpiry: '2026-01-01T00:10:00Z' };
const now = Date.parse('2026-01-01T00:00:00Z');
/**
 * `resultsWanted` looks only at the length of the list, so an empty object is enough for an
 * option. The count of 3 is the limit at which the list is taken as complete; the row with 0
 * overrides it and still wants everything.
 */
const items = { pricingItems: [{}], answersWithoutMore: 3 } as never as ReturnType<typeof blankSearch>;
test.each([
  ['no search yet', {}, false, 'none'],
  ['nothing found', { searchRequest: request }, false, 'all'],
  [
    'an expired search',
    { searchRequest: { ...request, searchExpiry: '2025-12-31T23:59:00Z' } },
    false,
    'none',
  ],
  ['a first ride found', { searchRequest: request, ...items, answersWithoutMore: 0 }, false, 'all'],
  ['rides found', { searchRequest: request, ...items }, false, 'none'],
  ['rides found, journeys wanted', { searchRequest: request, ...items }, true, 'all'],
  [
    'suggestions to come',
    { searchRequest: { ...request, hasAlternates: true }, ...items },
    false,
    'alternates',
  ],
  [
    'all suggestions there',
    {
      searchRequest: { ...request, hasAlternates: true },
      ...items,
      alternateSuggestions: { allLoaded: true, alternates: [] },
    },
    false,
    'none',
  ],
])('what the app still asks for with %s', (_, record, isTransitWanted, wanted) => {
  // Each row gives only the fields that matter to it, and the blank record supplies the rest. It
  // holds no journeys, so the row that wants them still gets 'all' though the rides are complete.
  expect(resultsWanted({ ...blankSearch(), ...record }, isTransitWanted, now)).toBe(wanted);
});
