import { cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectTabs } from '@/config/selectors';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { getCachedPurchasedPasses } from '@/transit/passes/data/pass-cache';
import { getCachedJourneyInfoFromMMKV } from '@/transit/tickets/offline-tickets';
import { HeldTickets } from './HeldTickets';

afterEach(cleanupAsync);

async function signInOnOtherPhone() {
  await startStory('home');
  await settled(seedLiveTickets(['metro']));
  givePass('GOLD', -9);
  for (const key of ['PURCHASED_PASSES', 'cached_journeys'] as const) deleteItem(key);
}

test('whoever signs in on another phone finds their ticket and pass from home', async () => {
  await signInOnOtherPhone();
  dispatch(sessionActions.setOperatingCity('hubli'));
  renderInApp(<HeldTickets />);
  for (const held of ['held-pass', 'held-ticket-mock-journey-1'])
    expect([held, await rider.sees(held, 10_000)]).toEqual([held, true]);
});

test('where tabs lead to tickets and passes, too, they are on the phone before the network is lost', async () => {
  await signInOnOtherPhone();
  dispatch(sessionActions.setAppName('ulvo'));
  expect(selectTabs(store.getState())).toEqual(expect.arrayContaining(['TicketsTab', 'PassesTab']));
  renderInApp(<HeldTickets />);
  await pass(5000);
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
  expect(getCachedPurchasedPasses()?.data).toHaveLength(1);
});
