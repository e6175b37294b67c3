/*
 * Counts the look-ups that the home sends while the simulated phone moves: they must go on while
 * the home is seen, and stop behind another tab, another app or a ride. Each test starts a story,
 * switches the movement on and then looks at windows of 33 seconds.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { backend } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

jest.setTimeout(180_000);
afterEach(cleanupAsync);

const homeCalls = [
  'POST /maps/getPlaceName',
  'POST /serviceability/origin',
  'POST /nearbyDrivers',
  'POST /nearbyBusBooking',
];

/** What the home asks for on half a kilometre. */
async function callsOnTheWay() {
  // Calls still under way from the step before get 5 seconds to go out and are then forgotten, so
  // they can't count in the window that follows.
  await pass(5000);
  backend.forgetSent();
  await pass(33_000);
  return homeCalls.flatMap(call => backend.calls(call));
}

async function openMoving(story: string) {
  await startStory(story);
  await renderApp();
  await pass(8000);
  await rider.turn('setSwitch', 'phoneMoves', true);
}

test('the home follows a rider who moves while they see it, and asks for nothing behind a tab or another app', async () => {
  await openMoving('home');
  expect(
    (await callsOnTheWay()).filter(call => call === 'POST /serviceability/origin').length,
  ).toBeGreaterThan(9);
  act(() => navigate('profileTab_homeScreen'));
  expect(await callsOnTheWay()).toEqual([]);
  act(() => navigate('homeTab_homeScreen'));
  expect((await callsOnTheWay()).length).toBeGreaterThan(9);
  act(putAway);
  expect(await callsOnTheWay()).toEqual([]);
  act(takeUp);
  expect((await callsOnTheWay()).length).toBeGreaterThan(9);
});

test('a ride costs no look-ups for the home behind it', async () => {
  await openMoving('riding');
  // Makes sure that the ride is on the screen, since an empty list would otherwise prove little.
  expect(await rider.sees('number-plate', 5000)).toBe(true);
  expect(await callsOnTheWay()).toEqual([]);
});
