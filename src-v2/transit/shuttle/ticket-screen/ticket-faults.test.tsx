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

// The ticket alone: the whole app around it would make these many times as slow.
test.each(faults)('riding a shuttle: every call of the ticket fails once with %s', async fault => {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  turn('failEachOnce', fault);
  renderInApp(<ShuttleTicket journey={journey} canGoBack />);
  for (const step of way.steps) await insistOn(step, rider);
  await way.atEnd?.(rider);
});
