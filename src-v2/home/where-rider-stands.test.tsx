import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { placeAt } from '@/places/resolve/place-at';
import { useWhereRiderStands } from './use-where-rider-stands';

jest.mock('@/places/resolve/place-at', () => ({ placeAt: jest.fn() }));
const look = placeAt as jest.Mock;

it('looks again after a failure, also while the rider moves on', async () => {
  jest.useFakeTimers();
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useWhereRiderStands, { wrapper });
  look.mockRejectedValue(new Error('offline'));
  const moveFor = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      const latitude = 12.9 + jest.now() / 1e9;
      await act(async () => {
        dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77.6 } }));
        await jest.advanceTimersByTimeAsync(1000);
      });
    }
  };
  await moveFor(1);
  expect(look).toHaveBeenCalledTimes(1);
  await moveFor(8);
  expect(look).toHaveBeenCalledTimes(3);

  look.mockResolvedValue({ location: { title: 'MG Road', serviceabilityCity: 'std:080' } });
  await moveFor(4);
  expect(store.getState().session.currentLocation?.title).toBe('MG Road');
  jest.useRealTimers();
});
