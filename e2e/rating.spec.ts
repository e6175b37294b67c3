/*
 * Two browser tests drive the rating sheet of the rate-ride story. The first checks that the stars
 * fit small windows, then carries one rating through a change of stars, a reload and a lost
 * connection, until the recorded calls show that it was sent. The second presses a star while the
 * sheet may still be moving.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('a rating outlives a reload and the loss of the connection, and ends at home', async ({
  page,
  context,
}) => {
  await startStory(page, 'rate-ride');
  await expect(page.getByTestId('review-screen')).toBeVisible();
  await expect(page.getByTestId('final-fare')).toContainText('₹');
  await picture(page, 'rating-1-stars');
  const usual = page.viewportSize() ?? { width: 412, height: 915 };
  // A ratio of 1 asks for the whole star, so one that is cut off at the lower edge of a 640 pixel
  // window fails.
  for (const height of [640, 740, 820]) {
    await page.setViewportSize({ width: 360, height });
    await expect(page.getByTestId('rating-star-2')).toBeInViewport({ ratio: 1 });
  }
  await page.setViewportSize(usual);

  await page.getByTestId('rating-star-2').click();
  await page.getByTestId(/^review_feedback_badge_tag_0_0/).click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await picture(page, 'rating-2-complaint');
  // Going from two stars to five has to drop the complaint ticked for two, or the count below
  // would stay at 1.
  await page.getByTestId('rating-star-5').click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
  await page.getByTestId('review_feedback_favorite_driver').click();
  await page.getByTestId('rating-comment').fill('Calm and kind');

  await page.reload();
  await expect(page.getByTestId('rating-comment')).toHaveValue('Calm and kind');
  await picture(page, 'rating-3-praise');

  await context.setOffline(true);
  await page.getByTestId('send-rating').click();
  await expect(page.getByText('Where are you going?')).toBeVisible();
  // Home is reached although nothing was sent. This must be read while still offline, because the
  // call may leave as soon as the connection is back.
  expect(await turn(page, 'calls')).not.toContain('POST /feedback/rateRide');
  await context.setOffline(false);
  await expect.poll(() => turn(page, 'calls')).toContain('POST /feedback/rateRide');
});

test('stars given as soon as they are in sight can be sent', async ({ page }) => {
  await startStory(page, 'rate-ride');
  const star = page.getByTestId('rating-star-5');
  // Not even a moment for the sheet to come to rest.
  await star.evaluate(async element => {
    while (element.getBoundingClientRect().bottom > innerHeight) await new Promise(requestAnimationFrame);
  });
  // Without force, Playwright waits until the star stands still, and the early press would never
  // be tried.
  await star.click({ force: true });
  await expect(page.getByTestId('send-rating')).toBeInViewport({ ratio: 1 });
});
