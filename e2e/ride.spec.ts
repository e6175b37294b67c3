/*
 * These tests follow a ride from booking to arrival. The first two hand the same rideWay to
 * walkers that reload at its steps or fail its calls, so a change to that way alters both. The
 * others open a story and measure whether a message is in sight and uncut.
 */
import { expect } from '@playwright/test';
import { rideWay } from '../src-v2/testing/ways/ride-way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { liveThrough, startStory } from './kit/story';
import { failEveryCallOnce, reloadAtEachStep } from './kit/walks';

test('a reload anywhere on the way leads back to the same step', { tag: '@map' }, async ({ page }) => {
  await reloadAtEachStep(page, rideWay);
  // Home itself lists Whitefield as "Work".
  await page.getByText('View more').first().click();
  await expect(page.getByTestId(/^recent_trip_row_/).filter({ hasText: 'Whitefield' })).toBeVisible();
});

test('a ride on which every call fails the first time', ({ page }) => failEveryCallOnce(page, rideWay));

for (const edition of ['velkaRombu', 'corvane'])
  test(`what the rider is asked on board is in sight in ${edition}`, async ({ page }) => {
    await startStory(page, `ride-checks&edition=${edition}`);
    await expect(page.getByTestId('ride-check-banner')).toHaveCount(1);
    // The banner has to be in view as a whole, without scrolling. Being visible alone would also
    // hold for one below the edge of the window.
    await expect(page.getByTestId('ride-check-banner')).toBeInViewport({ ratio: 1 });
    await picture(page, `ride-question-on-board-${edition}`);
  });

test('home says in full that the driver is there, on a small phone and in a language with long words', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'home');
  await page.getByTestId('tab-ProfileTab').click();
  await page.getByTestId('choose-language').click();
  await page.getByTestId('language_select_item_TAMIL').click();
  // Waiting for the page's language makes sure that Tamil is in force before the ride moves on and
  // the words are measured.
  await expect(page.locator('html')).toHaveAttribute('lang', 'ta');
  await liveThrough(page, 'driver-arrived');
  await page.getByTestId('tab-HomeTab').click();
  const words = page.getByTestId('active-ride-pill').getByText('டிரைவர் வந்துவிட்டார்!');
  // Text that is cut off has a scrollWidth above its clientWidth: 180 in a box of 150 gives 30.
  // Only 0 means that the words are shown in full, and polling leaves the layout time to settle.
  await expect.poll(() => words.evaluate(text => text.scrollWidth - text.clientWidth)).toBe(0);
});
