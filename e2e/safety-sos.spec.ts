/*
 * These tests take an SOS through its whole life: countdown, unsent, active, marked safe and
 * resolved. They disturb it with a lost network, reloads, a cancelled ride, a held key and resting
 * fingers. The rider's presses go to the page, while turn shakes the phone, switches the network
 * and reads back the alarms. Countdowns are slowed by stretchSeconds, which has to run before the
 * countdown begins and is lost with a reload.
 */
import { expect, test } from '@playwright/test';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { alarms, dialled, markSafe, sees, shown, stretchSeconds } from './safety-steps';

test('without network and downloads the SOS waits, the tools work, and it gets through', async ({
  page,
  context,
}) => {
  const rider = riderAt(page);
  await context.grantPermissions(['microphone']);
  // The wait is set up before the story starts and awaited later. Set up afterwards, it could miss
  // the siren's answer and never end. The siren must be loaded before the connection is cut.
  const sirenHasLoaded = page.waitForResponse(/\.wav/);
  await startStory(page, 'safety');
  await sees(page, 'safety_sos_button');
  await sirenHasLoaded;
  await picture(page, 'safety-home');
  // The rider leaves the safety screen, so the shake has to bring up the SOS from home.
  await rider.press('tab-HomeTab');
  await context.setOffline(true);
  await page.evaluate(() => {
    const { play } = HTMLMediaElement.prototype;
    // The element that plays is remembered because a sound needn't be part of the document, where
    // a locator could find it. The real play still runs on the same element.
    HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
      Reflect.set(globalThis, 'played', this);
      return play.call(this);
    };
    // The test's browser has no microphone.
    navigator.mediaDevices.getUserMedia = async () => {
      const sound = new AudioContext();
      // The tone feeds a stream with a true audio track, so that the recorder has something to
      // record.
      const [tone, microphone] = [sound.createOscillator(), sound.createMediaStreamDestination()];
      tone.connect(microphone);
      tone.start();
      return microphone.stream;
    };
  });

  // Three times the length gives time for the picture, yet lets the countdown run out, which the
  // unsent SOS below depends on.
  await page.evaluate(stretchSeconds, 3);
  await turn(page, 'shakePhone');
  await sees(page, 'sos-countdown');
  await picture(page, 'safety-countdown');
  await sees(page, 'sos-unsent');
  expect(await dialled(page)).toEqual(['112']);
  await rider.press('safety-tool-PlaySiren');
  // Until something has been played the comparison is with undefined, which is false, so the wait
  // simply goes on.
  await page.waitForFunction(() => Reflect.get(globalThis, 'played')?.currentTime > 0);
  await picture(page, 'safety-unsent');
  await rider.press('safety-tool-PlaySiren');
  // Stopped before it has begun to sound, it leaves no error in the page, which the next picture would tell.
  await shown(page, 'safety-tool-PlaySiren').evaluate(async (button: HTMLElement) => {
    // Both clicks are made inside the page, as separate presses from the test could leave the
    // siren time to start. The empty timeout lets the page deal with the first click before the
    // second.
    button.click();
    await new Promise(resolve => setTimeout(resolve));
    button.click();
  });
  await rider.press('safety-tool-RecordAudio');
  await picture(page, 'safety-recording');
  await rider.press('safety-recording-stop');
  await sees(page, 'safety-recording-play');
  await picture(page, 'safety-recorded');

  await context.setOffline(false);
  await expect(shown(page, 'sos-active')).toBeVisible({ timeout: 5000 });
  await rider.press('safety-recording-send');
  await expect
    .poll(() => alarms(page))
    .toMatchObject([{ uploads: [expect.stringMatching(/^safety-recording-.*\([1-9]/)] }]);
  await expect(page.getByTestId('safety-recording-sheet')).toBeHidden();
  await picture(page, 'safety-active');
  await rider.press('floating_menu_chat');
  await rider.press('close-chat-button');
  await markSafe(page);
  await expect.poll(() => alarms(page)).toMatchObject([{ status: 'Resolved' }]);
});

test('a reload leads back into the SOS at every step, and positions flow', async ({ page }) => {
  // Before there is an alarm the count is 0, so the helper can be polled at any time.
  const positions = async () => (await alarms(page))[0]?.positionCount ?? 0;
  async function reloadIntoSos(status: string) {
    const before = await positions();
    await page.reload();
    await sees(page, status);
    // Only a count above the one from before the reload proves that positions are still being
    // sent: after 4, it takes a 5.
    await expect.poll(positions).toBeGreaterThan(before);
  }
  // As an init script it runs again on each load. A plain evaluate would last only until the first
  // reload.
  await page.addInitScript(stretchSeconds, 3);
  await startStory(page, 'safety-ride');
  await riderAt(page).press('ride_confirmed_safety');
  await sees(page, 'safety_sos_button');
  // The network is broken before the press, so the SOS can't get through during the two reloads
  // that follow.
  await turn(page, 'setSwitch', 'network', 'broken');
  await riderAt(page).press('safety_sos_button');
  await page.reload();
  await sees(page, 'sos-countdown');
  await sees(page, 'sos-unsent');
  await page.reload();
  await sees(page, 'sos-unsent');
  await turn(page, 'setSwitch', 'network', 'okay');
  await sees(page, 'sos-active');
  await reloadIntoSos('sos-active');

  // The rider is marked safe while the network is slow. The backend's record is still Pending
  // further down, so the reload has to lead to the unheard state and positions must go on.
  await turn(page, 'setSwitch', 'network', 'slow');
  await markSafe(page);
  await turn(page, 'setSwitch', 'network', 'okay');
  await reloadIntoSos('sos-safeUnheard');

  await page.evaluate(() => {
    const key = Object.keys(localStorage).find(name => name.endsWith('saved_state_session')) ?? '';
    // The start of the saved sharing is moved to 1, so "timestamp":5000,"duration" becomes
    // "timestamp":1,"duration" and the sharing has long run out when the page loads again.
    const ranOut = (localStorage.getItem(key) ?? '').replace(
      /"timestamp":\d+,"duration"/,
      '"timestamp":1,"duration"',
    );
    // A replacement that finds nothing returns the same text. Without this check the test would go
    // on with an unchanged sharing and prove nothing.
    if (ranOut === localStorage.getItem(key)) throw new Error('No sharing is saved');
    // Written this late, the value isn't overwritten by what the running app saves before the
    // reload.
    addEventListener('pagehide', () => localStorage.setItem(key, ranOut));
  });
  await reloadIntoSos('sos-safeUnheard');
  expect(await alarms(page)).toMatchObject([{ status: 'Pending' }]);
  // One entry after five reloads shows that coming back into the SOS doesn't dial again.
  expect(await dialled(page)).toEqual(['112']);

  // The ride's end waits until the rider leaves the safety screen.
  await turn(page, 'setPhase', 'DRIVER_CANCELLED');
  await page.waitForTimeout(4000);
  await markSafe(page);
  await riderAt(page).press('safety_back');
  await expect(page.getByTestId('safety-tools')).toBeHidden();
});

test('the classic screen on a small phone: a held key, cancel, the police, a refused microphone', async ({
  page,
}) => {
  const rider = riderAt(page);
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'safety-classic');
  await sees(page, 'safety_sos_button');
  await picture(page, 'safety-classic');
  await page.evaluate(stretchSeconds, 60);
  await page.keyboard.down('F8');
  // The key is still down while the rider cancels, so its being held must not start the countdown
  // anew.
  await rider.press('safety_cancel_sos');
  await page.keyboard.up('F8');
  await rider.press('safety-tool-CallPolice');
  await picture(page, 'safety-dialling');
  await rider.press('safety_call_police_now');
  await sees(page, 'safety_sos_button');
  expect(await dialled(page)).toEqual(['112']);
  // Whoever has called the police can still raise the alarm, also after a restart.
  await page.reload();
  await rider.press('tab-SafetyTab');
  await rider.press('safety_sos_button');
  await sees(page, 'sos-active');
  await picture(page, 'safety-classic-active');
  await rider.press('safety-tool-RecordAudio');
  await expect(page.getByText('Allow the microphone')).toBeVisible();
  // The police call and the later SOS are two records, in this order. The first isn't turned into
  // the second.
  expect(await alarms(page)).toMatchObject([{ flow: { tag: 'Police' } }, { flow: { tag: 'SafetyFlow' } }]);
});

test.describe('on a touch screen', () => {
  test.use({ hasTouch: true });

  test('two fingers that rest start the countdown, and two that zoom do not', async ({ page, context }) => {
    await startStory(page, 'safety');
    await sees(page, 'safety_sos_button');
    const screen = await context.newCDPSession(page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) =>
      screen.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map((x, id) => ({ id, x, y: 120 })) });

    await touch('touchStart', 20, 60);
    // The gap grows from 40 to 90 pixels, which makes it a zoom. The wait that follows leaves time
    // for a countdown that must not come.
    await touch('touchMove', 20, 110);
    await page.waitForTimeout(4000);
    await touch('touchEnd');
    await expect(page.getByTestId('sos-countdown')).toHaveCount(0);

    await page.evaluate(stretchSeconds, 60);
    // The same two fingers now stay where they are, so the missing movement is the only difference
    // from before.
    await touch('touchStart', 20, 60);
    await sees(page, 'sos-countdown');
    expect(await page.pageErrors()).toEqual([]);
  });
});
