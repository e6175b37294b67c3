import { expect, type Page } from '@playwright/test';

/** For `test.use`: lets the service worker run, which other journeys go without. */
export const keepAppOffline = { serviceWorkers: 'allow' } as const;

/** Waits until the browser holds the whole app. */
export const appIsKept = (page: Page) =>
  expect.poll(() => page.evaluate(() => !!navigator.serviceWorker.controller)).toBe(true);

/** Reloads a page that has no network. Chromium takes it for online again, until it is told anew. */
export async function reloadOffline(page: Page) {
  await page.reload({ waitUntil: 'commit' });
  await page.context().setOffline(false);
  await page.context().setOffline(true);
}
