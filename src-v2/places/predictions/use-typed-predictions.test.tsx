/*
 * Runs the search hooks from typed text to the list that is shown, with the real store and search
 * code. Config flags, new ids, analytics and the backend are replaced. A test types by rendering
 * with another text, lets the typing pause go by with pass, and then answers held requests by
 * their index in calls. That index is the order in which the requests went out, so a change that
 * adds a request or leaves one out shifts the indexes after it.
 */
import { act } from '@testing-library/react-native';
import { placeNames, servedPoint } from '@/api/samples/places';
import { logEvent } from '@/app/analytics/log-event';
import { setToken } from '@/app/rider/auth-slice';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { setRecentSearches } from '../memory/legacy-lists';
import { locationMemoryActions } from '../memory/memory-slice';
import { getAutocompleteSessionToken } from '../resolve/autocomplete-session';
import { useAutocomplete } from './use-autocomplete';
import { LocationSearchOptions } from './use-location-predictions';
import { useTypedPredictions } from './use-typed-predictions';

/**
 * Jest moves the mock factories above the imports and lets them use outside variables only if
 * their names begin with "mock". The flags are read when the selector is first called, not when
 * the factory runs.
 */
const mockFlags = { enableAutocompleteSessionToken: true, locationMemoryConfig: { enabled: false } };
jest.mock('@/config/selectors', () => {
  const selectors = jest.requireActual('@/config/selectors');
  let config: object | undefined;
  const withFlags = ({ flowConfig, ...rest }: { flowConfig: { mapsLinkConfig: object } }) => {
    const mapsLinkConfig = { ...flowConfig.mapsLinkConfig, enabled: true };
    return { ...rest, flowConfig: { ...flowConfig, ...mockFlags, mapsLinkConfig } };
  };
  const selectAppConfig = (state: unknown) => {
    // Built once, so that selectors keep getting the same object. The flags are copied in at that
    // time, but locationMemoryConfig is still the object in mockFlags, so a test can change its
    // fields in place; putting another object there would have no effect.
    config ??= withFlags(selectors.selectAppConfig(state));
    return config;
  };
  return { ...selectors, selectAppConfig };
});
jest.mock('@/app/analytics/log-event', () => ({ logEvent: jest.fn() }));
jest.mock('@/platform/ids/new-id', () => {
  let count = 0;
  return { newId: () => `id-${count++}` };
});

let calls: ReturnType<typeof backend.hold>;
async function answer(index: number, reply: object) {
  // An index without a request is passed over silently. A wrong count shows only in the
  // expectations that follow.
  calls[index]?.answer(reply);
  await pass(20);
}
const predicted = (...names: string[]) => ({
  predictions: names.map(name => ({ description: name, placeId: name, types: [] })),
});

function openSearch() {
  // The false makes this a search for a destination, which is why the tests below ask for the
  // session token of "drop".
  const { result, rerender } = renderHookInApp((text: string) => useTypedPredictions(text, false), '');
  return {
    type: rerender,
    retry: () => act(async () => result.current.retry()),
    shown: () => [result.current.status, result.current.places.map(({ title }) => title)],
  };
}

beforeEach(() => {
  freshApp();
  // This point goes before the rider's own position in a search, so it is the origin that the
  // tests expect unless they start over.
  dispatch(sessionActions.setSearchedSource({ lat: 12.5, lng: 77.5 }));
  calls = backend.hold('*');
});

const { EMPTY_INPUT, RECENTS, LOADING, LOCATIONS_FOUND, LOCATIONS_NOT_FOUND, FAILED } = LocationSearchOptions;

it('asks once the rider pauses, near the pickup, and shows what the last text means', async () => {
  const search = openSearch();
  expect(search.shown()).toEqual([EMPTY_INPUT, []]);
  for (const text of ['l', 'la', 'lak']) {
    search.type(text);
    await pass(100);
  }
  // "l" is too short to be asked for, and "lak" cancels the timer of "la" after 100 of its 250 ms.
  // "lak" itself has waited 100 ms by now, so its request goes out 150 ms into this pause.
  await pass(250);
  search.type('lake');
  await pass(250);
  expect(calls.map(({ body }) => body.input)).toEqual(['lak', 'lake']);
  expect(calls[0]?.body).toMatchObject({ origin: { lat: 12.5, lon: 77.5 } });
  expect(search.shown()).toEqual([LOADING, []]);
  // Answered in reverse order: the late reply to "lak" must not replace the places for "lake".
  await answer(1, predicted('Lake View'));
  await answer(0, predicted('Lakshmi'));
  expect(search.shown()).toEqual([LOCATIONS_FOUND, ['Lake View']]);
});

it('asks again once the rider’s position has come', async () => {
  // Starts over without the pickup that beforeEach has set, as that would win over the rider's
  // position.
  freshApp();
  calls = backend.hold('*');
  const search = openSearch();
  search.type('lake');
  await pass(300);
  await answer(0, predicted('Lake in the first city'));
  await act(async () =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 28.61, longitude: 77.2 } })),
  );
  // A new position asks at once, without a typing pause, so a short wait is enough.
  await pass(20);
  expect(calls[1]?.body).toMatchObject({ input: 'lake', origin: { lat: 28.61, lon: 77.2 } });
  await answer(1, predicted('Lake in Delhi'));
  expect(search.shown()).toEqual([LOCATIONS_FOUND, ['Lake in Delhi']]);
});

it('a search for a place to save, too, asks again once the rider’s position has come', async () => {
  const { result } = renderHookInApp(() => useAutocomplete('lake'), undefined);
  // This hook waits 500 ms, and does so again when the position comes, because both go through the
  // same effect.
  await pass(500);
  await answer(0, predicted('Lake in the first city'));
  await act(async () =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 28.61, longitude: 77.2 } })),
  );
  await pass(500);
  expect(calls.map(({ body }) => body.input)).toEqual(['lake', 'lake']);
  expect(calls[1]?.body).toMatchObject({ origin: { lat: 28.61, lon: 77.2 } });
  await answer(1, predicted('Lake in Delhi'));
  expect(result.current.searchData.map(({ title }) => title)).toEqual(['Lake in Delhi']);
});

it('says when the backend doesn’t answer, and asks again when told to', async () => {
  const search = openSearch();
  search.type('lake');
  await pass(300);
  await answer(0, refusal());
  expect(search.shown()).toEqual([FAILED, []]);
  // A retry goes past the check that keeps an unchanged text from being asked for twice.
  await search.retry();
  await answer(1, predicted());
  expect(search.shown()).toEqual([LOCATIONS_NOT_FOUND, []]);
});

it('shows the places used last while there is no text, and begins a new session for the next one', async () => {
  setRecentSearches({ title: 'Old place', placeId: 'old', lat: 12.5, lng: 77.5 });
  const search = openSearch();
  search.type('lake');
  await pass(300);
  const token = getAutocompleteSessionToken('drop');
  expect(calls[0]?.body.sessionToken).toBe(token);
  search.type('');
  // The reply to "lake" arrives after the text is gone and is dropped. The status is RECENTS at
  // once, but the places follow only after their delay of 350 ms. Clearing the text has also reset
  // the token, so the one read above is no longer in use.
  await answer(0, predicted('Lake View'));
  expect(search.shown()).toEqual([RECENTS, []]);
  await pass(350);
  expect(search.shown()).toEqual([RECENTS, ['Old place']]);
  expect(getAutocompleteSessionToken('drop')).not.toBe(token);
});

it('takes coordinates for the place there', async () => {
  const search = openSearch();
  search.type('12.97, 77.59');
  await pass(300);
  // The second request goes out only once the first is answered, so the two replies below have to
  // come in this order.
  expect(backend.calls()).toEqual(['POST /maps/getPlaceName']);
  await answer(0, placeNames);
  await answer(1, servedPoint);
  expect(search.shown()).toEqual([LOCATIONS_FOUND, ['MG Road']]);
});

// The first link has a point and a name, and its name replaces the title that the backend gives.
// The second leads to no place, which counts as not found and not as a failed search.
it.each([
  ['q=12.9,77.6 (Office)', 'coords', 'Office', LOCATIONS_FOUND],
  ['authuser=0', 'failed', undefined, LOCATIONS_NOT_FOUND],
])('reads a pasted link with %s: %s', async (query, outcome, title, status) => {
  const search = openSearch();
  search.type(`https://www.google.com/maps?${encodeURI(query)}`);
  await pass(300);
  await answer(0, placeNames);
  await answer(1, servedPoint);
  expect(search.shown()).toEqual([status, title ? [title] : []]);
  expect(logEvent).toHaveBeenLastCalledWith('VR_USER_MAPS_LINK_PASTED', { outcome });
});

it('shows what a pasted link says itself while there is no connection, and then the place', async () => {
  // Calls from earlier tests would otherwise break the check below that nothing was logged.
  jest.mocked(logEvent).mockClear();
  backend.answer('POST /maps/getPlaceName', noNetwork);
  backend.answer('POST /serviceability/destination', servedPoint);
  const search = openSearch();
  search.type(`https://www.google.com/maps?${encodeURI('q=12.9,77.6 (Office)')}`);
  await pass(20_000);
  expect(search.shown()).toEqual([FAILED, ['Office']]);
  // The outcome of a link is noted only after a search that didn't fail, so an attempt without a
  // connection leaves no event.
  expect(logEvent).not.toHaveBeenCalled();
  backend.answer('POST /maps/getPlaceName', placeNames);
  await search.retry();
  await pass(20_000);
  expect(search.shown()).toEqual([LOCATIONS_FOUND, ['Office']]);
});

it('follows a short link by itself once there is a connection again', async () => {
  const network = jest.spyOn(networkInfo, 'get').mockReturnValue({ isConnected: false });
  backend.answer('*', noNetwork);
  const search = openSearch();
  search.type('https://maps.app.goo.gl/abc');
  await pass(5000);
  expect(search.shown()).toEqual([FAILED, []]);
  // The connection is back from here on. The test doesn't call retry, so the hook has to ask again
  // by itself.
  network.mockRestore();
  await pass(20_000);
  // The link is read now, and leads nowhere.
  expect(search.shown()).toEqual([LOCATIONS_NOT_FOUND, []]);
});

it('shows places of past trips that arrive only once the list is open', async () => {
  // Changed in place, since the config that the selectors return holds on to this very object.
  Object.assign(mockFlags.locationMemoryConfig, { enabled: true, recentSearches: true });
  dispatch(setToken('rider'));
  const search = openSearch();
  await pass(400);
  expect(search.shown()).toEqual([EMPTY_INPUT, []]);

  const place = { lat: 13.2, lng: 77.7, title: 'Airport', placeId: 'airport' };
  const id = 'rider';
  await act(async () =>
    dispatch(
      locationMemoryActions.recordRecentSearch({ id, payload: { place, now: new Date().toISOString() } }),
    ),
  );
  // The first recents run the effect again, and without text it searches with no typing pause. The
  // 350 ms delay of the recents fits into this wait.
  await pass(400);
  expect(search.shown()).toEqual([RECENTS, ['Airport']]);
  mockFlags.locationMemoryConfig.enabled = false;
});
