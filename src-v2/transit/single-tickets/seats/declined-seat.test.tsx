/*
 * Follows a seat through bookings that go wrong: a declined payment, a lost answer, a busy backend
 * and a refusal. Each test starts with chooseSeat, which opens the app at a premium bus and picks
 * its first free seat, then presses the pay button and steers the backend between presses. What
 * counts is whether the seat is still chosen, or which booking the store still holds as unpaid.
 */
import { screen } from '@testing-library/react-native';
import { store } from '@/app/store/store';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { backend, refusal } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { closePaymentPage } from '@/testing/payment-page';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';

jest.setTimeout(120_000);

async function chooseSeat() {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'bus-premium')));
  await rider.press('premium-book-button');
  expect(await rider.sees('seat-layout', 20_000)).toBe(true);
  // The label on the seat gives its test id, so a free seat 1A is pressed as seat-1A.
  const seat = `seat-${screen.queryAllByText(/^\d[A-D]$/)[0]?.props.children}`;
  await rider.press(seat);
  return seat;
}

test('a seat whose payment the bank has declined is kept for its rider, who can pay it another way', async () => {
  const seat = await chooseSeat();
  await rider.press('journey-info-pay-button');
  expect(await rider.sees('payment_page_pay', 20_000)).toBe(true);
  await pass(2000);
  await rider.press('payment_page_pay');
  await rider.press('stand-in-failed');
  await rider.press('payment-retry');
  await pass(5000);
  expect(screen.getByTestId(seat).props.accessibilityState?.checked).toBe(true);
  await rider.press('journey-info-pay-button');
  expect(await rider.sees('payment_page_pay', 20_000)).toBe(true);
  // Two presses on the pay button, but one confirmation: the second payment belongs to the booking
  // that was made before the bank declined.
  expect(backend.calls('POST /frfs/quote/v2/:id/confirm')).toHaveLength(1);
  await closePaymentPage();
});

test('a seat whose booking got no answer is kept for its rider, who books it once the backend isn’t busy any more', async () => {
  const seat = await chooseSeat();
  // The first press loses its answer and the second meets a 429, so the rider has had two failures
  // in a row before the third gets through.
  callFaults.failNext('POST /frfs/quote/v2/:quoteId/confirm', 'answerLost');
  await rider.press('journey-info-pay-button');
  await pass(5000);
  backend.answer('POST /frfs/quote/v2/:id/confirm', refusal(429));
  await rider.press('journey-info-pay-button');
  await pass(5000);
  backend.answer('POST /frfs/quote/v2/:id/confirm');
  expect(screen.getByTestId(seat).props.accessibilityState?.checked).toBe(true);
  await rider.press('journey-info-pay-button');
  expect(await rider.sees('payment_page_pay', 20_000)).toBe(true);
  await closePaymentPage();
});

test('a seat that is kept for its rider stays theirs when another one, whose answer got lost, turns out to be refused', async () => {
  const seat = await chooseSeat();
  await rider.press('journey-info-pay-button');
  expect(await rider.sees('payment_page_pay', 20_000)).toBe(true);
  await closePaymentPage();
  await pass(3000);
  const other = `seat-${screen.queryAllByText(/^\d[A-D]$/)[1]?.props.children}`;
  // The booked seat is still chosen at this point, so pressing it lets it go and leaves the other
  // one as the sole choice.
  await rider.press(seat);
  await rider.press(other);
  callFaults.failNext('POST /frfs/quote/v2/:quoteId/confirm', 'answerLost');
  await rider.press('journey-info-pay-button');
  await pass(5000);
  backend.answer('POST /frfs/quote/v2/:id/confirm', refusal());
  await rider.press('journey-info-pay-button');
  await pass(5000);
  // The refusal may clear away just the booking that it is about; the first seat's unpaid booking
  // has to outlive it.
  const kept = Object.values(store.getState().ticketOrders.unpaid);
  expect(kept.map(booking => booking?.seatIds)).toEqual([[seat.replace('seat-', 'mock-seat-')]]);
});
