/*
 * Checks the bus card while its clock runs on: the stub backend gives three departures, and the
 * texts are read after set waits. The first part follows the countdown, the second the notice that
 * no bus is tracked.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { BusTransitInfoCard } from './BusTransitInfoCard';

afterEach(cleanupAsync);

test('the next buses are counted down while the rider chooses their tickets', async () => {
  await signedInRider();
  // It is 19:40 in India.
  const departures = ['19:44:00', '19:55:00', '20:10:00'];
  const timetable = departures.map(time => ({
    timeOfArrival: time,
    timeOfDeparture: time,
    serviceTierType: 'ORDINARY',
  }));
  backend.answer('GET /timetable/:route/stop/:stop/', { timetable });
  renderInApp(<BusTransitInfoCard routeCode="335E-UP" source={{ code: 'A', name: 'Domlur' } as never} />);
  await eventually(() => screen.getByText('4 min, 15 min'));
  await pass(6 * 60_000);
  // The 19:44 bus has left by 19:46, so the list moves on: 19:55 is 9 minutes away and 20:10 is
  // 24.
  screen.getByText('9 min, 24 min');
  expect(screen.queryByTestId('no-bus-tracked')).toBeNull();
  backend.answer('POST /multimodal/routeServiceability', { legs: [] });
  await pass(60_000);
  screen.getByText('Timetable only. No bus is tracked right now.');
  // A request that fails must not take away the notice that the empty answer brought.
  backend.answer('POST /multimodal/routeServiceability', noNetwork);
  await pass(60_000);
  screen.getByText('Timetable only. No bus is tracked right now.');
});
