/*
 * Drives the timetable sheets opened from the story gallery, for Metro, Bus and an entry without a
 * timetable. Each timetable opens in a dialog that has to be gone before the next one is opened,
 * so the page's single dialog is the sheet under test. The drag helper moves the front card, and
 * the rest helper holds back pictures and further drags until that card has stopped moving.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

async function dragFrontCard(page: Page, by: number) {
  const box = await page.getByRole('dialog').getByTestId('time_cards').boundingBox();
  if (!box) throw new Error('There are no cards');
  const [x, y] = [box.x + 60, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + by, y, { steps: 8 });
  await page.mouse.up();
}

/** The front card has shown that it can be swiped, and lies still again. */
async function cardsAtRest(page: Page) {
  const stack = page.getByTestId('time_cards').last();
  const offset = () =>
    stack
      .getByTestId('time_card')
      .first()
      .evaluate(card => Math.round(new DOMMatrix(getComputedStyle(card).transform).e));
  // Three readings in a row must be zero, because a moving card can pass through zero once.
  // Math.abs also turns the -0 that rounding -0.3 gives into 0, which toEqual would otherwise tell
  // apart.
  await expect
    .poll(async () => [await offset(), await offset(), await offset()].map(Math.abs))
    .toEqual([0, 0, 0]);
}

test('a timetable shows the next departures as cards to swipe, and the day’s intervals', async ({ page }) => {
  // The home of the transit story would introduce its buses over the gallery.
  await startStory(page, 'home');
  await turn(page, 'openGallery', 'timetables');
  await expect(page.getByTestId('time_cards').first()).toBeVisible();
  await picture(page, 'timetable-platform');

  const sheet = page.getByRole('dialog');
  // The locator is resolved anew at each use, so after a swipe it finds the card that has come to
  // the front.
  const frontCard = sheet.locator('[data-testid="time_card"]:not([aria-hidden="true"])');
  await page.getByTestId('timetable-Metro').click();
  await expect(sheet.getByRole('listitem', { name: /Current period/ }).first()).toBeVisible();
  await cardsAtRest(page);
  await picture(page, 'timetable-metro');
  // A pull of 60 pixels falls short of a swipe: the same card has to be in front afterwards.
  await dragFrontCard(page, 60);
  await cardsAtRest(page);
  await expect(frontCard).toContainText('Metro arrives at');
  // A swipe is lost while the stack is drawn anew.
  await expect(async () => {
    await dragFrontCard(page, 220);
    await expect(frontCard).toContainText('In case you miss the previous Metro', { timeout: 3000 });
  }).toPass();
  await picture(page, 'timetable-swiped');
  await page.getByTestId('timetable_refresh').click();
  await expect(frontCard).toContainText('Metro arrives at');
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);

  await page.setViewportSize({ width: 320, height: 568 });
  await page.getByTestId('timetable-Bus').click();
  await expect(frontCard).toContainText('Bus arrives at');
  await picture(page, 'timetable-bus-small');
  await page.getByTestId('timetable_close').click();
  await expect(sheet).toHaveCount(0);

  await page.getByTestId('timetable-None').click();
  await expect(sheet).toContainText('No timetable available');
  await picture(page, 'timetable-none');
});
