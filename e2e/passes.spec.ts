/*
 * Covers a pass from purchase with a photo to its code, renewal, history and move to another
 * phone. Every test here runs in a browser with a simulated camera, which is why the file takes
 * Playwright's own `test` and sets launch options. `press` and `shows` carry the rider from screen
 * to screen, and `expectCode` reads the code off the screen.
 */
import { expect, type Page, test } from '@playwright/test';
import config from '../playwright.config';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { scan } from './kit/scan';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';

/**
 * Setting `launchOptions` replaces the configured object as a whole, so its entries, and
 * separately its `args`, are carried over below. Without the second spread, the configured
 * arguments would be lost.
 */
const launchOptions = config.use?.launchOptions;
// The first flag gives the browser an artificial camera, and the second answers the prompt for it,
// so that a photo can be taken on a machine without one.
test.use({
  permissions: ['geolocation', 'camera'],
  launchOptions: {
    ...launchOptions,
    args: [
      ...(launchOptions?.args ?? []),
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  },
});

async function press(page: Page, ...testIds: string[]) {
  for (const testId of testIds) await riderAt(page).press(testId);
}

async function shows(page: Page, testId: string, name: string) {
  await expect(page.getByTestId(testId).last()).toBeVisible();
  await picture(page, `passes-${name}`);
}

/** The code holds the pass and a time of the last few seconds. */
async function expectCode(page: Page, testId: string) {
  // The greedy first group runs to the last underscore: `mock-pass-GOLD_1700000123456` splits into
  // `mock-pass-GOLD` and the time. If nothing is scanned, `id` is undefined and the next check
  // fails.
  const [, id, time] = /^(.+)_(\d+)$/.exec((await scan(page.getByTestId(testId))) ?? '') ?? [];
  expect(id).toBe('mock-pass-GOLD');
  // The page's clock is asked, not the test's, since the code was stamped by the page. Both are in
  // milliseconds, so the difference may be up to 30 seconds either way.
  expect(Math.abs((await page.evaluate(() => Date.now())) - Number(time))).toBeLessThan(30_000);
}

test.describe(() => {
  test.use(keepAppOffline);

  test('a pass is bought with a photo, scans, and shows again without a network', async ({
    page,
    context,
  }) => {
    await startStory(page, 'buy-pass');
    await shows(page, 'pass-option-GOLD', 'on-sale');
    await press(page, 'pass-buy-now');
    await shows(page, 'pass-start-days', 'start-day');
    await press(page, 'pass-confirm-validity');
    await shows(page, 'pass-capture-photo', 'camera');
    await press(page, 'pass-capture-photo');
    await shows(page, 'pass-photo-taken', 'photo');
    // A hasty second press must not buy a second pass; the count of paid periods below checks
    // this.
    await page.getByTestId('pass-confirm-and-pay').dblclick();
    await press(page, 'payment_page_pay', 'stand-in-paid');
    await expect(page.getByText('Gold Pass. Activated')).toBeAttached();
    await shows(page, 'pass-photo', 'bought');
    // Looks at what was paid rather than at the screen, which could show one pass for two
    // payments.
    expect(await turn(page, 'paidPassPeriods')).toHaveLength(1);
    await expectCode(page, 'pass-qr');

    // The service worker must be in control before the network goes, or the reload would have
    // nothing to load from.
    await appIsKept(page);
    await context.setOffline(true);
    await reloadOffline(page);
    await press(page, 'tab-PassesTab');
    await shows(page, 'pass-photo', 'offline');
    await press(page, 'pass-qr');
    await shows(page, 'full-screen-code', 'full-screen');
    await expectCode(page, 'full-screen-code');
    // Back must close the full-screen code alone, and leave the pass underneath on screen.
    await page.goBack();
    await expect(page.getByTestId('full-screen-code')).toHaveCount(0);
    await expect(page.getByTestId('pass-photo')).toBeVisible();
  });
});

test('a holder sets routes, renews with the photo on file, and looks at the history', async ({ page }) => {
  await startStory(page, 'my-pass');
  await shows(page, 'pass-activated', 'running');
  const upright = page.viewportSize();
  await page.setViewportSize({ width: 640, height: 360 });
  await press(page, 'pass-qr');
  await shows(page, 'full-screen-code', 'full-screen-turned');
  await expectCode(page, 'full-screen-code');
  await press(page, 'close-full-screen-modal');
  if (upright) await page.setViewportSize(upright);
  await press(page, 'pass-preferred-routes', 'preferred-source-0');
  await page.getByTestId('source-station-search').fill('majes');
  await shows(page, 'source-station-item-0', 'stop-picker');
  // The destination takes the second item, so that it needn't be the stop just chosen as the
  // source.
  await press(page, 'source-station-item-0', 'preferred-destination-0', 'source-station-item-1');
  await shows(page, 'preferred-add', 'routes');
  await press(page, 'preferred-save');
  await expect(page.getByTestId('pass-preferred-routes')).toBeHidden();

  await press(page, 'pass-renew', 'pass-confirm-validity');
  // The photo must be there straight after the dates, with no camera step in between.
  await shows(page, 'pass-photo-taken', 'photo-on-file');
  await press(page, 'pass-confirm-and-pay', 'payment_page_pay', 'stand-in-paid');
  await shows(page, 'prebooked_pass_card_button', 'renewed');
  await press(page, 'pass-history');
  await shows(page, 'pass-refund-past-2', 'history');
  await press(page, 'pass-purchase-past-1');
  await shows(page, 'pass_invoice_copy_id', 'receipt');
});

test('on a small phone: a pass is moved here, and a tourist pass is bought without a photo', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'pass-elsewhere');
  await shows(page, 'pass-on-another-phone', 'elsewhere');
  await press(page, 'pass-switch-device', 'pass-switch-confirm');
  await shows(page, 'pass-qr', 'small');
  // The path has no step for a photo. If the app asked for one, the press on the payment button
  // would find nothing and fail.
  await press(
    page,
    'pass-buy-another',
    'pass-option-TOURIST',
    'pass-confirm',
    'pass-confirm-validity',
    'payment_page_pay',
    'stand-in-paid',
  );
  await expect(page.getByTestId('tourist-pass')).toBeVisible();
  await page.getByTestId('tourist-pass').scrollIntoViewIfNeeded();
  await picture(page, 'passes-tourist');
});
