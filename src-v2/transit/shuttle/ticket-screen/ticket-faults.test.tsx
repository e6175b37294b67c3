/*
 * Runs the ticket against a failing mock backend. The first test goes through the shared steps of
 * a shuttle ride once for each kind of fault; the second loses just the answer to a check-in and
 * follows the ticket until it learns the truth by itself.
 */
import { cleanup } from '@testing-library/react-native/pure';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { shuttleTicketWay as way } from '@/testing/ways/shuttle-ticket-way';
import { faults, insistOn } from '@/testing/ways/way';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { ShuttleTicket } from './ShuttleTicket';

afterEach(cleanup);

/** The ticket alone: the whole app around it would make these many times as slow. */
async function openTicket(before = () => {}) {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  // Runs after the seeding and the reload, so a fault set here strikes the ticket's calls and not
  // the preparation.
  before();
  renderInApp(<ShuttleTicket journey={journey} canGoBack />);
}

test.each(faults)('riding a shuttle: every call of the ticket fails once with %s', async fault => {
  await openTicket(() => turn('failEachOnce', fault));
  for (const step of way.steps) await insistOn(step, rider);
  await way.atEnd?.(rider);
});

test('who has checked in without hearing of it isn’t asked again once the ticket knows', async () => {
  await openTicket();
  turn('moveShuttle', 'near');
  await rider.sees('shuttle-ticket-check-in', 20_000);
  await rider.press('shuttle-ticket-check-in');
  turn(
    'failNext',
    'POST /multimodal/:journeyId/order/:legOrder/subleg/:subLegOrder/setOnboardedVehicleDetails',
    'answerLost',
  );
  await rider.press('shuttle-check-in-confirm');
  // With the network broken as well, the ticket can't learn that the check-in went through, so it
  // offers the retry.
  turn('setSwitch', 'network', 'broken');
  expect(await rider.sees('shuttle-check-in-retry', 60_000)).toBe(true);
  turn('setSwitch', 'network', 'okay');
  expect(await rider.sees('shuttle-ticket-checked-in', 60_000)).toBe(true);
  // Nothing was pressed since the network came back: the refreshed ticket alone has to remove the
  // retry.
  expect(await rider.sees('shuttle-check-in-retry')).toBe(false);
});
