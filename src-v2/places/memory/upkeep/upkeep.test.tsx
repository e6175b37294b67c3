/*
 * Runs the upkeep hook against a fake backend and the real store, and checks what the memory, the
 * suggestions cache and the logged report then hold. The tests share one changeable config object
 * and one mocked `logEvent`, both put back before each test. Time is moved on by `pass`, which the
 * tests of the report's timing rely on.
 */
import { act } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { finishedTrip } from '@/api/samples/bookings';
import { logEvent } from '@/app/analytics/log-event';
import { setToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { getSuggestedTrips, updateSuggestedTripFromMyRides } from '../../suggestions/cached-suggestions';
import { setRecentSearches } from '../legacy-lists';
import { selectLocationMemory, selectRecentSearches } from '../memory-selectors';
import { locationMemoryActions } from '../memory-slice';
import { recordCompletedTrips } from '../record-completed-trips';
import { endOfTrip } from '../trip-routes';
import { toCacheDebugPayload, toCacheDebugReport } from './cache-debug-report';
import { toLegacyTrips } from './legacy-trips';
import { useMemoryUpkeep } from './use-memory-upkeep';

/**
 * Read anew at each call of the mocked selector, so a test can change a setting midway by
 * assigning to it.
 */
const mockConfig = { enabled: true, recentSearches: true, debugLogs: true, resetLocationMemoryCacheKey: '' };
const mockAppConfig = { flowConfig: { locationMemoryConfig: mockConfig } };
// Jest lifts this call above the imports and lets its factory use outer variables only if their
// names begin with "mock". The arrow function puts off reading `mockAppConfig` until the selector
// is called.
jest.mock('@/config/selectors', () => ({
  ...jest.requireActual('@/config/selectors'),
  selectAppConfig: () => mockAppConfig,
}));
jest.mock('@/app/analytics/log-event', () => ({ logEvent: jest.fn() }));

const id = 'rider';
const now = '2026-03-02T10:00:00.000Z';
const memory = () => selectLocationMemory(store.getState());
/**
 * The statistics of all routes in one flat list, whatever their cell or destination.
 */
const routes = () => Object.values(memory().routes).flatMap(Object.values);

const RIDES = 'GET /rideBooking/list';
const FAVOURITES = 'GET /savedLocation/list';
async function showApp() {
  const app = renderHookInApp(useMemoryUpkeep);
  // Gives the requests that start with the hook time to be answered before a test looks at the
  // store.
  await pass(100);
  return app;
}

beforeEach(() => {
  freshApp();
  jest.mocked(logEvent).mockClear();
  mockConfig.resetLocationMemoryCacheKey = '';
  backend.answer(RIDES, { list: [finishedTrip] });
  backend.answer(FAVOURITES, { list: [] });
  // `importRides` returns at once without a token, so the rider is signed in before the hook is
  // rendered.
  dispatch(setToken(id));
});

it('fills a new memory from what was known, and again after a reset', async () => {
  setRecentSearches({ placeId: 'old', title: 'Old', lat: 1, lng: 2 });
  await showApp();
  expect(selectRecentSearches(store.getState()).map(({ title }) => title)).toEqual(['Old']);
  expect(routes()).toMatchObject([{ trips: 1 }]);
  expect(memory().favouritesSyncedAt).toBeDefined();
  // The number of calls so far. A second start must add none, as the imports are marked as done.
  const { length } = backend.calls();
  await showApp();
  expect(backend.calls()).toHaveLength(length);

  // A reset key that differs from the remembered one empties the memory, which is then filled
  // again. One trip, not two, shows that the old routes were gone before the import.
  mockConfig.resetLocationMemoryCacheKey = 'v2';
  await showApp();
  expect(memory()).toMatchObject({ lastResetKey: 'v2', recentSearchKeys: ['pid:old'] });
  expect(routes()).toMatchObject([{ trips: 1 }]);
});

it('tries the import of past rides again when it failed, and counts no ride twice', async () => {
  backend.answer(RIDES, refusal());
  await showApp();
  // The missing import time is what lets the next call of `importRides` try again.
  expect(memory().ridesImportedAt).toBeUndefined();
  backend.answer(RIDES, { list: [finishedTrip] });
  // biome-ignore lint/suspicious/noExplicitAny: a sample is JSON
  await act(async () => void (await recordCompletedTrips([finishedTrip as any])));
  // The import inside `recordCompletedTrips` already brings this ride. Its end time then equals
  // the route's `lastAt`, so it isn't recorded a second time.
  expect(routes()).toMatchObject([{ trips: 1 }]);
});

it('prefers the trips that the phone kept, each as often as it was taken', async () => {
  const destination = { lat: 1, lng: 2, placeId: 'work', title: 'Work' };
  const cell = encodeGeoHash(12, 77, 8);
  // One dated trip taken three times, one undated with an impossible count, one whose destination
  // has no point, and an empty entry. The first two survive, as 3 + 1 trips.
  const recentTrips = [
    { destination, freq: 3, recencyDate: now, vehicleVariant: { vehicleVariant: 'AUTO' } },
    { destination, freq: -1 },
    { destination: { title: 'nowhere' }, freq: 1 },
    null,
  ];
  const cells = [{ srcGeoHash: cell, recentTrips }, { srcGeoHash: cell }];
  expect(toLegacyTrips('damaged', now)).toEqual([]);
  dispatch(userActions.setCachedDestinations({ id, payload: cells }));
  await showApp();
  // The backend isn't asked for rides: the import finds trips in the cache, and the cache, being
  // present, needs no filling.
  expect(backend.calls()).not.toContain(RIDES);
  // No entry has a source, so each trip starts at the centre of the cell, which encodes to the
  // same cell again.
  expect(Object.keys(memory().routes)).toEqual([cell]);
  const [stats] = routes();
  expect(stats).toMatchObject({ trips: 4, vehicleVariants: { AUTO: 3, UNKNOWN: 1 } });
  // Four trips but three counted hours: the undated one has no day type.
  expect(stats?.activity.flat().reduce((sum: number, count: number) => sum + count)).toBe(3);
});

describe('the report of the memory', () => {
  const reports = () =>
    jest.mocked(logEvent).mock.calls.filter(([name]) => name === 'VR_LOCATION_MEMORY_CACHE_DEBUG');

  it('waits for the imports, but not for ever, and is sent once', async () => {
    backend.answer(FAVOURITES, refusal());
    await showApp();
    // With the 100 ms of `showApp` this makes 14.1 seconds, still too early for a report. The next
    // second brings the total to 15.1, and the report goes out with its imports unfinished.
    await pass(14_000);
    expect(reports()).toHaveLength(0);
    await pass(1000);
    const payload = expect.objectContaining({ importsFinished: false, markers: expect.anything() });
    expect(reports()).toEqual([['VR_LOCATION_MEMORY_CACHE_DEBUG', payload, ['VelkaRombu']]]);
    // The favourites arrive after all, which completes the imports; even so no second report may
    // follow.
    act(
      () => void dispatch(locationMemoryActions.syncFavouriteList({ id, payload: { favourites: [], now } })),
    );
    await pass(20_000);
    expect(reports()).toHaveLength(1);
  });

  it('holds the favourites and the newest places first', () => {
    // Each place is a second newer than the one before, so `p0` is the oldest and `p79` the
    // newest. All trips start in one cell and each has its own destination, hence 80 routes.
    for (let i = 0; i < 80; i++) {
      const at = new Date(Date.parse(now) + i * 1000).toISOString();
      const trip = {
        source: { lat: 12, lng: 77, title: '' },
        destination: { lat: 12, lng: 77, placeId: `p${i}`, title: `${i}` },
        ...endOfTrip(at),
      };
      dispatch(locationMemoryActions.recordTrips({ id, payload: { trips: [trip], now: at } }));
    }
    // The oldest place becomes the favourite, with a still earlier date, so that only its tag can
    // bring it to the front.
    const home = { tag: 'home', lat: 12, lon: 77, placeId: 'p0' };
    const early = '2020-01-01T00:00:00.000Z';
    dispatch(locationMemoryActions.syncFavouriteList({ id, payload: { favourites: [home], now: early } }));
    const report = toCacheDebugReport(memory());
    expect(report.counts).toMatchObject({
      places: 80,
      savedPlaces: 1,
      sourceCells: 1,
      routes: 80,
      trips: 80,
    });
    expect(report.places.map(({ key }) => key).slice(0, 2)).toEqual(['pid:p0', 'pid:p79']);
    expect([report.places.length, report.routes.length]).toEqual([70, 70]);
    const payload = toCacheDebugPayload(report);
    // The marker was null in the report and has become an empty text in the payload.
    expect(payload.markers).toMatchObject({ lastResetKey: '' });
    expect(JSON.parse(payload.places)).toHaveLength(70);
  });
});

it('caches a ride with a walk under the places that the rider searched for', () => {
  const parentSearchRequestLocationInfo = {
    sourceAddress: { building: 'Door', area: 'Here' },
    sourceLat: 12.5,
    sourceLon: 77.5,
    destAddress: { building: 'Office', area: 'There' },
    destLat: 12.6,
    destLon: 77.6,
  };
  // The searched points differ from the ride's own, so the expected titles can come only from the
  // parent search.
  const ride = { ...(finishedTrip as unknown as BookingAPIEntity), parentSearchRequestLocationInfo };
  updateSuggestedTripFromMyRides([ride]);
  // The same ride is put in a second time, and the list must still hold exactly one suggestion.
  updateSuggestedTripFromMyRides([ride]);
  const cache = selectCachedDestinations(store.getState());
  expect(getSuggestedTrips({ lat: 12.5, lng: 77.5 }, cache, Date.now())).toMatchObject([
    { title: 'Office', sourceLocation: { title: 'Door' }, freqScore: 0.5 },
  ]);
});
