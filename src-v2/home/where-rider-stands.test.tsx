/*
 * Follows a rider's coordinates through the home hooks into the session: first the place they
 * stand at, then the city the app operates in. Tests dispatch coordinates to the real store and
 * read the outcome there, while a mocked `placeAt` decides what a look-up answers and how late.
 * Entering another city also needs its network data, which the fake backend can hold back, answer
 * or refuse. The last test applies a place directly and watches the metro's closing hours as the
 * clock moves on.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { wait } from '@/app/async/wait';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { placeAt } from '@/places/resolve/place-at';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { useMetroSubwayServiceability } from '@/transit/timetable/use-metro-subway-serviceability';
import { usePositionsForHome } from './seen-position';
import { applyRiderPlace, useWhereRiderStands } from './use-where-rider-stands';

// Jest lifts this call above the imports, so the hooks under test receive the mock as well.
jest.mock('@/places/resolve/place-at', () => ({ placeAt: jest.fn() }));
const look = placeAt as jest.Mock;

const useHome = () => useWhereRiderStands(usePositionsForHome().start);

/**
 * Empty lists are enough: the tests need an answer that can be read, not actual stops.
 */
const network = { stations: [], routes: [], routeStopMappings: [], publicTransportConfigVersion: '2' };

it('looks again after a failure, ever more rarely, and after a refusal only elsewhere', async () => {
  jest.useFakeTimers();
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useHome, { wrapper });
  look.mockRejectedValue(new Error('offline'));
  const moveFor = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      // The latitude grows by a millionth of a degree each second, about 11 centimetres. New
      // positions keep arriving, yet the rider stays at practically the same spot.
      const latitude = 12.9 + jest.now() / 1e9;
      await act(async () => {
        dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77.6 } }));
        await jest.advanceTimersByTimeAsync(1000);
      });
    }
  };
  const stand = (latitude: number) =>
    act(async () => {
      dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77.6 } }));
      await jest.advanceTimersByTimeAsync(1000);
    });
  await moveFor(1);
  expect(look).toHaveBeenCalledTimes(1);
  // The pauses are 4, 8 and 16 seconds long.
  await moveFor(14);
  // The first look-up falls in the first second. Pauses of 4 and 8 seconds put the next two at
  // about 5 and 13, within the 15 seconds gone by, and the pause of 16 keeps the fourth out.
  expect(look).toHaveBeenCalledTimes(3);
  act(() => void dispatch(sessionActions.setAppState('background')));
  // A minute is far longer than the pending pause, so it is the background that holds the look-ups
  // back.
  await moveFor(60);
  expect(look).toHaveBeenCalledTimes(3);

  look.mockRejectedValue({ status: 400 });
  act(() => void dispatch(sessionActions.setAppState('active')));
  await moveFor(60);
  // Back in front, one more look-up is made and refused. The rest of the minute adds none, unlike
  // after the network failure above.
  expect(look).toHaveBeenCalledTimes(4);

  look.mockResolvedValue({ location: { title: 'MG Road', serviceabilityCity: 'std:080' } });
  await stand(12.95);
  expect(store.getState().session.currentLocation?.title).toBe('MG Road');
  jest.useRealTimers();
});

it('knows where a rider in a moving bus is, though each look-up lasts longer than their next 20 metres', async () => {
  freshApp();
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  // The title repeats the latitude that was asked for, so the session shows which look-up its
  // place came from.
  look.mockImplementation(({ lat }: LatLong) =>
    wait(5000).then(() => ({ location: { title: lat.toFixed(4), serviceabilityCity: 'std:080' } })),
  );
  renderHook(useHome, { wrapper });
  const seen = new Set<string | undefined>();
  for (let second = 0; second < 12; second++) {
    // A step of 0.0005 degrees is about 55 metres, so the rider has moved on long before an answer
    // arrives.
    const coords = { latitude: 12.9 + second / 2000, longitude: 77.6 };
    act(() => void dispatch(sessionActions.setCurrentLocationCoords({ coords })));
    await pass(1000);
    seen.add(store.getState().session.currentLocation?.title);
  }
  // The set keeps the order of first sight. The position of second 0 shows up after its 5 seconds,
  // and those of seconds 1 and 2 follow, so a newer position must not discard a look-up under way.
  expect([...seen].slice(0, 4)).toEqual([undefined, '12.9000', '12.9005', '12.9010']);
});

describe('another city', () => {
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const city = () => store.getState().session.operatingCity;
  const stand = async (latitude: number, code: string) => {
    // The answer has to be set before the coordinates are dispatched, because they set off the
    // look-up.
    look.mockResolvedValue({ location: { title: code, serviceabilityCity: code } });
    act(() => {
      dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77.6 } }));
    });
    await pass(50);
  };
  beforeEach(async () => {
    freshApp();
    renderHook(useHome, { wrapper });
    await stand(12.9, 'std:080');
  });

  it('is entered once its stops are there; until then a toast says why', async () => {
    expect([city(), toasts()]).toEqual(['bangalore', []]);
    // Held before the rider moves, so the request stays open and the state in between can be
    // checked.
    const asked = backend.hold('GET /publicTransport/data');
    await stand(13.1, 'std:044');
    await eventually(() => expect(asked).toHaveLength(1));
    expect([city(), toasts()]).toEqual(['bangalore', ['LoadingStopsAndStations']]);
    asked[0]?.answer(network);
    await eventually(() => expect(city()).toBe('chennai'));
    expect(store.getState().session.toastProps.visible).toBe(false);
  });

  it('that the rider has left again doesn’t come back with a slow answer', async () => {
    const asked = backend.hold('GET /publicTransport/data');
    await stand(13.1, 'std:044');
    await eventually(() => expect(asked).toHaveLength(1));
    await stand(12.9, 'std:080');
    asked[0]?.answer(network);
    // That nothing changes can't be awaited as an event, so the late answer gets half a second to
    // do its harm.
    await pass(500);
    expect(city()).toBe('bangalore');
  });

  it('is entered without its stops when they don’t load', async () => {
    // Keeps the expected error out of the test output and records it for the check below.
    const told = jest.spyOn(console, 'error').mockImplementation();
    backend.answer('GET /publicTransport/data', refusal(500));
    await stand(13.1, 'std:044');
    await eventually(() => expect(city()).toBe('chennai'));
    expect(told.mock.calls.some(([text]) => text === 'home refreshData failed:')).toBe(true);
  });
});

it('metro tickets go by the closing hours also in an app that stays open, wherever the ride begins', async () => {
  freshApp();
  const { result } = renderHookInApp(() => useMetroSubwayServiceability('METRO').isServiceable);
  const at = async (time: string) => {
    // The offset is written out, so the closing hours are tested in Indian time on any machine.
    jest.setSystemTime(new Date(`2026-12-${time}:00+05:30`));
    await pass(1000);
    return result.current;
  };
  const here = { title: 'Home', lat: 12.9, lng: 77.6, serviceabilityCity: 'std:080' };
  // The closed span runs over midnight: 23:31 lies inside, 8:00 the next day outside, and 23:01
  // that evening inside again, without the place being applied anew.
  const ptRestrictedHours = { metro: { startTime: '23:00:00', endTime: '05:00:00' }, subway: {} };
  await at('26T23:30');
  act(() => applyRiderPlace({ location: here, ptRestrictedHours }));
  expect([await at('26T23:31'), await at('27T08:00'), await at('27T23:01')]).toEqual([false, true, false]);
});
