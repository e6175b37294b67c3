import type { Page } from '@playwright/test';

/** Saves what the rider sees now into pictures/, which git ignores. */
export async function picture(page: Page, name: string) {
  await page.evaluate(() => document.fonts.ready);
  await page.waitForTimeout(400);
  await page.screenshot({ path: `pictures/${name}.png` });
}
