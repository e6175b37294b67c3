/*
 * Drives the whole app against the mock backend, first to buy numbered seats and then to move a
 * booked ticket to another seat or day. The open helper walks from a story to the seat layout;
 * after that a test presses seats, changes how the backend answers and lets time pass. Many of the
 * moves lose their answer, so leaveMoveBehind and moveAgain set up a rider who left, or who wishes
 * again, while the outcome is still being checked. Results are read from toasts, the current
 * route, the store and the requests that were sent.
 */
import { cleanupAsync, fireEvent, screen, within } from '@testing-library/react-native';
import { act } from 'react';
import { closeScreens, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dispatch, store } from '@/app/store/store';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { freeSeats } from '@/devtools/mock-backend/tickets/trip-seats';
import { streetLeg } from '@/devtools/mock-backend/transit/journeys/legs';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { closePaymentPage } from '@/testing/payment-page';
import { renderApp, renderHookInApp } from '@/testing/render';
import { pressWithin, rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { selectBusMissedState, setBusMissed } from '../../bus-tracking/flow/bus-missed-slice';
import { selectLiveJourney } from '../../journey/live-journey-slice';
import { stepperIds } from '../../legs/passengers/Stepper';
import { journeyActionsFor } from '../../live/engine/journey-actions';
import { refreshTicket } from '../../tickets/spread-journey';
import { useFrfsReschedule } from '../reschedule/use-frfs-reschedule';

jest.setTimeout(180_000);

/**
 * These patterns name calls for the testing backend. The failNext turns further down spell the
 * same reschedule path with other parameter names, so the two forms can't be swapped without a
 * look at who takes them.
 */
const CONFIRM = 'POST /frfs/quote/v2/:id/confirm';
const MOVE = 'POST /multimodal/:id/order/:leg/reschedule';
const JOURNEY = 'GET /multimodal/:id/booking/info';
const TICKETS = 'GET /rideBooking/listV2';
/**
 * Matches one digit and a letter from A to D, such as 1A. It finds free seats because a seat that
 * gets taken no longer shows its label, which the first test checks.
 */
const FREE = /^\d[A-D]$/;

/**
 * Comparing the sign together with the result makes a failure say which sign didn't appear, where
 * a bare true or false would not.
 */
const sees = async (sign: Sign, withinMs = 20_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
const freeLabels = () => screen.queryAllByText(FREE).map(({ props }) => String(props.children));
const isChosen = (label: string) => screen.getByTestId(`seat-${label}`).props.accessibilityState?.checked;

/**
 * Each sign of the way is awaited before it is pressed, since the screen that holds it may still
 * be loading.
 */
async function open(story: string, ...way: Sign[]) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', story)));
  for (const sign of way) {
    await sees(sign);
    await rider.press(sign);
  }
  // Tests read the free labels straight after this without waiting, so the layout has to be there
  // before open returns.
  await sees('seat-layout');
}

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});
afterEach(cleanupAsync);

test('a seat that someone else takes is dropped from the choice, and two quick presses book once', async () => {
  await open('bus-premium', 'premium-book-button');
  const [first = '', second = ''] = freeLabels();
  expect(screen.getByTestId(`seat-${first}`).props.accessibilityLabel).toMatch(/for women only$/);
  await rider.press(`seat-${first}`);
  await rider.press(`seat-${second}`);
  await sees('journey-info-pay-button');
  // Switched on only after both seats are chosen, so that the loss comes to light while booking
  // and not while choosing.
  turn('setSwitch', 'ticketConfirmation', 'seatTaken');
  // The button is looked up once and pressed twice with no wait between, so the second press comes
  // before the first booking can be answered. The single confirmation expected below shows that it
  // had no effect.
  const pay = screen.getByTestId('journey-info-pay-button');
  fireEvent.press(pay);
  fireEvent.press(pay);
  await eventually(() => expect(toasts()).toContain('Selected seat is no longer available.'));
  await eventually(() => expect(freeLabels()).not.toContain(first));
  // Only the lost seat leaves the choice. The other stays chosen, so the next press books it
  // alone, with a quantity of 1.
  expect([isChosen(first), isChosen(second)]).toEqual([false, true]);
  expect(backend.calls(CONFIRM)).toHaveLength(1);

  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  expect(backend.bodies(CONFIRM).at(-1)).toMatchObject({
    ticketQuantity: 1,
    offered: [{ quantity: 1, seatIds: [`mock-seat-${second}`] }],
  });
  await closePaymentPage();
});

test('a child travels on a numbered seat at a child’s fare', async () => {
  await open('bus-premium', 'premium-book-button');
  const [first = '', second = ''] = freeLabels();
  await rider.press(`seat-${first}`);
  await rider.press(`seat-${second}`);
  await rider.press('ticket-passengers');
  await sees('ticket-selector');
  // Two seats stay two passengers: raising the children by one leaves one adult.
  await pressWithin(/^category-.-CHILD/, stepperIds.increase);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  // Seats go to the passengers in the order in which they were chosen, here the first to the adult
  // and the second to the child. The ticketQuantity of 2 counts both, and childTicketQuantity
  // tells how many of them are children.
  expect(backend.bodies(CONFIRM).at(-1)).toMatchObject({
    ticketQuantity: 2,
    childTicketQuantity: 1,
    offered: [
      { quoteCategoryId: 'mock-category-ADULT', quantity: 1, seatIds: [`mock-seat-${first}`] },
      { quoteCategoryId: 'mock-category-CHILD', quantity: 1, seatIds: [`mock-seat-${second}`] },
    ],
  });
  await closePaymentPage();
});

test.each([
  ['whose payment page was closed', 0],
  ['whose booking was answered too late', 25_000],
])('a seat %s is kept for its rider, who can still pay it', async (_, answeredAfterMs) => {
  await open('bus-premium', 'premium-book-button');
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  await sees('journey-info-pay-button');
  if (answeredAfterMs) backend.delay(CONFIRM, answeredAfterMs);
  await rider.press('journey-info-pay-button');
  // With a delay of 25,000 ms this lets 27,000 ms pass, so the late answer has arrived before the
  // seat is looked at. Without a delay the payment page itself is the sign to go on.
  if (answeredAfterMs) await pass(answeredAfterMs + 2000);
  else await sees('payment_page_pay');
  await closePaymentPage();
  expect(isChosen(seat)).toBe(true);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  // The second press led to the payment page without another confirmation, so it took up the
  // booking that was already there.
  expect(backend.calls(CONFIRM)).toHaveLength(1);
  await closePaymentPage();
});

test('a booked seat moves once, only when another is chosen, and the ticket shows it', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  // Marked as missed beforehand, so that the check after the move can show that moving clears the
  // mark.
  dispatch(setBusMissed({ journeyId: 'mock-journey-1' }));
  const confirm = () => screen.getByTestId('premium-seat-selection-reschedule');
  // No seat is chosen yet, so this press mustn't send anything.
  fireEvent.press(confirm());
  expect(backend.calls(MOVE)).toEqual([]);

  const [seat = '', other = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  // The ticket holds one seat, so a second choice runs into the limit: the rider gets a toast and
  // the first seat stays chosen.
  await rider.press(`seat-${other}`);
  expect(toasts().at(-1)).toBe('SeatLimitOfBooking');
  expect(isChosen(other)).toBe(false);
  const button = confirm();
  fireEvent.press(button);
  fireEvent.press(button);
  await sees('reschedule-done');
  expect(selectBusMissedState(store.getState(), 'mock-journey-1')).toBeUndefined();
  expect(backend.bodies(MOVE)).toMatchObject([
    { offered: [{ category: 'ADULT', seatIds: [`mock-seat-${seat}`] }] },
  ]);
  await pass(1600);
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen'));
  await eventually(() => expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat)));
});

test('of two seats, the one that moves to another day stays on screen', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-day-Tomorrow', 'premium-book-button');
  // A second premium ticket is seeded and loaded into the app before the move, so that there is
  // another one which the screen could wrongly turn to.
  const [otherId = ''] = await settled(seedLiveTickets(['premium']));
  await settled(refreshTicket(otherId));
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  await rider.press('premium-seat-selection-reschedule');
  await sees('reschedule-done');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen'));
  await pass(5000);
  // getByTestId throws when several elements match, so this also proves that just one ticket seat
  // is on screen, five seconds after the return.
  expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat));
});

test('a ticket that was opened from the list shows the trip and the seat to which it has moved', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'premium-ticket')));
  await sees('reschedule-ticket');
  // Going through the list changes where the move ends: the rider is led back to showTicketScreen
  // and not to the home tab.
  await act(async () => navigate('ticketHistory'));
  for (const sign of ['ticket-card-mock-journey-1', 'reschedule-ticket', 'premium-book-button']) {
    await sees(sign);
    await rider.press(sign);
  }
  await sees('seat-layout');
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  await rider.press('premium-seat-selection-reschedule');
  await sees('reschedule-done');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('showTicketScreen'));
  await pass(2000);
  // The search is kept to this screen, so that a ticket seat rendered by another one can't be
  // taken for it.
  const ticket = within(screen.getByTestId('show-ticket-screen'));
  expect(ticket.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat));
});

test.each([
  ['Today', 'RIDEREACHEDDESTINATION'],
  ['Tomorrow', 'VEHICLEISARRIVING'],
])(
  'who went by other means is still to board the bus of %s, and to walk there on another day',
  async (day, walk) => {
    await open('premium-ticket', 'reschedule-ticket', `premium-day-${day}`, 'premium-book-button');
    const [journey] = storedJourneys.all();
    const [ride] = journey?.legs ?? [];
    if (!journey || !ride) throw new Error('There is no ticket');
    // The stored journey becomes a ride followed by a walk that starts and ends at the stop where
    // the ride ends, which gives the move two kinds of leg to deal with.
    storedJourneys.save({ ...journey, legs: [ride, streetLeg('Walk', ride.to, ride.to)] });
    // Both legs are reported as finished before the move, so any leg that is open afterwards was
    // reopened by it.
    for (const leg of ['0', '1'])
      await settled(journeyActionsFor(journey.id).updateLegStatus(leg, 'RIDEREACHEDDESTINATION'));
    const [seat = ''] = freeLabels();
    await rider.press(`seat-${seat}`);
    await rider.press('premium-seat-selection-reschedule');
    await sees('reschedule-done');
    // The bus is to be boarded again on either day. The walk keeps its finished state for a move
    // within today and starts afresh for tomorrow.
    expect(selectLiveJourney(store.getState(), journey.id).progress).toMatchObject({
      0: { userState: 'WAITING', vehicleState: 'VEHICLEISARRIVING' },
      1: { vehicleState: walk },
    });
  },
);

test('a move whose answer is lost is sent again under its id, and told as done', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  backend.answer(MOVE, noNetwork);
  await rider.press(FREE);
  await rider.press('premium-seat-selection-reschedule');
  await pass(5000);
  // Five seconds without an answer aren't a failure yet: the app can't know whether the backend
  // has made the move.
  expect(await rider.sees('reschedule-failed')).toBe(false);
  backend.answer(MOVE);
  await sees('reschedule-done');
  // All sends of the move carry one request id, so the set shrinks to a single entry. A new id for
  // a repeat would make it look like a second move.
  expect(new Set(backend.sent(MOVE).map(({ headers }) => headers.get('x-client-request-id'))).size).toBe(1);
});

test('a move whose answer is lost is told as done after a minute without a line, and never as failed', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  await rider.press(FREE);
  // Unlike noNetwork, this fault lets the backend make the move and loses only the answer, which
  // is why the end has to be success.
  turn('failNext', 'POST /multimodal/:journeyId/order/:legOrder/reschedule', 'answerLost');
  await rider.press('premium-seat-selection-reschedule');
  turn('setSwitch', 'network', 'broken');
  await pass(60_000);
  expect(await rider.sees('reschedule-failed')).toBe(false);
  // After a minute the outcome is still open, but the rider is offered a way out and needn't wait
  // on this screen.
  expect(await rider.sees('reschedule-exit')).toBe(true);
  turn('setSwitch', 'network', 'okay');
  await sees('reschedule-done');
});

test('a ticket that has moved without a line says that the new time is to come, and never the old one', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-day-Tomorrow', 'premium-book-button');
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  // Every call fails except the move itself, so the app learns that the ticket has moved but can't
  // load its new trip.
  backend.answer('*', noNetwork);
  backend.answer(MOVE);
  await rider.press('premium-seat-selection-reschedule');
  await sees('reschedule-done');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen'));
  await sees('new-trip-to-come');
  // Half a minute without a line mustn't bring the old trip back in place of the notice.
  await pass(30_000);
  expect(await rider.sees('premium-bus-ticket')).toBe(false);
  backend.answer('*');
  await eventually(() => expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat)));
  expect(await rider.sees('new-trip-to-come')).toBe(false);
});

test('a seat that has moved within its bus is known from any list, also when the line is gone again', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  backend.answer('*', noNetwork);
  backend.answer(MOVE);
  await rider.press('premium-seat-selection-reschedule');
  await sees('new-trip-to-come');
  act(() => navigate('ticketHistory'));
  backend.answer('*');
  // Waits until the list has loaded the new trip, because the line goes again right after this and
  // the home tab then has to show the seat from what the list brought.
  await eventually(() => expect(screen.getByText(/^Trip on /)).toBeTruthy(), 30_000);
  backend.answer('*', noNetwork);
  act(() => navigate('ticketsTab_homeScreen'));
  await eventually(() => expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat)));
});

/** The rider goes back while nobody can tell whether their ticket has moved. */
async function leaveMoveBehind(isMoved = true) {
  await open('premium-ticket', 'reschedule-ticket', 'premium-day-Tomorrow', 'premium-book-button');
  const [seat = ''] = freeLabels();
  await rider.press(`seat-${seat}`);
  // Cut off before the press, the request doesn't reach the backend and the ticket stays as it
  // was. Otherwise the line holds until the press, and only the answer gets lost.
  if (!isMoved) backend.answer('*', noNetwork);
  turn('failNext', 'POST /multimodal/:journeyId/order/:legOrder/reschedule', 'answerLost');
  await rider.press('premium-seat-selection-reschedule');
  // From here on the app can't ask how the move ended, so the rider leaves with the question open.
  backend.answer('*', noNetwork);
  await sees('reschedule-exit', 60_000);
  await rider.press('reschedule-exit');
  return seat;
}

test.each([
  ['has moved', true],
  ['wasn’t moved', false],
])('who goes back while a move is being checked is told that their ticket %s', async (_, isMoved) => {
  const seat = await leaveMoveBehind(isMoved);
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen'));
  const news = () => toasts().filter(text => text?.startsWith('Reschedule'));
  // Nothing may be told while the outcome is unknown; the news comes once, after the line is back.
  expect(news()).toEqual([]);
  backend.answer('*');
  await eventually(() => expect(news()).toEqual([isMoved ? 'RescheduleSuccessful' : 'RescheduleFailed']));
  if (isMoved)
    await eventually(() => expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat)));
});

/** The rider wishes for the same move again, or for another seat. */
function moveAgain(isOtherSeat = false) {
  // Takes the wish from the first move that was sent. Split at its slashes, a path shaped like
  // MOVE has the journey's id at index 2 and the leg's order at index 4.
  const [{ call = '', body } = {}] = backend.sent(MOVE);
  const wish = { ...body, journeyId: call.split('/')[2], legOrder: Number(call.split('/')[4]) };
  // The last free seat of the trip, where leaveMoveBehind takes the first one on screen, so that
  // the wish differs from the earlier one.
  if (isOtherSeat) wish.offered = [{ category: 'ADULT', seatIds: freeSeats(wish.tripId).slice(-1) }];
  const { result } = renderHookInApp(() => useFrfsReschedule(wish));
  act(() => void result.current.onConfirm());
  // Returns a function and not the status itself, because result.current is replaced on each
  // render and a copied value would go stale.
  return () => result.current.rescheduleStatus;
}

test('a move that is wished for again while the first try is being checked isn’t checked for good', async () => {
  await leaveMoveBehind();
  const status = moveAgain();
  await pass(60_000);
  // Still loading after a minute offline; only when the backend answers again can the repeated
  // wish end, and it has to end as success.
  expect(status()).toBe('loading');
  backend.answer('*');
  await eventually(() => expect(status()).toBe('success'));
});

test('a ticket that is moved again while the first try is being checked has only the latest wish told', async () => {
  await leaveMoveBehind(false);
  backend.answer('*');
  // The check of the first try keeps failing, so its outcome is still open when the second wish
  // succeeds.
  backend.answer(JOURNEY, refusal(502));
  const status = moveAgain(true);
  await eventually(() => expect(status()).toBe('success'));
  backend.answer(JOURNEY);
  // Ten minutes give the older check ample time to finish after the journey can be read again. Its
  // result is out of date by then, so no toast may tell it.
  await pass(10 * 60_000);
  expect(toasts().filter(text => text?.startsWith('Reschedule'))).toEqual([]);
});

test.each([
  ['gets lost while others get through', noNetwork, 10, 'RescheduleSuccessful'],
  ['is answered with an error', refusal(502), 30, 'RescheduleUnknown'],
])('a move whose check %s is asked about ever more seldom', async (_, fault, minutes, news) => {
  await leaveMoveBehind();
  backend.answer('*');
  backend.answer(JOURNEY, fault);
  // Earlier requests are forgotten, so the limit below counts just the checks made during the
  // wait.
  backend.forgetSent();
  await pass(minutes * 60_000);
  // At most 25 checks in 10 minutes is one per 24 seconds on average, and in 30 minutes one per 72
  // seconds. A short fixed interval would go over that.
  expect(backend.sent(JOURNEY).length).toBeLessThanOrEqual(25);
  backend.answer(JOURNEY);
  // The checks are far apart by now, so the wait has to be long enough for the next one to come
  // round.
  await eventually(() => expect(toasts()).toContain(news), 80_000);
});

test('a move that went through unheard shows on its ticket also where a later one is refused', async () => {
  const seat = await leaveMoveBehind();
  backend.answer('*');
  // Both calls that could reveal the first move are refused, so the app still doesn't know of it
  // when the second one is turned down.
  for (const call of [JOURNEY, TICKETS]) backend.answer(call, refusal(502));
  backend.answer(MOVE, refusal(400, 'RESCHEDULE_LIMIT', 'This ticket has been moved as often as it can be.'));
  for (const sign of ['reschedule-ticket', 'premium-day-Today', 'premium-book-button', FREE])
    await rider.press(sign);
  for (const sign of ['premium-seat-selection-reschedule', 'reschedule-exit']) await rider.press(sign);
  await pass(20_000);
  for (const call of [JOURNEY, TICKETS]) backend.answer(call);
  // The refusal concerns the later move alone. Once the calls work again, the ticket has to show
  // the seat from the first.
  await eventually(
    () => expect(screen.getByTestId('ticket-seat')).toHaveTextContent(new RegExp(seat)),
    2 * 60_000,
  );
});

test('an earlier refusal doesn’t come back over a later success', async () => {
  await leaveMoveBehind(false);
  backend.answer('*');
  await eventually(() => expect(toasts()).toContain('RescheduleFailed'));
  backend.answer(MOVE, noNetwork);
  const status = moveAgain(true);
  await pass(3000);
  backend.answer(MOVE);
  await eventually(() => expect(status()).toBe('success'));
  await pass(2000);
  // Exactly one: the toast from the first try, which had been told before the second wish began. A
  // second one would mean that the old refusal was told again.
  expect(toasts().filter(text => text === 'RescheduleFailed')).toHaveLength(1);
});

test('who is somewhere else by the time that a move is refused is told', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  turn('setSwitch', 'rescheduleIsRefused', true);
  // Five seconds give the test time to close the seat screen before the refusal arrives, so that a
  // toast has to carry the news.
  backend.delay(MOVE, 5000);
  await rider.press(FREE);
  await rider.press('premium-seat-selection-reschedule');
  act(() => closeScreens(['SeatSelectionScreen']));
  await eventually(() => expect(toasts()).toContain('RescheduleFailed'));
});

test('a refused move tells the backend’s reason and leads back to the ticket', async () => {
  await open('premium-ticket', 'reschedule-ticket', 'premium-book-button');
  turn('setSwitch', 'rescheduleIsRefused', true);
  await rider.press(FREE);
  await rider.press('premium-seat-selection-reschedule');
  await sees(/less than an hour before it leaves/);
  await rider.press('reschedule-exit');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen'));
});
