/*
 * Takes one signed-in rider through four visits to the destination search and checks which places
 * each visit offers. A visit unmounts the earlier hook, puts the rider somewhere, mounts the hook
 * anew and waits for a source stop. What carries over therefore lives outside the hook, and the
 * visits depend on their order.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, settled } from '@/testing/time';
import { refreshTransportData } from '../../network/load-transport-data';
import { useShuttleDestinationSearch } from './use-shuttle-destination-search';

afterEach(cleanupAsync);

test('what the rider pressed stands alone the next time, and gives way to all stops once they are there', async () => {
  await signedInRider();
  await settled(refreshTransportData());
  const standAt = async (latitude = 0, longitude = 0) => {
    await cleanupAsync();
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude } }));
    const { result } = renderHookInApp(() => useShuttleDestinationSearch({}));
    await eventually(() => expect(result.current.booking.sourceStop).toBeDefined());
    return {
      search: () => result.current,
      titles: () => result.current.places.map(({ title }) => title),
      press: (place = result.current.places.at(-1)) =>
        act(async () => void (await settled(result.current.handleCardPress(place ?? {})))),
    };
  };
  const morning = await standAt(12.9754, 77.6066);
  await eventually(() => expect(morning.titles().length).toBeGreaterThan(1));
  // Taken before the press: the last place, which is also the one that press() picks by default.
  const office = morning.search().places.at(-1);
  await morning.press();

  const nextDay = await standAt(12.9754, 77.6066);
  expect(nextDay.titles()).toEqual([office?.title]);
  act(() => nextDay.search().handleSourcePress());
  // With the source field active, the first place offered becomes the start, and the search moves
  // on to the destination.
  const start = nextDay.search().places[0];
  await nextDay.press(start);
  expect(nextDay.search()).toMatchObject({
    activeField: 'destination',
    booking: { source: { title: start?.title } },
  });

  const evening = await standAt(office?.lat, office?.lng);
  await eventually(() => expect(evening.titles()).not.toContain(office?.title));

  // 0.004 degrees of latitude is roughly 445 metres: near, but no longer there.
  const nearTheOffice = await standAt((office?.lat ?? 0) + 0.004, office?.lng);
  expect(nearTheOffice.titles()).toContain(office?.title);
});
