/*
 * Follows the search for a destination from the home screen to the fares, including reloads,
 * failed answers and the hint about adding a stop. Each test begins in openHome, which returns
 * once the saved places are shown. Failures are armed through turn just before the action that
 * triggers the call.
 */
import { expect, type Page } from '@playwright/test';
import { dragMap } from './kit/drag-map';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

async function openHome(page: Page) {
  await startStory(page, 'home');
  await expect(page.getByTestId('saved-place-Work')).toBeVisible();
}

const whereTo = (page: Page) => page.getByTestId('home_where_are_you_going');

test('who hesitates at their first search is shown how to add a stop, and goes on', async ({ page }) => {
  await openHome(page);
  // Without this stored mark, the app takes the next search for the rider's first. It must go
  // before the search opens.
  await page.evaluate(() => localStorage.removeItem('mmkv.default\\STOP_COACH_MARK_SHOWN'));
  await whereTo(page).click();
  // The hint appears after the rider has hesitated for a while, hence the longer timeout.
  await expect(page.getByTestId('stop-coach-mark')).toBeVisible({ timeout: 30_000 });
  await picture(page, 'place-search-coach-mark');
  await page.getByTestId('add-stop').click();
  await expect(page.getByTestId('stop-coach-mark')).toBeHidden();
  await expect(page.getByTestId('stop-input-1')).toBeVisible();
});

test('from "where to" to the fares, with a reload at each step, and the place among the recents', async ({
  page,
}) => {
  await openHome(page);
  await picture(page, 'place-search-1-home');

  await whereTo(page).click();
  await expect(page.getByTestId('tab-HomeTab')).toBeHidden();
  // The search must survive the reload with its pickup filled in, not fall back to the home
  // screen.
  await page.reload();
  await expect(page.getByTestId('pickup-input')).toHaveValue(/Cross Road/);
  await page.getByTestId('stop-input-0').fill('indira');
  await expect(page.getByText('Indiranagar')).toBeVisible();
  await picture(page, 'place-search-2-results');
  await page.getByTestId('place-result-0').click();

  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  // The chosen place has to be restored too, or there would be no pickup to confirm.
  await page.reload();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  await picture(page, 'place-search-3-pickup');
  await page.getByTestId('confirm-pickup').click();

  await expect(page.getByText('Choose a ride')).toBeVisible();
  // Two steps back lead from the fares to the home screen, where the recent places are listed.
  await page.getByTestId('stage-back').click();
  await page.getByTestId('search-back').click();
  await expect(page.getByTestId(/^home-recent-/).filter({ hasText: 'Indiranagar' })).toBeVisible();
});

test('places that do not load can be asked for again, and the pin waits for its own', async ({ page }) => {
  await openHome(page);
  await whereTo(page).click();
  // Spoils just the next answer of this call, so the retry below gets a good one.
  await turn(page, 'failNext', 'POST /maps/autoComplete', 'garbled');
  await page.getByTestId('stop-input-0').fill('whitef');
  await page.getByTestId('retry-places').click();
  await turn(page, 'failNext', 'POST /maps/getPlaceName', 'garbled');
  await page.getByTestId('place-result-0').click();
  await expect(page.getByText('Tap it again')).toBeVisible();
  // The first tap failed on the place's name, and the list stays open so that the same row can be
  // tapped again.
  await page.getByTestId('place-result-0').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();

  await turn(page, 'failNext', 'POST /maps/getPlaceName', 'garbled');
  await dragMap(page);
  // A pin whose place is unknown must not be confirmed, so the button stays away until the retry
  // succeeds.
  await expect(page.getByTestId('confirm-pickup')).toBeHidden();
  await picture(page, 'place-search-4-pin-failed');
  await page.getByTestId('retry-pin').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
});
