import { cpSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { appIsKept, keepAppOffline } from './offline-steps';
import { chosenFare, confirmPickup, slideToBook } from './ride-steps';

const storedValues = (page: Page) =>
  page.evaluate(() => JSON.stringify(Object.entries(localStorage).filter(([key]) => !/mock/i.test(key))));

test.describe('with the app kept in the browser', () => {
  test.use(keepAppOffline);

  test('offline, a reload during a ride shows start code and plate', async ({ page, context }) => {
    await page.goto('/?story=driver-arrived');
    const [code, plate] = [page.getByTestId('start-code'), page.getByTestId('number-plate')];
    const shown = [await code.innerText(), await plate.innerText()];
    await appIsKept(page);
    await context.setOffline(true);
    await page.reload();
    await expect(page.getByText('You’re offline')).toBeVisible();
    expect([await code.innerText(), await plate.innerText()]).toEqual(shown);
    expect(await page.evaluate(() => [...document.fonts].some(({ status }) => status === 'error'))).toBe(
      false,
    );
    await picture(page, 'bad-day-offline-ride');
  });

  test('a new release takes over through the restart bar, and then starts offline', async ({
    page,
    context,
  }) => {
    const [{ addressOf, serve }, { listRelease }] = [
      await import('../scripts/serve.mjs'),
      await import('../scripts/list-release.mjs'),
    ];
    const site = test.info().outputPath('site');
    cpSync('dist/web', site, { recursive: true });
    const server = await serve(site);
    await page.clock.install();
    await page.goto(`${addressOf(server)}/?story=home`);
    await appIsKept(page);

    const index = join(site, 'index.html');
    const html = readFileSync(index, 'utf8');
    const [entry = ''] = /\/_expo[^"]*\/index-\w+\.js/.exec(html) ?? [];
    const newEntry = entry.replace('.js', '-new.js');
    renameSync(join(site, entry), join(site, newEntry));
    writeFileSync(index, html.replace(entry, newEntry));
    listRelease(site);

    // The app looks for a release when it comes to the front, at most every five minutes.
    await page.clock.fastForward('06:00');
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    const restart = page.getByTestId('ota-update-banner-reload');
    await Promise.all([page.waitForEvent('load'), restart.click()]);
    const newScript = page.locator(`script[src="${newEntry}"]`);
    await expect(newScript).toBeAttached();

    const isTakenOver = async () => {
      const { installing, waiting } = await navigator.serviceWorker.ready;
      return !installing && !waiting && (await caches.keys()).length === 2;
    };
    await expect.poll(() => page.evaluate(isTakenOver)).toBe(true);
    server.closeAllConnections();
    server.close();
    await context.setOffline(true);
    await page.reload();
    await expect(newScript).toBeAttached();
    await page.getByTestId('tab-ProfileTab').click();
    await expect(page.getByTestId('log-out')).toBeVisible();
  });
});

test('with a full store a rider still signs in and books', async ({ page }) => {
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The store is full', 'QuotaExceededError');
    };
  });
  await confirmPickup(page);
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await expect(page.getByTestId('number-plate')).toBeVisible({ timeout: 40_000 });
});

test('a second tab follows a logout and writes nothing back', async ({ page, context }) => {
  await page.goto('/?story=home');
  await page.getByTestId('tab-ProfileTab').click();
  const token = await page.evaluate(() => localStorage.getItem('mmkv.default\\REGISTRATION_TOKEN'));
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByTestId('tab-HomeTab')).toBeVisible();
  expect(await storedValues(other)).toContain(token);

  await page.bringToFront();
  await page.getByTestId('log-out').click();
  await page.getByTestId('logout_confirm_button').click();
  await other.bringToFront();
  await expect(other.getByTestId('onboarding_get_started_transit')).toBeVisible();
  expect(await storedValues(other)).not.toContain(token);
});
