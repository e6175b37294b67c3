/*
 * Checks that what was paid for reaches the device even if the first load fails or brings no code.
 * The tests let the backend answer badly, start the collecting, then change the answer and move
 * the clock on, so the retries have to find it. They look at the cache on the device, at the
 * journey being followed and at the number of calls. A restart is played by rendering
 * ResumeTicketOrders, which has just the store to go by.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { decodeJourneyInfoResp, type JourneyInfoResp } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { answer } from '@/app/http/answer';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { ordersOnScreen } from '@/payments/orders/follow-left';
import type { OrderPayment } from '@/payments/orders/order-status';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { journeyActions } from '../../journey/journey-slice';
import { legLines } from '../../legs/leg-ends';
import { journeyLookedAt } from '../../live/followed-journey';
import { getCachedPurchasedPasses } from '../../passes/pass-cache';
import { addJourneyToMMKV, getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';
import { ResumeTicketOrders } from '../purchase/ResumeTicketOrders';
import { boughtIsAwaited, selectAwaited } from '../purchase/ticket-orders-slice';
import { collectTickets, PASS_PURCHASE, settleSuccess } from './settle-order';

const INFO = 'GET /multimodal/:id/booking/info';
/**
 * Skips the sample's first leg: the journeys below consist of the second one alone.
 */
const [, leg] = metroJourney.legs;
/**
 * `contents` is spread after the empty `routeInfo`, so a test that passes its own lines replaces
 * it.
 */
const journeyWith = (bookingStatus: object, contents: object = {}) => ({
  ...metroJourney,
  createdAt: new Date().toISOString(),
  journeyStatus: 'CONFIRMED',
  legs: [{ ...leg, bookingStatus, legExtraInfo: { tag: 'Metro', contents: { routeInfo: [], ...contents } } }],
});

/**
 * The validity ends 3,600,000 ms, or one hour, after the call, so the ticket hasn't run out when
 * the app loads it.
 */
function issued(code = 'the code') {
  const ticketValidity = [new Date(Date.now() + 3_600_000).toISOString()];
  const ticket = { tickets: [code], ticketValidity };
  return journeyWith({ tag: 'FRFSTicket', contents: 'ACTIVE' }, ticket);
}
afterEach(cleanupAsync);

/**
 * The whole cache as text, so that a code is found at whatever depth it is stored.
 */
const onDevice = () => JSON.stringify(getCachedJourneyInfoFromMMKV());

test.each([
  ['whose journey doesn’t load after the payment', noNetwork],
  [
    'that is issued a while after the payment',
    () => journeyWith({ tag: 'FRFSBooking', contents: 'CONFIRMING' }),
  ],
])(
  'a ticket %s comes to the device with its code, wherever the rider has gone, and its journey is followed',
  async (_, atFirst) => {
    freshApp();
    backend.answer(INFO, atFirst);
    await settled(collectTickets(metroJourney.journeyId));
    await pass(20_000);
    backend.answer(INFO, issued());
    await pass(60_000);
    expect(onDevice()).toContain('the code');
    expect(store.getState().session.liveJourneyId).toBe(metroJourney.journeyId);
    // Once the code is there the retries have to stop: a further minute must add nothing to this
    // count.
    const calls = backend.calls(INFO).length;
    await pass(60_000);
    expect(backend.calls(INFO)).toHaveLength(calls);
  },
);

// The last two columns before the flag say when the rider set out on 'before' and which journey
// has to be live in the end. The rule: a bought journey takes over unless the rider set out on
// another after paying.
test.each([
  ['is led there also where it loads only later', 'before they paid', metroJourney.journeyId],
  ['and goes yet another since then, stays on that when it loads', 'after the bank’s answer', 'before'],
  ['and goes yet another before the bank answers, stays on that', 'before the bank’s answer', 'before'],
  ['does so also where the app is closed before it loads', 'before the bank’s answer', 'before', true],
])('who has bought another way %s', async (_, begun, followed, isClosed = false) => {
  freshApp();
  // Both journeys get these same lines, and a leg without lines adds none.
  const routeInfo = answer(decodeJourneyInfoResp)(metroJourney).legs.flatMap(each => legLines(each) ?? []);
  const before = {
    ...journeyWith({ tag: 'FRFSTicket', contents: 'ACTIVE' }, { routeInfo }),
    journeyId: 'before',
    startTime: new Date().toISOString(),
  };
  dispatch(journeyActions.setJourneyResp({ id: 'before', payload: before as unknown as JourneyInfoResp }));
  dispatch(sessionActions.setLiveJourneyId('before'));
  if (begun === 'before they paid') journeyLookedAt('before');
  await pass(1000);
  // The pauses keep the moments apart. With the start at 0 s, payment is at 1 s. A look at 0 s is
  // older than the payment, so the bought journey takes over; a look at 2 s is newer, so 'before'
  // stays.
  const paidAt = serverNow();
  await pass(1000);
  if (begun === 'before the bank’s answer') journeyLookedAt('before');
  await pass(1000);
  backend.answer(INFO, noNetwork);
  await settled(collectTickets(metroJourney.journeyId, undefined, paidAt));
  await pass(20_000);
  // Runs in each case. For 'after the bank’s answer' it is the first look at that journey, and
  // counts as setting out on it. In the first case it is a repeated look, and the expected result
  // shows that this doesn't hold the bought journey back.
  journeyLookedAt('before');
  expect(store.getState().session.liveJourneyId).toBe('before');
  // The time of payment has to outlast the restart. It does because bringToDevice keeps it in the
  // store's awaited entry, and reads it from there when the journey loads at last.
  if (isClosed) {
    ordersOnScreen.add(metroJourney.journeyId);
    await pass(10_000);
    ordersOnScreen.clear();
    renderInApp(<ResumeTicketOrders />);
  }
  backend.answer(
    INFO,
    journeyWith({ tag: 'FRFSTicket', contents: 'ACTIVE' }, { routeInfo, tickets: ['code'] }),
  );
  await pass(30_000);
  expect(store.getState().session.liveJourneyId).toBe(followed);
});

test('a ticket that is bought for a journey with another one comes to the device, too', async () => {
  freshApp();
  const first = issued();
  // The device already holds this journey with a valid code, so having some ticket for it mustn't
  // pass for having the new one.
  addJourneyToMMKV(first as unknown as JourneyInfoResp);
  backend.answer(INFO, noNetwork);
  await settled(collectTickets(metroJourney.journeyId));
  const [second] = issued('the second code').legs;
  backend.answer(INFO, { ...first, legs: [...first.legs, second] });
  await pass(30_000);
  expect(onDevice()).toContain('the second code');
});

test('a ticket that hadn’t reached the device when the app was closed comes at the next start', async () => {
  freshApp();
  // The entry that bringToDevice writes before its first attempt, and so what an app closed too
  // early leaves behind.
  dispatch(boughtIsAwaited(metroJourney.journeyId));
  backend.answer(INFO, issued());
  renderInApp(<ResumeTicketOrders />);
  await pass(5000);
  expect(onDevice()).toContain('the code');
});

test('a ticket that hasn’t come within a day is no longer waited for, after a restart neither', async () => {
  freshApp();
  dispatch(boughtIsAwaited(metroJourney.journeyId));
  // 25 hours is just past the one day that a purchase is waited for. The entry then no longer
  // counts as awaited, so nothing is loaded, and bringToDevice removes it: hence no calls and an
  // empty list.
  jest.setSystemTime(Date.now() + 25 * 3_600_000);
  backend.answer(INFO, noNetwork);
  renderInApp(<ResumeTicketOrders />);
  await pass(30_000);
  expect([backend.calls(INFO), selectAwaited(store.getState())]).toEqual([[], {}]);
});

test('a pass that doesn’t load after the payment comes to the device later', async () => {
  await startStory('my-pass');
  backend.answer('GET /multimodal/pass/list', noNetwork);
  // The payment can be empty, as the domain type alone tells that a pass was bought.
  await settled(settleSuccess({} as OrderPayment, PASS_PURCHASE));
  await pass(10_000);
  // Guards the test itself: were the pass on the device by now, its arrival below would prove
  // nothing.
  expect(getCachedPurchasedPasses()?.data ?? []).toEqual([]);
  backend.answer('GET /multimodal/pass/list');
  await pass(20_000);
  expect(getCachedPurchasedPasses()?.data).toHaveLength(1);
});
