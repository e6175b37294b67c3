/*
 * Plays whole stories in the rendered app to check how a rider gets out of the review after a
 * ride: by rating, skipping, asking for help or going elsewhere. Each test starts a story, renders
 * the app, presses by test id and then looks at the current route or at what the fake backend was
 * sent. Back presses go through a list of handlers kept here, as there is no device button to
 * press.
 */
import { act } from '@testing-library/react-native';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

/**
 * Handlers stand in the order in which they were added. The tests run them from the newest to the
 * oldest and stop at the first that returns true, so an open sheet gets Back before the screen
 * beneath it.
 */
const mockBackHandlers: (() => boolean)[] = [];
jest.mock('@/platform/back-button/back-button', () => ({
  addBackPressHandler(isHandled: () => boolean) {
    mockBackHandlers.push(isHandled);
    return () => mockBackHandlers.splice(mockBackHandlers.indexOf(isHandled), 1);
  },
}));

test('a rider who goes elsewhere while the rating is sent stays there, and the ride ends', async () => {
  await startStory('rate-ride');
  await renderApp();
  // Holding the request keeps the rating unanswered while the rider navigates away. The answer
  // then arrives on another screen, where it must end the ride without moving the rider.
  const ratings = backend.hold('POST /feedback/rateRide');
  await rider.press('rating-star-3');
  await rider.press('send-rating');
  act(() => navigate('profileTab_homeScreen'));
  await pass(1000);
  ratings[0]?.answer({});
  await pass(1000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('profileTab_homeScreen');
  expect(selectActiveBookingIds(store.getState())).toEqual([]);
});

test('a card thrown by mistake comes back, by the button and by Back, and nothing is sent for it', async () => {
  await startStory('throw-to-rate');
  await renderApp();
  await rider.press('review_feedback_swipe_bad');
  await rider.press('review_feedback_rate_again');
  await rider.press('review_feedback_swipe_bad');
  expect(await rider.sees('feedback-sheet')).toBe(true);
  act(() => void mockBackHandlers.toReversed().some(isHandled => isHandled()));
  expect(await rider.sees('swipe-card')).toBe(true);
  expect(backend.bodies('POST /feedback/rateRide')).toEqual([]);
});

test('closing a review skips the rating only where the ride has loaded', async () => {
  await startStory('rate-ride');
  await renderApp();
  const skipped = () => backend.bodies('POST /frontend/notifyEvent');
  await rider.press('review_feedback_skip_to_home');
  await pass(1000);
  expect(skipped()).toEqual([{ event: 'RATE_DRIVER_SKIPPED' }]);

  // The second half needs a clean record of requests, or the skip event from the first half would
  // still be counted. The booking is refused here, so closing still leads home but sends no event.
  backend.forgetSent();
  backend.answer('POST /rideBooking/:id', refusal(500));
  act(() => navigate('reviewAndFeedback', { bookingId: 'unheard-of' }));
  await rider.press('review_feedback_skip_to_home');
  await pass(1000);
  expect([navigationRef.getCurrentRoute()?.name, skipped()]).toEqual(['homeTab_homeScreen', []]);
});

test.each([
  ['rate-ride', 'safety-tools'],
  ['throw-to-rate', 'safety-centre'],
])(
  'whoever needs help once the ride is over has it one press away, and comes back to the review: %s',
  async (story, help) => {
    await startStory(story);
    await renderApp();
    await rider.press('review_feedback_safety');
    expect(await rider.sees(help, 5000)).toBe(true);
    act(() => void mockBackHandlers.toReversed().some(isHandled => isHandled()));
    await pass(1000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('reviewAndFeedback');
  },
);

test('under the fare of a ride whose charge has failed stands that it isn’t paid', async () => {
  await startStory('rate-ride');
  // The switch and the failed phase are set before rendering, so the review opens with the charge
  // already failed.
  turn('setSwitch', 'enableStripePayments', true);
  turn('setPhase', 'PAYMENT_FAILED');
  await renderApp();
  expect(await rider.sees('final-fare', 10_000)).toBe(true);
  expect(await rider.sees(/^Not paid yet$/, 5000)).toBe(true);
});

test.each([
  ['rate-ride', 'rating-star-4', 'rating-star-3'],
  ['throw-to-rate', 'review_feedback_swipe_good', 'review_feedback_swipe_bad'],
])('help is offered to whoever didn’t like the ride: %s', async (story, good, bad) => {
  await startStory(story);
  await renderApp();
  await rider.press(good);
  expect(await rider.sees('review_feedback_need_help')).toBe(false);
  // A thrown card has to be brought back before it can be thrown the other way, whereas stars can
  // simply be pressed again.
  if (story === 'throw-to-rate') await rider.press('review_feedback_rate_again');
  await rider.press(bad);
  await rider.press('review_feedback_need_help');
  expect(navigationRef.getCurrentRoute()?.name).toBe('helpAndSupportScreen');
});
