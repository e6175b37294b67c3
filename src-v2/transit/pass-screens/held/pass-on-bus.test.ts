/*
 * Plays the boarding of a bus in the whole app: a story sets the scene, the rider types the bus
 * code and presses the button, and time is moved on by hand. The results are read in two places.
 * The bodies sent to the verify route tell how often the app asked, and passVerifications tells
 * which buses the mock backend has counted, so repeated requests can be told from repeated
 * showings.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { passVerifications } from '@/devtools/mock-backend/passes/pass-routes';
import { standInPosition } from '@/places/location/mock-position';
import { backend } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { typeBusCode } from '@/testing/ways/boarding-way';

afterEach(cleanupAsync);

const VERIFY = 'POST /multimodal/pass/:id/verify';

test('a pass is shown where the rider is as they enter the bus’s code, not where they opened the screen', async () => {
  await startStory('my-pass');
  await renderApp();
  await rider.press('pass-use-on-bus');
  // An automatic activation may have gone to the same route by now. Forgetting it makes the count
  // of one below stand for the bus alone.
  backend.forgetSent();
  await rider.turn('leaveForElsewhere');
  for (const character of 'L1413') await rider.press(`keyboard-number-${character}-disable-event`);
  await rider.press('activate-ticket-button');
  await eventually(() => expect(backend.bodies(VERIFY)).toHaveLength(1));
  // Read after the rider has moved, so it is the new place. Without a position both values would
  // be undefined and the match with the sent numbers would fail.
  const { lat, lon } = standInPosition() ?? {};
  expect(backend.bodies(VERIFY)).toMatchObject([{ currentLat: lat, currentLon: lon }]);
});

test('a pass that is shown on a slow line counts as shown once', async () => {
  await startStory('my-pass');
  await renderApp();
  backend.delay(VERIFY, 20_000);
  await rider.press('pass-use-on-bus');
  for (const character of 'L1413') await rider.press(`keyboard-number-${character}-disable-event`);
  await rider.press('activate-ticket-button');
  await pass(60_000);
  // Proves that the request was repeated at all; with a single request the next line would say
  // nothing about counting once.
  expect(backend.bodies(VERIFY).length).toBeGreaterThan(1);
  // The filter drops entries without a bus number, such as an automatic activation leaves.
  expect(passVerifications.get().buses.filter(Boolean)).toEqual(['L1413']);
});

test('a pass whose showing got no answer counts as shown once, also when the phone was in a pocket for long', async () => {
  await startStory('my-pass');
  await renderApp();
  await rider.press('pass-use-on-bus');
  for (const character of 'L1413') await rider.press(`keyboard-number-${character}-disable-event`);
  await pass(3000);
  backend.forgetSent();
  callFaults.failNext('POST /multimodal/pass/:purchasedPassId/verify', 'answerLost');
  await rider.press('activate-ticket-button');
  await eventually(() => expect(backend.bodies(VERIFY)).toHaveLength(1));
  act(putAway);
  // Moves the clock by 20 minutes without firing timers, as for an app that was suspended. What
  // was due meanwhile can run only after takeUp.
  jest.setSystemTime(Date.now() + 20 * 60_000);
  act(takeUp);
  await eventually(() => expect(backend.bodies(VERIFY)).toHaveLength(2), 60_000);
  await pass(1000);
  expect(passVerifications.get().buses.filter(Boolean)).toEqual(['L1413']);
});

test('a bus that refuses the pass doesn’t bring back the one of the day before', async () => {
  await startStory('my-pass');
  await renderApp();
  const showOn = async (code: string) => {
    await rider.press('pass-use-on-bus');
    await typeBusCode(rider, code);
    await rider.press('activate-ticket-button');
    await pass(3000);
  };
  await showOn('L1413');
  expect(await rider.sees('activated-ticket')).toBe(true);
  jest.setSystemTime(Date.now() + 24 * 3_600_000);
  await rider.turn('setSwitch', 'passVerificationIsRefused', true);
  await showOn('L1725');
  await rider.press('pass_verification_failed_close');
  await rider.press('back-button');
  await pass(3000);
  // The pass itself is still active, but no bus ticket is shown: neither for the refused L1725 nor
  // for yesterday's L1413.
  expect([await rider.sees('pass-activated'), await rider.sees('activated-ticket')]).toEqual([true, false]);
});
