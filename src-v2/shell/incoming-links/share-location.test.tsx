/*
 * Checks which place ends up as the ride's destination when looking it up takes time, fails or
 * finds no address. Places come in by two ways: a shared point, which useShareLocation takes from
 * the session, and the shortcut to the saved home, begun directly or by a widgetHome link. Both
 * end in searchedStops, which the tests compare. The rule behind most of them is that the newest
 * search wins, whatever is found later.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { servedPoint } from '@/api/samples/places';
import { wait } from '@/app/async/wait';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { startSearch } from '@/places/search/start/start-search';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { followLink } from './follow-link';
import { handleLocationShortcutAction } from './shortcuts';
import { useShareLocation } from './use-share-location';

// The look-up is replaced, so that each test decides when a place is found and with what result.
jest.mock('@/places/resolve/resolve-place', () => ({ getLocationObjectAndServiceability: jest.fn() }));
jest.mock('./open-home', () => ({ openHome: async () => undefined }));

const find = getLocationObjectAndServiceability as jest.Mock;
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
/**
 * A shared point names its longitude lon, while the stops it turns into use lng. The act lets the
 * hook's effects run before the test goes on.
 */
const share = (lat: number) =>
  act(async () => void dispatch(sessionActions.setLocationFromIntent({ lat, lon: 77.6 })));

it('rides to the place that was shared last, whichever is found last', async () => {
  const found: ((place: object) => void)[] = [];
  find.mockImplementation(() => new Promise(resolve => found.push(resolve)));
  renderHook(useShareLocation, { wrapper });
  // Both look-ups stay open: found[0] belongs to 12.9 and found[1] to 13.1. They are answered in
  // reverse, so the older result comes last and must be dropped.
  for (const lat of [12.9, 13.1]) await share(lat);

  await act(async () => found[1]?.({ location: { title: 'Second', lat: 13.1, lng: 77.6 } }));
  await act(async () => found[0]?.({ location: { title: 'First', lat: 12.9, lng: 77.6 } }));
  expect(store.getState().session.searchedStops).toMatchObject([{ title: 'Second' }]);
});

it('rides also to a point that has no address', async () => {
  freshApp();
  backend.answer('POST /serviceability/destination', servedPoint);
  // The look-up succeeds but brings no location. The shared coordinates are then used themselves,
  // and serviceable comes from the backend's answer for the point.
  find.mockResolvedValue({});
  renderHook(useShareLocation, { wrapper });
  await share(12.95);
  await pass(50);
  expect(store.getState().session.searchedStops).toMatchObject([
    { lat: 12.95, lng: 77.6, serviceable: true },
  ]);
});

const home = { tag: 'Home', locationName: 'Home', lat: 12.9, lon: 77.6 };

describe('a place that is found late', () => {
  const airport = { title: 'Airport', lat: 13.2, lng: 77.7, serviceable: true };

  it.each([
    ['that was shared', () => share(12.9)],
    [
      'that a shortcut leads to',
      async () =>
        void handleLocationShortcutAction({ savedLocations: [home], destination: 'home', source: 'test' }),
    ],
  ])('%s doesn’t replace the one that the rider has chosen since', async (_, begin) => {
    freshApp();
    backend.answer('POST /serviceability/destination', servedPoint);
    // The place is found after 1000 ms. That is after the rider's choice, but within the 3000 ms
    // that a shortcut grants a look-up, so the late place really arrives and has to be refused.
    find.mockImplementation(() =>
      wait(1000).then(() => ({ location: { title: 'Late', lat: 12.9, lng: 77.6 } })),
    );
    renderHook(useShareLocation, { wrapper });
    await begin();
    await act(async () => {
      // Begins a newer search than the one under way, as a rider does who opens the search and
      // picks a place.
      startSearch({ source: 'test' });
      dispatch(sessionActions.updateSelectedSearchedStop(airport));
    });
    await pass(20_000);
    expect(store.getState().session.searchedStops).toMatchObject([{ title: 'Airport' }]);
  });

  it('that a shortcut leads to, and whose list comes late, doesn’t either', async () => {
    freshApp();
    dispatch(setToken('rider'));
    backend.answer('POST /serviceability/destination', servedPoint);
    find.mockResolvedValue({ location: { title: 'Late', lat: 12.9, lng: 77.6 } });
    // Keeps the request for the saved places open, so the rider chooses before the app even knows
    // where home is. The search has to count as older although its destination is learned later.
    const lists = backend.hold('GET /savedLocation/list');
    followLink('https://www.rombu.example/u?vp=widgetHome');
    await pass(100);
    await act(async () => {
      startSearch({ source: 'test' });
      dispatch(sessionActions.updateSelectedSearchedStop(airport));
    });
    // Proves that the shortcut did ask for the list. Otherwise the airport would stay for the
    // wrong reason.
    expect(lists).toHaveLength(1);
    lists[0]?.answer({ list: [home] });
    await pass(20_000);
    expect(store.getState().session.searchedStops).toMatchObject([{ title: 'Airport' }]);
  });
});

describe('the shortcut to a home that was moved on another device', () => {
  const follow = async (answer: object) => {
    freshApp();
    dispatch(setToken('rider'));
    backend.answer('POST /serviceability/destination', servedPoint);
    backend.answer('GET /savedLocation/list', answer);
    // With the look-up failing, the shortcut uses the place as it was saved, so title, subtitle
    // and position below come from the saved entry itself.
    find.mockRejectedValue(new Error('not known'));
    // The phone still knows the old address, which the backend's list may replace.
    changeRider.setSavedLocations([{ ...home, area: 'Old street' }]);
    followLink('https://www.rombu.example/u?vp=widgetHome');
    await pass(20_000);
    return store.getState().session.searchedStops;
  };
  // Differs from the known home in both latitude, 12.8 instead of 12.9, and street, so either
  // would give away a stale entry.
  const moved = { ...home, lat: 12.8, area: 'New street' };

  it('leads to the new one, and names its address', async () => {
    expect(await follow({ list: [moved] })).toMatchObject([
      { title: 'Home', subtitle: 'New street', lat: 12.8 },
    ]);
  });
  // The subtitle must be an empty string, neither undefined nor the old street that the phone
  // knew.
  it('names no address where none was saved', async () => {
    const [place] = await follow({ list: [{ ...moved, area: undefined }] });
    expect(place).toMatchObject({ title: 'Home', subtitle: '' });
  });
  it('leads to the known one without a connection', async () => {
    // The list can't be fetched, so the entry saved on the phone has to do.
    expect(await follow(noNetwork)).toMatchObject([{ subtitle: 'Old street' }]);
  });
});
