/*
 * Shared steps for the tests about choosing a ride: one leads from a story to the list of fares,
 * the other ticks preferences there. changePreferences needs the fares to be open, so it comes
 * after openFares.
 */
import { expect, type Page } from '@playwright/test';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/** Opens a story and leads to the fares for the way to work. */
export async function openFares(page: Page, story: string, switches: string[] = []) {
  await startStory(page, story);
  for (const name of switches) await turn(page, 'setSwitch', name, true);
  // Work is pressed only after the app has asked about the origin.
  await expect.poll(() => turn(page, 'calls')).toContain('POST /serviceability/origin');
  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('confirm-pickup').click();
  await expect(page.getByTestId('fare_auto_rickshaw')).toBeVisible();
}

export async function changePreferences(page: Page, ...ids: string[]) {
  await page.getByTestId('estimates_filter_button').click();
  for (const id of ids) await page.getByTestId(`preference_${id}`).click();
  await page.getByTestId('update_preferences').click();
  // Waits for the sheet to close, so that it can't catch the caller's next press.
  await expect(page.getByTestId('update_preferences')).toBeHidden();
}
