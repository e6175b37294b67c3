import { expect, type Page } from '@playwright/test';
import { turn } from './turn';

const lookedUp = (page: Page) => turn(page, 'timesCalled', 'POST /maps/getPlaceName');

/** Moves the map under its pin, and waits until the app looks up what lies there now. */
export async function dragMap(page: Page, right = 60, down = 80) {
  // Until the map is drawn, a sketch of the city shows in its place, which nobody can move.
  await expect(page.locator('.maplibregl-canvas')).toBeVisible();
  await expect(page.locator('canvas:not(.maplibregl-canvas)')).toHaveCount(0);
  const before = await lookedUp(page);
  await page.mouse.move(200, 250);
  await page.mouse.down();
  await page.mouse.move(200 + right, 250 + down, { steps: 8 });
  await page.mouse.up();
  await expect.poll(() => lookedUp(page)).toBeGreaterThan(before);
}
