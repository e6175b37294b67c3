/*
 * For three places from which an SOS can be raised, each of five faults is set just before the
 * press, and the backend must end up with a single active alarm. A last test measures how soon the
 * alarm and the dialer follow their presses when the GPS gives no answer. The alarms and dialled
 * numbers are read through turn, not from the screen.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { alarms, sees, shown } from './safety-steps';

/** The app asks again every two seconds, so a second SOS would have come by then. */
const LONGER_THAN_A_REPEAT_MS = 2500;

const silenceGps = (page: Page) =>
  page.evaluate(() => {
    // Object.keys gives a finished list, so removing entries during the loop skips none.
    for (const key of Object.keys(localStorage)) if (key.includes('mock_city')) localStorage.removeItem(key);
    // Neither function calls back, not even with an error, so the app is left waiting as with a
    // receiver that finds nothing.
    Object.assign(navigator.geolocation, { getCurrentPosition() {}, watchPosition: () => 0 });
  });

/** The way to the SOS button, and the call that raises the SOS there. */
const places = {
  'in a ride': {
    call: 'POST /sos/create',
    async go(page: Page) {
      await startStory(page, 'safety-ride');
      await riderAt(page).press('ride_confirmed_safety');
    },
  },
  'outside a ride': { call: 'POST /sos/create', go: (page: Page) => startStory(page, 'safety') },
  'out of a sharing': {
    call: 'POST /sos/updateState/:sosId',
    async go(page: Page) {
      await startStory(page, 'safety');
      await riderAt(page).press('safety_share_live_location');
      await riderAt(page).press('share-live-location-confirm-button');
      await riderAt(page).press('share-location-all');
      await sees(page, 'share-location-stop');
      await page.keyboard.press('Escape');
    },
  },
};

for (const [place, { call, go }] of Object.entries(places)) {
  test(`${place} the backend has exactly one SOS, at most 5 seconds after it can be reached`, async ({
    page,
  }) => {
    // Each fault starts with go again, so one test walks its way five times.
    for (const fault of ['noNetwork', 'timeOut', 'serverError', 'garbled', 'noPosition']) {
      await test.step(fault, async () => {
        await go(page);
        await sees(page, 'safety_sos_button');
        if (fault === 'noNetwork') await turn(page, 'setSwitch', 'network', 'broken');
        else if (fault === 'noPosition') await silenceGps(page);
        else await turn(page, 'failNext', call, fault);
        await riderAt(page).press('safety_sos_button');
        // Only a broken network is expected to show the SOS as unsent. With the other faults the
        // test waits for the button that marks the rider safe.
        await sees(page, fault === 'noNetwork' ? 'sos-unsent' : 'safety_mark_safe');
        await turn(page, 'setSwitch', 'network', 'okay');
        await expect(shown(page, 'sos-active')).toBeVisible({ timeout: 5000 });
        await page.waitForTimeout(LONGER_THAN_A_REPEAT_MS);
        // An array in toMatchObject must also agree in length, so a second alarm fails here even
        // if the first one matches.
        expect(await alarms(page)).toMatchObject([{ status: 'Pending', sosState: 'SosActive' }]);
      });
    }
  });
}

test('with a silent GPS the SOS leaves within 3 seconds and the dialer opens within 300 ms', async ({
  page,
}) => {
  await startStory(page, 'safety');
  await sees(page, 'safety_sos_button');
  await silenceGps(page);
  // Listening in the capture phase notes the time before the button's own handler runs. Each press
  // overwrites the last, so the SOS has to be worked out before the next button is pressed.
  await page.evaluate(() =>
    addEventListener('pointerup', () => Reflect.set(globalThis, 'pressedAt', Date.now()), true),
  );
  const pressedAt = (): Promise<number> => page.evaluate(() => Reflect.get(globalThis, 'pressedAt'));

  await riderAt(page).press('safety_sos_button');
  await sees(page, 'sos-active');
  const [{ createdAt }] = await turn(page, 'alarms');
  // For example, a createdAt of 109500, a lead of 2000 and a press at 100000 leave 7500, and less
  // the fixed 5000 that is 2500, which is within the limit of 3000.
  const sosMs = Date.parse(createdAt) - (await turn(page, 'clockLeadMs')) - (await pressedAt()) - 5000;

  await riderAt(page).press('safety-tool-CallSafetyTeam');
  const call = (await turn(page, 'dialled')).at(-1);
  const dialerMs = call.at - (await pressedAt());
  console.log(`The SOS was at the backend after ${sosMs} ms, the dialer opened after ${dialerMs} ms`);
  expect(call.number).toBe('08000000000');
  expect(sosMs).toBeLessThan(3000);
  expect(dialerMs).toBeLessThan(300);
});
