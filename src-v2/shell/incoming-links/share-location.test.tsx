import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { useShareLocation } from './use-share-location';

jest.mock('@/places/resolve/resolve-place', () => ({ getLocationObjectAndServiceability: jest.fn() }));
jest.mock('./open-home', () => ({ openHome: async () => undefined }));

it('rides to the place that was shared last, whichever is found last', async () => {
  const found: ((place: object) => void)[] = [];
  const find = getLocationObjectAndServiceability as jest.Mock;
  find.mockImplementation(() => new Promise(resolve => found.push(resolve)));
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  renderHook(useShareLocation, { wrapper });
  for (const lat of [12.9, 13.1])
    await act(async () => void dispatch(sessionActions.setLocationFromIntent({ lat, lon: 77.6 })));

  await act(async () => found[1]?.({ location: { title: 'Second', lat: 13.1, lng: 77.6 } }));
  await act(async () => found[0]?.({ location: { title: 'First', lat: 12.9, lng: 77.6 } }));
  expect(store.getState().session.searchedStops).toMatchObject([{ title: 'Second' }]);
});
