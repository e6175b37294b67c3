import { test as base, type Page } from '@playwright/test';

const STORES = 'cookies,local_storage,indexeddb,file_systems,cache_storage';

let kept: Page | undefined;

/** Ends the app and empties all that it has stored. What the browser has loaded and compiled of it stays. */
async function empty(page: Page, origin = '') {
  await page.goto('about:blank');
  page.removeAllListeners('console');
  await page.clearPageErrors();
  await page.unrouteAll();
  await page.context().setOffline(false);
  const browser = await page.context().newCDPSession(page);
  await browser.send('Storage.clearDataForOrigin', { origin, storageTypes: STORES });
  await browser.detach();
}

/**
 * For many short journeys: their worker keeps one page, where the app starts with half the work. Each journey finds it
 * empty, but with the settings of the project: none can have its own viewport or permissions. One that fails takes the
 * page along, since its worker ends.
 */
export const test = base.extend({
  page: async ({ browser, baseURL }, use) => {
    kept ??= await browser.newPage();
    await use(kept);
    await empty(kept, baseURL);
  },
});
