/*
 * Runs the whole app on prepared stories and checks when the offer of a business profile appears,
 * moving time forward instead of waiting.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

afterEach(cleanupAsync);

async function isOffered() {
  await renderApp();
  // Well beyond the 5 seconds that the offer waits once the home is at rest.
  await pass(10_000);
  return rider.sees('create-business-profile');
}

test('home offers a business profile once, and not before the first ride', async () => {
  await startStory('home');
  expect(await isOffered()).toBe(false);
  await cleanupAsync();
  await startStory('business-offer');
  expect(await isOffered()).toBe(true);
  await rider.press('create-business-profile-later');
  await cleanupAsync();
  // No new story is started before this render, so the mark from the previous showing is still
  // stored and holds the offer back.
  expect(await isOffered()).toBe(false);
});

test('it waits until another sheet is closed, or the ride is over', async () => {
  await startStory('business-offer');
  await renderApp();
  await rider.press('home_offers_info');
  await pass(10_000);
  await rider.press('close_modal_button');
  await pass(1000);
  // The wait starts anew when the sheet closes: after 1 second nothing may show yet, although 10
  // seconds passed before.
  expect(await rider.sees('create-business-profile')).toBe(false);
  expect(await rider.sees('create-business-profile', 10_000)).toBe(true);
  await cleanupAsync();

  await startStory('business-offer');
  startMockRide('DRIVER_ARRIVED');
  await renderApp();
  // The app opens the ride first.
  await pass(3000);
  await rider.press('tab-HomeTab');
  await pass(10_000);
  expect(await rider.sees('create-business-profile')).toBe(false);
});
