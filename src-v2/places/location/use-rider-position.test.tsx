import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { useRiderPosition } from './use-rider-position';

const mockCoords = { latitude: 12.97, longitude: 77.62 };
jest.mock('./location-permission', () => ({ isLocationOff: async () => false }));
jest.mock('./prefetched-location', () => ({ getPrefetchedLocation: async () => ({ coords: mockCoords }) }));
jest.mock('./current-position', () => ({ getBestPossibleLocation: async () => undefined }));
jest.mock('@/platform/location/device-position', () => ({ devicePosition: { watch: () => () => {} } }));

it('keeps the position when a ride has ended, though the phone has not moved', async () => {
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useRiderPosition, { wrapper });
  await act(() => new Promise(setImmediate));
  expect(selectCurrentLocationCoords(store.getState())?.coords).toEqual(mockCoords);
  act(() => void dispatch(sessionActions.clearSession()));
  expect(selectCurrentLocationCoords(store.getState())?.coords).toEqual(mockCoords);
});
