/*
 * Plays a booking whose confirmation gets lost while the booking list can't be fetched either,
 * then lets the list answer again. The cases cross a rider who waits with one who picks another
 * pickup, both with and without a deposit. What leads on has to come from the list, because a
 * second confirm could book the same rider twice.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { store } from '@/app/store/store';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

// The waits add up: the toast alone may take 60 seconds, far beyond Jest's default limit.
jest.setTimeout(180_000);
// The `pure` entry of the library doesn't clean up by itself.
afterEach(cleanupAsync);

const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
const LIST = 'GET /rideBooking/list';
const stage = (name: string) =>
  eventually(() => expect(store.getState().session.bottomSheetStage).toBe(name), 20_000);

/**
 * Stops at the summary without booking, so that the caller decides when the confirm is sent.
 */
async function chooseRide() {
  await rider.press('intercity-view-fares');
  await rider.sees(/^Slide to book Mini$/, 20_000);
  await rider.slide('slide-to-confirm');
  await rider.sees('book-summary', 10_000);
}

/**
 * Ends on a summary again, now for a trip from Whitefield, with the first booking still
 * unresolved.
 */
async function changeTrip() {
  await rider.press('header-back');
  await stage('ChooseRide');
  await rider.press('stage-back');
  await rider.type('pickup-input', 'Whitefie');
  await rider.press(/^Whitefield$/);
  await pass(5000);
  await rider.press('confirm-pickup');
  await stage('IntercitySearchDetails');
  await chooseRide();
}

/** What the rider does until the line is back, whether their ride needs a deposit, and what they see then. */
test.each([
  ['waits', 'none', 'schedule_summary_cancel_booking'],
  ['waits', 'toPay', 'pay-deposit'],
  ['has changed the trip', 'none', /^You already have a ride at that time/],
  ['has changed the trip', 'toPay', 'pay-deposit'],
] as const)(
  'a booking without an answer, whose rider %s, with the deposit "%s", leads on once there is a line',
  async (does, deposit, seen) => {
    await startStory('home');
    await rider.turn('setSwitch', 'deposit', deposit);
    await rider.turn('setSwitch', 'enableStripePayments', true);
    await renderApp();
    await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
    await rider.press('home_where_are_you_going');
    await rider.type('stop-input-0', 'Mysore Pal');
    await rider.press(/^Mysore Palace$/);
    await rider.press('intercity-pickup-time');
    await rider.press('search_intercity_date_picker_done');
    await rider.turn('failNext', 'POST /rideSearch/quotes/:quoteId/confirm', 'answerLost');
    // With the list out of reach too, the app can't find out whether the booking exists.
    backend.answer(LIST, noNetwork);
    await chooseRide();
    await rider.press('book-summary');
    await eventually(() => expect(toasts()).toContain('RideMayBeBooked'), 60_000);
    expect(screen.getByTestId('payment_methods_click')).toBeDisabled();
    // Drops the lost confirm, so the last check counts just what is sent from here on.
    backend.forgetSent();

    if (does === 'has changed the trip') await changeTrip();
    await act(async () => backend.answer(LIST));
    // A rider who waited is led on without a press.
    if (does === 'has changed the trip') await rider.press('book-summary');
    expect(await rider.sees(seen, 20_000)).toBe(true);
    expect(backend.sent(CONFIRM)).toEqual([]);
  },
);
