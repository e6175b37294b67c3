import { expect, type Page } from '@playwright/test';
import { faults } from '../src-v2/testing/ways/way';
import { test } from './kit/kept-page';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/** After this, another way is tried: the step can't succeed once the dues are paid or a call has failed. */
const PATIENCE_MS = 20_000;
const SECRETS = /mock-client-token|ek_mock|_secret_mock/;

const charges = async (page: Page): Promise<number> => (await turn(page, 'charges')).length;
const storage = (page: Page) =>
  page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
const press = (page: Page, testId: string) => page.getByTestId(testId).click();

const isSoon = (isSo: () => Promise<boolean>) =>
  expect
    .poll(isSo, { timeout: 4000 })
    .toBe(true)
    .then(
      () => true,
      () => false,
    );

/** Two presses before the screen has had time to change. */
async function pressTwice(page: Page, testId: string) {
  await expect(page.getByTestId(testId)).toBeEnabled();
  await page.getByTestId(testId).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
}

async function expectNoSecret(page: Page) {
  expect(JSON.stringify(await turn(page, 'events'))).not.toMatch(SECRETS);
  expect(await storage(page)).not.toMatch(SECRETS);
}

async function reload(page: Page) {
  await expectNoSecret(page);
  await page.goto('/');
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
}

/** Reloads in the moment of the charge, before the app can have heard of it. */
async function reloadAtCharge(page: Page, pay: () => Promise<unknown>) {
  await expectNoSecret(page);
  await page.evaluate(() => {
    const { charges } = Reflect.get(globalThis, 'riderDevtools');
    const watch = setInterval(() => {
      if (charges().length === 0) return;
      clearInterval(watch);
      // The old page must not go on writing while the new one loads.
      Storage.prototype.setItem = () => {};
      location.replace('/');
    });
  });
  const reloaded = page.waitForEvent('load');
  await pay();
  await reloaded;
  expect(await charges(page)).toBe(1);
}

interface Purchase {
  story: string;
  /** Leads to the last press before the charge, from wherever the rider is. */
  approach(page: Page): Promise<void>;
  chargeButton: string;
  saysPaid(page: Page): Promise<boolean>;
}

const order: Purchase = {
  story: 'home',
  async approach(page) {
    // In one step, since an order that follows "paid" would be a second purchase.
    await page.evaluate(() => {
      const { testPurchaseReport, payTestOrder } = Reflect.get(globalThis, 'riderDevtools');
      if (!/Succeeded/.test(testPurchaseReport().status)) payTestOrder();
    });
    const retry = page.getByTestId('payment-page').getByRole('button', { name: 'Try again' });
    if (await retry.isVisible()) await retry.click();
    await pressTwice(page, 'payment_page_pay');
    await expect(page.getByTestId('stand-in')).toHaveCount(1);
  },
  chargeButton: 'stand-in-paid',
  saysPaid: async page => /FulfillmentSucceeded/.test((await turn(page, 'testPurchaseReport')).status),
};

const dues: Purchase = {
  story: 'payment-fails',
  async approach(page) {
    const banner = page.getByTestId('pending_payment_banner');
    if (!(await page.getByTestId('clear-dues').isVisible())) {
      const hasCome = await banner.waitFor({ timeout: PATIENCE_MS }).then(
        () => true,
        () => false,
      );
      // A banner that failed to load is asked for again when the rider comes back to home.
      if (!hasCome) {
        await page.getByRole('tab', { name: 'Profile' }).click({ timeout: PATIENCE_MS });
        await page.getByRole('tab', { name: 'Home' }).click({ timeout: PATIENCE_MS });
      }
      await banner.click({ timeout: PATIENCE_MS });
    }
    const retry = page.getByTestId('clear-dues').getByRole('button', { name: 'Try again' });
    if (await retry.isVisible()) await retry.click();
    await expect(page.getByTestId('clear_dues_button')).toBeEnabled();
  },
  chargeButton: 'clear_dues_button',
  async saysPaid(page) {
    if (await page.getByText('Thank you for the payment').isVisible()) return true;
    // After a reload there is no toast: the dues were fetched, and no banner asks for them.
    const isFetched = /GET \/payment\/getDueAmount 200/.test(JSON.stringify(await turn(page, 'events')));
    await page.waitForTimeout(1000);
    return isFetched && !(await page.getByText(/pending payment|payment is in process/).isVisible());
  },
};

type Mishap = (page: Page, purchase: Purchase) => Promise<unknown>;

const mishaps: Record<string, Mishap> = {
  async 'a double press'(page, { approach, chargeButton }) {
    await approach(page);
    await pressTwice(page, chargeButton);
  },
  async 'going back'(page, { approach, chargeButton }) {
    await approach(page);
    await page.getByTestId(chargeButton).hover();
    await page.keyboard.press('Escape');
    await expect(page.getByTestId(chargeButton)).toBeHidden();
    expect(await charges(page)).toBe(0);
  },
  async 'a reload before the charge'(page, { approach }) {
    await approach(page);
    await reload(page);
    expect(await charges(page)).toBe(0);
  },
  async 'a reload after the charge'(page, { approach, chargeButton }) {
    await approach(page);
    await reloadAtCharge(page, () => press(page, chargeButton));
  },
  ...Object.fromEntries(
    faults.map((fault): [string, Mishap] => [
      `each call failing with ${fault}`,
      async (page, { approach }) => {
        await turn(page, 'failEachOnce', fault);
        await expect(() => approach(page)).toPass();
        // And once more for the calls that follow the charge.
        await turn(page, 'failEachOnce', fault);
      },
    ]),
  ),
};

for (const [name, purchase] of Object.entries({ 'an order': order, dues })) {
  for (const [mishap, happen] of Object.entries(mishaps)) {
    test(`${name}, with ${mishap}: one charge, and no secret is left`, async ({ page }) => {
      const consoleLines: Promise<unknown>[] = [];
      page.on('console', line =>
        consoleLines.push(...line.args().map(value => value.jsonValue().catch(String))),
      );
      await startStory(page, purchase.story);
      await happen(page, purchase);

      // The rider pays, again and again, for as long as the app offers it and doesn't say "paid".
      await expect(async () => {
        // The app may just be hearing of the charge. Then there is soon nothing left to press.
        if (await isSoon(() => purchase.saysPaid(page))) return;
        if (!(await page.getByTestId(purchase.chargeButton).isVisible())) await purchase.approach(page);
        await press(page, purchase.chargeButton);
        await expect.poll(() => purchase.saysPaid(page), { timeout: 8000 }).toBe(true);
      }).toPass({ intervals: [2000] });

      expect(await turn(page, 'charges')).toHaveLength(1);
      await expectNoSecret(page);
      expect(JSON.stringify(await Promise.all(consoleLines))).not.toMatch(SECRETS);
    });
  }
}
