import { type BrowserContext, test as base, type Page } from '@playwright/test';

const STORES = 'cookies,local_storage,indexeddb,file_systems,cache_storage';

let kept: Page | undefined;

/** Ends the app and empties all that it has stored. What the browser has loaded and compiled of it stays. */
async function empty(page: Page, origin = '') {
  const context = page.context();
  for (const other of context.pages()) if (other !== page) await other.close();
  await page.goto('about:blank');
  for (const event of ['console', 'crash', 'filechooser', 'pageerror', 'popup'] as const)
    page.removeAllListeners(event);
  await page.clearPageErrors();
  await page.unrouteAll();
  await context.unrouteAll();
  await context.setOffline(false);
  const browser = await context.newCDPSession(page);
  await browser.send('Storage.clearDataForOrigin', { origin, storageTypes: STORES });
  await browser.send('Page.resetNavigationHistory');
  await browser.detach();
}

/**
 * Each worker keeps one page for its journeys, where the app starts with half the work. Each finds it empty,
 * and as large as the project says. None can have its own permissions, clock or scripts that run ahead of the
 * app's. One that fails takes the page along, since its worker ends.
 */
export const test = base.extend<{ context: BrowserContext; page: Page }>({
  context: async ({ browser, baseURL, viewport }, use) => {
    kept ??= await (await browser.newContext()).newPage();
    if (viewport) await kept.setViewportSize(viewport);
    await use(kept.context());
    await empty(kept, baseURL);
  },
  page: async ({ context }, use) => {
    const [page] = context.pages();
    if (page) await use(page);
  },
});
