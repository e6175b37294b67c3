/*
 * Follows the note above the ticket lists through a purchase: the bank checks the payment, then
 * the paid ticket is awaited, then it is here. The first test does so on the live ticket screen
 * with different tickets in it, the second on the note alone with a ticket that is already loaded.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { seedLiveTickets, seedPastTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { forgetOrder, orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { AWAITED_PASSES, boughtIsAwaited, boughtIsHere } from '../../booking/purchase/ticket-orders-slice';
import { LiveTicketFlow } from '../../live-screens/tickets/LiveTicketFlow';
import { refreshTicket } from '../../tickets/spread-journey';
import { TicketPaymentNote } from './TicketPaymentNote';

// The waits below can last 20 seconds, far beyond Jest's default of 5 for a whole test.
jest.setTimeout(120_000);
afterEach(cleanupAsync);

const AT_BANK = /still checking a payment/;
const ON_ITS_WAY = /Your payment went through. Your ticket comes/;

// Each row has a name, what to seed, and a sign that the screen for it has loaded. The sign is
// awaited first, or a missing note could just mean a screen that isn't there yet.
test.each([
  ['none', () => {}, 'no-tickets'],
  ['a past one', () => seedPastTickets(), /^Past tickets$/],
  ['a shuttle’s, which fills the tab,', () => seedLiveTickets(['shuttle']), 'shuttle-ticket-screen'],
])('who has %s reads above it what becomes of the ticket that they have paid', async (_, seed, sign) => {
  await startStory('home');
  act(() => void dispatch(sessionActions.setAppName('rombuDuzar')));
  await settled(Promise.resolve(seed()));
  renderInApp(<LiveTicketFlow />);
  expect(await rider.sees(sign, 20_000)).toBe(true);

  // Takes one order through the three stages and tells for each whether the note was seen.
  async function reads(source: string, awaited: string) {
    act(() => {
      dispatch(orderOpened({ orderId: 'ORD-1', source }));
      dispatch(orderReached('ORD-1', 'withBank'));
    });
    const whilePaying = await rider.sees(AT_BANK, 1000);
    // The order has to be forgotten here, because the note puts an open payment before a missing
    // ticket and would keep its first text.
    act(() => {
      dispatch(forgetOrder('ORD-1'));
      dispatch(boughtIsAwaited(awaited));
    });
    const oncePaid = await rider.sees(ON_ITS_WAY, 1000);
    act(() => void dispatch(boughtIsHere(awaited)));
    return [whilePaying, oncePaid, await rider.sees('ticket-payment-note')];
  }
  // No cached journey has the id journey-1, so it counts as missing until boughtIsHere.
  // AWAITED_PASSES in the next line is skipped by the note.
  expect(await reads('journeyPayment', 'journey-1')).toEqual([true, true, false]);
  expect(await reads('passPayment', AWAITED_PASSES)).toEqual([false, false, false]);
});

test('a ticket that is there isn’t called missing, also while the app has yet to note its code', async () => {
  await startStory('home');
  const [journeyId = ''] = await settled(seedLiveTickets(['metro']));
  await settled(refreshTicket(journeyId));
  // Marks the ticket as awaited although it is loaded. The note must go by the cached journeys and
  // stay away.
  dispatch(boughtIsAwaited(journeyId));
  renderInApp(<TicketPaymentNote />);
  expect(await rider.sees('ticket-payment-note')).toBe(false);
});
