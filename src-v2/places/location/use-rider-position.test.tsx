/*
 * Runs the hook against the real session store, with the permission, the first position and the
 * phone's watch replaced by mocks. A test renders the hook, lets pending promises settle, then
 * drives the store or the watch callback and reads the session back. The store is shared and not
 * reset in between, so what one test leaves there is still known to the next.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { useRiderPosition } from './use-rider-position';

const mockCoords = { latitude: 12.97, longitude: 77.62 };
/**
 * Read anew at each call of isLocationOff, so a test can switch the location off midway.
 */
let mockIsOff = false;
jest.mock('./location-permission', () => ({ isLocationOff: async () => mockIsOff }));
jest.mock('./prefetched-location', () => ({ getPrefetchedLocation: async () => ({ coords: mockCoords }) }));
jest.mock('./current-position', () => ({
  getBestPossibleLocation: async () => undefined,
  positionFrom: (position: object) => position,
}));
const mockWatch = jest.fn((_metres: number, _tell: (position: object) => void) => () => {});
// The inner arrow looks mockWatch up only when the hook starts watching. Jest lifts this call
// above the const, which has no value yet when the module is first loaded.
jest.mock('@/platform/location/device-position', () => ({
  devicePosition: { watch: (metres: number, tell: () => void) => mockWatch(metres, tell) },
}));

it('keeps the position when a ride has ended, though the phone has not moved', async () => {
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useRiderPosition, { wrapper });
  await act(() => new Promise(setImmediate));
  expect(selectCurrentLocationCoords(store.getState())?.coords).toEqual(mockCoords);
  act(() => void dispatch(sessionActions.clearSession()));
  expect(selectCurrentLocationCoords(store.getState())?.coords).toEqual(mockCoords);
});

it('takes a vague position for a move only where the known one lies outside it', async () => {
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useRiderPosition, { wrapper });
  await act(() => new Promise(setImmediate));
  const tellPosition = mockWatch.mock.lastCall?.[1];
  const latitudeAfter = (latitude: number, accuracy: number) => {
    act(() =>
      tellPosition?.({ coords: { latitude, longitude: 77.62, accuracy, speed: null }, timestamp: 1 }),
    );
    return selectCurrentLocationCoords(store.getState())?.coords?.latitude;
  };
  // A hundredth of a degree is 1.1 km.
  expect(latitudeAfter(12.9, 10)).toBe(12.9);
  // 1.1 km from the known place is within the 1500 m of doubt, so 12.9 stays. The next fix is 3.3
  // km away, outside that doubt, and counts.
  expect(latitudeAfter(12.91, 1500)).toBe(12.9);
  expect(latitudeAfter(12.93, 1500)).toBe(12.93);
  // An accuracy of 50 m is under the 100 m where vagueness starts, so even this move of some 110 m
  // counts.
  expect(latitudeAfter(12.931, 50)).toBe(12.931);
});

// The two times lie on either side of the ten minutes after which the hook forgets the place.
it.each([
  ['goes on from there', 5, true],
  ['chooses their pickup', 600, false],
])('who has turned their location off while away %s after %p minutes', async (_, minutes, isKnown) => {
  mockIsOff = false;
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useRiderPosition, { wrapper });
  await act(() => new Promise(setImmediate));
  const place = { lat: 12.97, lng: 77.62, title: 'Home' };
  const served = { isServiceable: true, isMetroServiceable: true, isSubwayServiceable: true };
  const found = { city: 'bangalore', location: place, ...served, isCurrentLocationServiceable: true };
  act(() => void dispatch(sessionActions.sourceLocationResolved({ ...found, ptRestrictedHours: undefined })));

  act(() => void dispatch(sessionActions.setAppState('background')));
  mockIsOff = true;
  // The clock moves only after the app has gone to the background, so the hook sees the whole gap
  // on return.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + minutes * 60_000);
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  await act(() => new Promise(setImmediate));
  now.mockRestore();
  const { searchedSource, currentLocation, currentLocationCoords } = store.getState().session;
  expect([!!searchedSource, !!currentLocation, !!currentLocationCoords]).toEqual([isKnown, isKnown, isKnown]);
});
