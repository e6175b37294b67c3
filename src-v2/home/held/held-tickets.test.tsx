import { cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { HeldTickets } from './HeldTickets';

afterEach(cleanupAsync);

test('whoever signs in on another phone finds their ticket and pass from home', async () => {
  await startStory('home');
  dispatch(sessionActions.setOperatingCity('hubli'));
  await settled(seedLiveTickets(['metro']));
  givePass('GOLD', -9);
  for (const key of ['PURCHASED_PASSES', 'cached_journeys'] as const) deleteItem(key);
  renderInApp(<HeldTickets />);
  for (const held of ['held-pass', 'held-ticket-mock-journey-1'])
    expect([held, await rider.sees(held, 10_000)]).toEqual([held, true]);
});
