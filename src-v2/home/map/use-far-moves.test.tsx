/*
 * Feeds positions through the real store into `useFarMoves` and checks that a jump beyond its
 * limit of 5000 metres calls the callback once.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { useFarMoves } from './use-far-moves';

const stand = (latitude: number, longitude: number) =>
  act(() => void dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude } })));

it('tells of a rider in another city, not of one who rides through town', () => {
  const onFarMove = jest.fn();
  renderHook(() => useFarMoves(onFarMove), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  stand(12.9716, 77.5946);
  // Roughly 2 km from the point before, so well under the limit.
  stand(12.99, 77.6);
  expect(onFarMove).not.toHaveBeenCalled();
  stand(25.5788, 91.8933);
  expect(onFarMove).toHaveBeenCalledTimes(1);
});
