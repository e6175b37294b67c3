import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, settled } from '@/testing/time';
import { refreshTransportData } from '../../network/load-transport-data';
import { useShuttleDestinationSearch } from './use-shuttle-destination-search';

afterEach(cleanupAsync);

test('for the way home, the stop of the morning comes first, and the others of the lines below it', async () => {
  await signedInRider();
  await settled(refreshTransportData());
  const standAt = (latitude: number | undefined, longitude: number | undefined) => {
    if (latitude && longitude)
      dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude } }));
    return renderHookInApp(() => useShuttleDestinationSearch({})).result;
  };
  const morning = standAt(12.9754, 77.6066);
  await eventually(() => expect(morning.current.places.length).toBeGreaterThan(1));
  const home = morning.current.booking.sourceStop?.name;
  const office = morning.current.places.at(-1);
  await act(async () => void (await settled(morning.current.handleCardPress(office ?? {}))));
  await cleanupAsync();

  const evening = standAt(office?.lat, office?.lng);
  await eventually(() => expect(evening.current.places.length).toBeGreaterThan(1));
  expect(evening.current.places[0]?.title).toBe(home);
  expect(evening.current.places.map(({ title }) => title)).not.toContain(office?.title);
});
