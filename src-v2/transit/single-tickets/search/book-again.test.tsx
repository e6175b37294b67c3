/*
 * Checks that booking a recent bus again leads to the screen that suits the tier of its route.
 * Each case loads the transport data, stores a booking from the first to the last stop of a
 * matching route, presses it in the rendered search and looks at the last navigation.
 */
import { navigate } from '@/app/routes/navigate';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { addRecentBooking } from '../../booking/recents/recent-bookings';
import { refreshTransportData } from '../../network/load-transport-data';
import { stopsOfRoute } from '../../network/route-stops';
import { getTransportData } from '../../network/transport-data-store';
import { SingleModeSearch } from './SingleModeSearch';

// Only `navigate` is replaced; the rest of the module stays real.
jest.mock('@/app/routes/navigate', () => ({
  ...jest.requireActual('@/app/routes/navigate'),
  navigate: jest.fn(),
}));

// The third column is the parameter that carries the boarding stop, since the two screens name it
// differently.
test.each([
  ['SHUTTLE', 'busTracking', 'sourceStop'],
  ['PREMIUM', 'busTracking', 'sourceStop'],
  ['ORDINARY', 'journeyDetails', 'originStop'],
])('a %s bus that is booked again leads to %s', async (tier, screen, start) => {
  await startStory('transit');
  await settled(refreshTransportData());
  const data = getTransportData();
  const route = data?.routes.find(each => each.serviceType === tier);
  if (!data || !route) throw new Error(`No route is ${tier}`);
  const [from, to] = [stopsOfRoute(data, route).at(0), stopsOfRoute(data, route).at(-1)];
  addRecentBooking(
    'BUS',
    {
      fromStopCode: from?.code ?? '',
      fromStopName: from?.name ?? '',
      toStopCode: to?.code ?? '',
      toStopName: to?.name ?? '',
      routeCode: route.code,
      price: 70,
      frequency: 1,
      updatedAt: new Date().toISOString(),
    },
    { maxCachedBookingsPerVehicleType: 5, ttlMs: 1 },
  );
  // The booking must be stored by now, because the search reads the cached bookings while it
  // renders.
  renderInApp(<SingleModeSearch />);
  await rider.press('3504291b-0a52-482b-b5d1-78f82887c52b');
  const ride = { routeCode: route.code, [start]: { code: from?.code }, destinationStop: { code: to?.code } };
  expect(jest.mocked(navigate).mock.lastCall).toMatchObject([screen, ride]);
});
