import { cleanupAsync } from '@testing-library/react-native/pure';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

afterEach(cleanupAsync);

async function isOffered() {
  await renderApp();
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
  expect(await isOffered()).toBe(false);
});
