/*
 * Covers what follows a finished journey: sharing it as a picture, rating it, and rating it and
 * its legs from the details. Each test starts from its own story, and the later steps depend on
 * the screens the earlier ones opened.
 */
import { readFile } from 'node:fs/promises';
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';

const shown = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true }).last();
const press = (page: Page, id: string) => shown(page, id).click();

test('a finished journey is shared as a picture and rated', async ({ page }) => {
  await startStory(page, 'journey-complete');
  await expect(page.getByTestId('journey-highlight-card')).toBeVisible();
  await picture(page, 'journey-end-1-complete');

  // Listening starts before the press, so that a quick download isn't missed.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    press(page, 'share-with-friends-button'),
  ]);
  const png = await readFile(await download.path());
  // Bytes 1 to 3 of a PNG spell its name; byte 0 is skipped because it isn't a letter.
  expect(png.toString('latin1', 1, 4)).toBe('PNG');
  // An empty picture of this size packs into far less.
  expect(png.length).toBeGreaterThan(10_000);

  await press(page, 'rating-star-3');
  await page.getByTestId('journey-comment').fill('The bus was full');
  await picture(page, 'journey-end-2-rating');
  await press(page, 'submit-journey-feedback');
  await expect(page.getByTestId('journey-complete')).toBeHidden();
});

test('a journey’s legs lead to its details, where it is rated', async ({ page }) => {
  await startStory(page, 'journey-feedback');
  await expect(page.getByTestId('full-journey-summary')).toBeVisible();
  await press(page, 'leg-thumbs-up');
  await picture(page, 'journey-end-3-legs');

  await press(page, 'full-journey-summary');
  await expect(page.getByTestId('ride-details')).toContainText('How was your journey?');
  await press(page, 'rating-star-3');
  // Two elements carry this id once the sheet is open. The press below takes the last visible
  // button, so both are awaited first.
  await expect(page.getByTestId('journey-feedback-sheet')).toHaveCount(2);
  await picture(page, 'journey-end-4-sheet');
  await press(page, 'submit-journey-feedback');
  await expect(page.getByTestId('journey-rated')).toBeVisible();

  await press(page, 'open-taxi-leg');
  await press(page, 'taxi-leg-thumbs-down');
  await expect(page.getByTestId('taxi-leg-thumbs-down')).toBeChecked();
  await picture(page, 'journey-end-5-taxi-leg');
});
