import { expect, type Page } from '@playwright/test';
import { fillProfile, signIn } from './rider';
import { turn } from './turn';

/** Signs in and chooses where to go, up to the question for the pickup. */
export async function confirmPickup(page: Page) {
  await signIn(page);
  await fillProfile(page);
  // The pickup is where the rider stands, once the app knows where that is.
  await expect.poll(() => turn(page, 'calls'), { timeout: 30_000 }).toContain('POST /serviceability/origin');
  await page.getByTestId('saved-place-Work').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
}

export async function slideToBook(page: Page) {
  const slide = page.getByTestId('slide-to-confirm');
  // It comes in with a movement; hovering waits for its end.
  await slide.hover();
  const track = await slide.boundingBox();
  if (!track) throw new Error('There is no slide');
  const middle = track.y + track.height / 2;
  await page.mouse.move(track.x + 30, middle);
  await page.mouse.down();
  await page.mouse.move(track.x + track.width - 40, middle, { steps: 10 });
  await page.mouse.up();
}

export const chosenFare = (page: Page) => page.getByRole('radio', { checked: true });
