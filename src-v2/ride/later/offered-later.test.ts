/*
 * Drives the rendered app against a test backend, from the home screen to the ticket of a ride
 * booked ahead. `chooseLaterRide` stops at the list of fares, and each test then slides to confirm
 * and decides what goes wrong: no driver, a lost answer or an app that was closed meanwhile.
 * Faults have to be set before the slide, since that is what sends the booking.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { selectBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

async function chooseLaterRide() {
  await startStory('home');
  // Set before the app renders, so the offer is there from the first screen on.
  turn('setSwitch', 'laterIsOffered', true);
  await renderApp();
  // The presses wait until the app has asked whether the origin is served.
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  for (const id of ['home_where_are_you_going', 'schedule-pill', 'search_intercity_date_picker_done'])
    await rider.press(id);
  await rider.press('saved-place-Work');
  await pass(3000);
  await rider.press('confirm-pickup');
  await rider.sees('fare_sedan', 10_000);
}

test('a ride for later for which drivers are asked ends at its ticket, not with the search', async () => {
  await chooseLaterRide();
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('driver-comes-later', 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toHaveLength(1);
  // The search must leave nothing behind, or home would still show it in progress.
  const state = store.getState();
  expect([selectBookingId(state), selectSearchId(state), state.session.bottomSheetStage]).toEqual([
    null,
    null,
    'Home',
  ]);

  const promised = ['driver-comes-later', 'schedule_summary_benefits', /^Ride scheduled for/];
  // The answers keep the order of the signs, with the one about no driver first. Two hours later
  // all four have flipped.
  const seen = async () =>
    Promise.all([/^No driver has taken your ride/, ...promised].map(sign => rider.sees(sign)));
  expect(await seen()).toEqual([false, true, true, true]);
  await pass(2 * 3_600_000);
  expect(await seen()).toEqual([true, false, false, false]);
});

test('one whose answer gets lost is booked once, and said to be booked perhaps until its ticket opens', async () => {
  await chooseLaterRide();
  turn('failNext', 'POST /estimate/:estimateId/select2', 'answerLost');
  await rider.slide('slide-to-confirm');
  // The backend has booked the ride although the app never got the answer.
  await eventually(() => expect(turn('bookedAhead')).toHaveLength(1));
  // With the network down the app can't find out, so it may only say that the ride is perhaps
  // booked.
  turn('setSwitch', 'network', 'broken');
  await pass(10_000);
  expect(await rider.sees(/your ride may be booked/i)).toBe(true);
  expect(await rider.sees(/driver may have accepted/i)).toBe(false);
  turn('setSwitch', 'network', 'okay');
  expect(await rider.sees('driver-comes-later', 20_000)).toBe(true);
  // Still one booking, so the lost answer led to no second one, and no toast was shown.
  expect([turn('bookedAhead'), toasts()]).toEqual([[expect.anything()], []]);
});

test.each([
  ['its ticket while it has no driver', /^No driver has taken your ride/, false],
  ['its driver', /^Your driver/, true],
])('one that is found only after its pickup leads to %s', async (_, sign, hasDriver) => {
  await chooseLaterRide();
  turn('failNext', 'POST /estimate/:estimateId/select2', 'answerLost');
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(turn('bookedAhead')).toHaveLength(1));
  // The app is closed while the hour passes, so it learns the outcome only on its next start.
  await cleanupAsync();
  if (hasDriver) turn('assignLaterDriver');
  await pass(3_600_000);
  await renderApp();
  expect(await rider.sees(sign, 20_000)).toBe(true);
  expect(store.getState().session.bottomSheetStage).toBe('Home');
});
