/*
 * Runs the home's held items and the tickets tab against a mock backend. The first tests check
 * that tickets and passes reach a phone that doesn't have them yet, at the start or when the rider
 * comes back to the app. Then a kept event ticket has to show up in both places, and the last two
 * tests deal with which ticket lies in front in the tab.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectTabs } from '@/config/selectors';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { keepTicket } from '@/events/tickets/kept-tickets';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { getCachedPurchasedPasses } from '@/transit/passes/pass-cache';
import { getCachedJourneyInfoFromMMKV } from '@/transit/tickets/offline-tickets';
import { HeldTickets } from './HeldTickets';
import { TicketsTab } from './TicketsTab';

afterEach(cleanupAsync);

/**
 * Leaves the ticket and the pass on the backend but not on the device.
 */
async function signInOnOtherPhone() {
  await startStory('home');
  await settled(seedLiveTickets(['metro']));
  givePass('GOLD', -9);
  // Emptied after the seeding, so that whatever the tests find must have been fetched.
  for (const key of ['PURCHASED_PASSES', 'cached_journeys'] as const) deleteItem(key);
}

test('whoever signs in on another phone finds their ticket and pass from home', async () => {
  await signInOnOtherPhone();
  dispatch(sessionActions.setOperatingCity('hubli'));
  renderInApp(<HeldTickets />);
  // The name is part of the compared pair so that a failure shows which item was missing.
  for (const held of ['held-pass', 'held-ticket-mock-journey-1'])
    expect([held, await rider.sees(held, 10_000)]).toEqual([held, true]);
});

test('where tabs lead to tickets and passes, too, they are on the phone before the network is lost', async () => {
  await signInOnOtherPhone();
  dispatch(sessionActions.setAppName('ulvo'));
  // Guards the premise: with these tabs HeldTickets shows neither tickets nor passes of its own,
  // so the caches are checked below instead of the screen.
  expect(selectTabs(store.getState())).toEqual(expect.arrayContaining(['TicketsTab', 'PassesTab']));
  renderInApp(<HeldTickets />);
  await pass(5000);
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
  expect(getCachedPurchasedPasses()?.data).toHaveLength(1);
});

test('what is bought on another phone is on this one as soon as the rider comes back to it', async () => {
  await startStory('home');
  dispatch(sessionActions.setOperatingCity('hubli'));
  renderInApp(<HeldTickets />);
  // Lets the first fetch end while there is nothing to find yet.
  await pass(20_000);
  // The app has to be in the background before the purchase, so that becoming active again counts
  // as a return and asks the backend once more.
  act(() => void dispatch(sessionActions.setAppState('background')));
  await settled(seedLiveTickets(['metro']));
  givePass('GOLD', -9);
  act(() => void dispatch(sessionActions.setAppState('active')));
  for (const held of ['held-pass', 'held-ticket-mock-journey-1'])
    expect([held, await rider.sees(held, 10_000)]).toEqual([held, true]);
});

test.each([
  ['home, in a city without the service for events', HeldTickets, 'hubli'],
  ['home, also where a shuttle’s ticket may fill the tickets tab', HeldTickets, 'kolkata'],
  ['the tickets tab, which isn’t empty then', TicketsTab, 'hubli'],
])('a ticket for a museum is found on %s', async (_, Place, city) => {
  await startStory('home');
  dispatch(sessionActions.setOperatingCity(city));
  renderInApp(<Place />);
  await pass(5000);
  // Nothing is kept yet, so a row that is seen later comes from keepTicket.
  expect(await rider.sees('held-event-tickets')).toBe(false);
  act(() =>
    keepTicket({
      amount: 95,
      amountWithCurrency: { amount: 95, currency: 'INR' },
      lat: 12.9,
      lon: 77.6,
      personId: 'rider',
      refundDetails: [],
      services: [],
      status: 'Booked',
      ticketPlaceId: 'museum',
      ticketPlaceName: 'City Science Museum',
      ticketShortId: 'T1',
      visitDate: new Date().toISOString().slice(0, 10),
    }),
  );
  expect(await rider.sees(/City Science Museum/, 5000)).toBe(true);
  expect(await rider.sees('no-tickets')).toBe(false);
  await rider.press('held-event-tickets');
});

test('a ticket that is asked for from home comes to the front again after another one was looked at', async () => {
  await startStory('home');
  await settled(seedLiveTickets(['bus', 'metro']));
  const asked = (chosenAt: number) => <TicketsTab journeyId="mock-journey-1" chosenAt={chosenAt} />;
  // The ticket in front isn't seen under this id, so finding the card of journey 2 means that
  // journey 1 is the open one.
  const isBelow = async (journey: string) =>
    expect(await rider.sees(`ticket-card-${journey}`, 10_000)).toBe(true);
  const { rerender } = renderInApp(asked(serverNow()));
  await isBelow('mock-journey-2');
  await pass(1000);
  await rider.press('ticket-card-mock-journey-2');
  await isBelow('mock-journey-1');
  await pass(1000);
  // The journey is the same as in the first request; the later chosenAt alone marks this as a new
  // one.
  rerender(asked(serverNow()));
  await isBelow('mock-journey-2');
});

test('a ticket that was just bought for later gives way to the one that is needed now', async () => {
  await startStory('home');
  await settled(seedLiveTickets(['bus', 'metro']));
  // Journey 1 is in front at first because it was just bought, which leaves journey 2 as the card
  // below.
  renderInApp(<TicketsTab journeyId="mock-journey-1" chosenAt={serverNow()} isNew />);
  expect(await rider.sees('ticket-card-mock-journey-2', 10_000)).toBe(true);
  await pass(1000);
  // Leaving and coming back ends that precedence: journey 2 moves to the front and journey 1
  // becomes the card.
  act(() => void dispatch(sessionActions.setAppState('background')));
  act(() => void dispatch(sessionActions.setAppState('active')));
  expect(await rider.sees('ticket-card-mock-journey-1', 10_000)).toBe(true);
});
