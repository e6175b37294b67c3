import { expect, type Page } from '@playwright/test';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/** Chooses where to go, up to the question for the pickup. */
export async function confirmPickup(page: Page) {
  await startStory(page, 'home');
  // The pickup is where the rider stands, once the app knows where that is.
  await expect.poll(() => turn(page, 'calls')).toContain('POST /serviceability/origin');
  await page.getByTestId('saved-place-Work').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
}

export const slideToBook = (page: Page) => riderAt(page).slide('slide-to-confirm');

export const chosenFare = (page: Page) => page.getByRole('radio', { checked: true });
