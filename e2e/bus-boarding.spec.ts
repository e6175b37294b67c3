/*
 * Covers boarding a bus with the code that is written on it, from the keypad to a ticket, a pass
 * or a message. Most tests share the kept page and act through `riderAt`. Those that need touch or
 * an app kept offline use Playwright's own `test`, imported as `testInNewPage`, with options of
 * their own. The backend is asked only where the screen can't tell how often it was called.
 */
import { expect, type Page, test as testInNewPage } from '@playwright/test';
import { typeBusCode } from '../src-v2/testing/ways/boarding-way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';

/**
 * Waits for the element before the picture is taken. Of several with the same id, the last visible
 * one counts.
 */
async function shows(page: Page, testId: string, name: string) {
  await expect(page.getByTestId(testId).filter({ visible: true }).last()).toBeVisible();
  await picture(page, `bus-boarding-${name}`);
}

async function enter(page: Page, code: string) {
  await typeBusCode(riderAt(page), code);
  await riderAt(page).press('activate-ticket-button');
}

test('from the whole code, three presses lead to the payment page', async ({ page }) => {
  await startStory(page, 'bus-code');
  await shows(page, 'bus-code-keypad', 'keypad');
  await typeBusCode(riderAt(page), 'L1413');
  for (const press of ['activate-ticket-button', 'destination-station-item-0-0-4', 'journey-info-pay-button'])
    await riderAt(page).press(press);
  await expect(page.getByTestId('payment_page_pay')).toBeVisible();
});

test.describe('with fingers', () => {
  testInNewPage.use({ hasTouch: true });

  testInNewPage('a press counts for the key on which the finger came down', async ({ page, context }) => {
    await startStory(page, 'bus-code');
    const keypad = page.getByTestId('bus-code-keypad');
    await expect(keypad).toBeVisible();
    const screen = await context.newCDPSession(page);
    // Looks up where the key is at this moment, so it has to be called again after the keypad has
    // moved. The point lies 20 pixels inside the key's corner.
    const touch = async (key: string) => {
      const box = await page.getByTestId(`keyboard-number-${key}-disable-event`).boundingBox();
      return { x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 20 };
    };
    // Touches go through the DevTools protocol, which lets a finger come down and go up in
    // separate steps, with something happening in between.
    const down = (at: { x: number; y: number }) =>
      screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] });
    const up = () => screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });

    // While the page is busy, all fingers come down before the first click.
    const keys = await Promise.all([...'L141'].map(touch));
    // The timer lets `evaluate` return before the loop blocks the page for a second. Without it,
    // the test would wait for the loop to end and the touches would come too late.
    await page.evaluate(() => {
      setTimeout(() => {
        const end = performance.now() + 1000;
        while (performance.now() < end);
      });
    });
    // Sent without waiting for one another, in the order L, 1, 4, 1, so that they queue up while
    // the page is blocked.
    await Promise.all(keys.flatMap(key => [down(key), up()]));
    const code = page.getByTestId('bus-code-field');
    await expect(code).toHaveValue('L141');

    // The keys move by one row under the finger.
    await down(await touch('4'));
    // Moves the keypad while the finger is still down on 4, so that it goes up over another place
    // than it came down on.
    await keypad.evaluate(element => {
      element.style.transform = 'translateY(50px)';
    });
    await up();
    await down(await touch('3'));
    await up();
    // "L141" and 3 make "L1413": the press during which the keys moved has added neither 4 nor the
    // key that came under the finger.
    await expect(code).toHaveValue('L1413');
  });
});

test('other buses ask first, and a wrong code is told', async ({ page }) => {
  await startStory(page, 'bus-code');
  await enter(page, 'L9999');
  await shows(page, 'bus-code-message', 'wrong-code');
  // A computer's keyboard does as well.
  await page.keyboard.type('L4607');
  await page.keyboard.press('Enter');
  await shows(page, 'historic-bus-route', 'historic');
  await riderAt(page).press('bus-route-chip');
  await riderAt(page).type('bus-number-input', '335');
  await shows(page, 'search-result-0', 'historic-other-number');
  await riderAt(page).press('search-result-0');
  await expect(page.getByTestId('pick-stops')).toContainText('335');
  // Goes back to the question about the bus, from where another code can be entered.
  await page.goBack();
  await riderAt(page).press('bus-code-again');
  await enter(page, 'L3404');
  await shows(page, 'tourist-bus-buy', 'tourist');
});

test('a pass bought on the bus is found again from home, where no tab leads to it', async ({ page }) => {
  // The edition is part of the story's text, since the way back to the pass is tested for an
  // edition without a tab for it.
  await startStory(page, 'bus-code&edition=velkaRombu');
  await enter(page, 'L3404');
  for (const press of ['tourist-bus-buy', 'payment_page_pay', 'stand-in-paid'])
    await riderAt(page).press(press);
  await shows(page, 'tourist-pass', 'tourist-pass');
  await riderAt(page).press('tab-HomeTab');
  await shows(page, 'held-pass', 'pass-at-home');
  await riderAt(page).press('held-pass');
  await expect(page.getByTestId('tourist-pass')).toBeVisible();
});

test.describe(() => {
  testInNewPage.use(keepAppOffline);

  testInNewPage(
    'a pass is shown on a bus without a network, and the backend hears of it once',
    async ({ page, context }) => {
      await startStory(page, 'my-pass');
      await expect(page.getByTestId('pass-activated')).toBeVisible();
      // The app has to be kept before the network goes, or the reload below would find nothing to
      // load.
      await appIsKept(page);
      await riderAt(page).press('pass-use-on-bus');
      await expect(page.getByTestId('bus-code-keypad')).toBeVisible();
      await context.setOffline(true);
      await enter(page, 'L1413');
      await shows(page, 'activated-ticket', 'pass-offline');
      // After a reload nothing is left in the page's memory, so the pass and its bus code must
      // come from what was stored.
      await reloadOffline(page);
      await riderAt(page).press('tab-PassesTab');
      await expect(page.getByTestId('activated-ticket')).toContainText('L1413');
      // Still the single entry from before: the use on the bus hasn't reached the backend. Back
      // online, exactly one more may follow, for L1413.
      expect(await turn(page, 'passVerifications')).toEqual(['']);
      await context.setOffline(false);
      await expect.poll(() => turn(page, 'passVerifications')).toEqual(['', 'L1413']);
      // After this the app fetches its lists again. The pass must still show the bus on which it was used.
      await page.waitForTimeout(4000);
      await expect(page.getByTestId('activated-ticket')).toContainText('L1413');
    },
  );
});
