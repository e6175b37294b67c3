import { cleanup } from '@testing-library/react-native/pure';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { ShuttleTicket } from './ShuttleTicket';

afterEach(cleanup);

test('when the booked time is over, the driver of a shuttle without a position can still be called', async () => {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  turn('setSwitch', 'noLiveData', true);
  renderInApp(<ShuttleTicket journey={journey} canGoBack />);
  expect(await rider.sees('shuttle-driver', 10_000)).toBe(true);
  await settled(Promise.resolve(turn('moveShuttle', 'atDrop')));
  expect(await rider.sees('shuttle-ticket-missing', 20_000)).toBe(true);
  expect(await rider.sees('shuttle-driver')).toBe(true);
});
