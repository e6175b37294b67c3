/*
 * Checks what the ticket still shows when its live data fails. Both tests sign a rider in, seed a
 * shuttle booking, reload its journey by id and render the ticket alone, then steer the mock
 * backend while the ticket stays open. The first ends the ride with live data switched off; the
 * second cuts all answers after a pickup time has appeared and restores them later.
 */
import { screen } from '@testing-library/react-native';
import { cleanup } from '@testing-library/react-native/pure';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { ShuttleTicket } from './ShuttleTicket';

const MINUTE_MS = 60_000;
afterEach(cleanup);

test('when the booked time is over, the driver of a shuttle without a position can still be called', async () => {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  // Turned before the ticket renders, so its first calls already run under the switch.
  turn('setSwitch', 'noLiveData', true);
  renderInApp(<ShuttleTicket journey={journey} canGoBack />);
  expect(await rider.sees('shuttle-driver', 10_000)).toBe(true);
  await settled(Promise.resolve(turn('moveShuttle', 'atDrop')));
  expect(await rider.sees('shuttle-ticket-missing', 20_000)).toBe(true);
  // A finished ride alone doesn't take the driver away: that also needs the booked drop to be more
  // than LATEST_MS ago.
  expect(await rider.sees('shuttle-driver')).toBe(true);
});

test('without an answer, the expected pickup goes after three looks, and the booked time never takes its place', async () => {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  await settled(Promise.resolve(turn('moveShuttle', 'far')));
  renderInApp(<ShuttleTicket journey={journey} canGoBack />);
  const expected = () => screen.getByTestId('shuttle-ticket-pickup-time').children.join('');
  await pass(6000);
  const time = expected();
  expect(time).toMatch(/^\d+:\d\d/);
  backend.answer('*', noNetwork);
  await pass(4000);
  // Four seconds of silence must not cost the time, while the further minute below must.
  expect(expected()).toBe(time);
  await pass(MINUTE_MS);
  expect(expected()).toBe('');
  backend.answer('*');
  await pass(10_000);
  expect(expected()).toMatch(/^\d+:\d\d/);
});
