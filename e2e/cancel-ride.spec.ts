/*
 * Follows one rider who cancels twice: first during the search, then after the driver has come,
 * when a fee is announced, explained and accepted. A new ride is then started to see that its fare
 * mentions the earlier cancellation. The single test builds up its own state, so the last check
 * depends on the cancellation before it.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { passTime } from './kit/story';
import { turn } from './kit/turn';
import { chosenFare, confirmPickup, slideToBook } from './ride-steps';

/**
 * Drags from the title up to 100 pixels below the top of the window, starting 20 pixels in from
 * the title's left edge. The ten steps send moves in between, so that the page sees a drag and not
 * one jump. A title without a box on the page ends the test with its name in the error.
 */
async function pullUp(page: Page, title: string) {
  const box = await page.getByText(title).boundingBox();
  if (!box) throw new Error(`There is no "${title}"`);
  await page.mouse.move(box.x + 20, box.y);
  await page.mouse.down();
  await page.mouse.move(box.x + 20, 100, { steps: 10 });
  await page.mouse.up();
}

test('a rider gives up a search, and then a ride whose driver has come', async ({ page }) => {
  await confirmPickup(page);
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await page.getByTestId('cancel-search').click();
  await expect(chosenFare(page)).toBeVisible();

  await slideToBook(page);
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
  // The first search was cancelled; this one is left to run, and after ten seconds of passed time
  // it has become a ride.
  await passTime(page, 10_000);
  await expect(page.getByTestId('ride-screen')).toBeVisible();
  await turn(page, 'setCalm', true);
  await turn(page, 'setPhase', 'DRIVER_ARRIVED');
  await expect(page.getByText('Your driver has arrived')).toBeVisible();
  await pullUp(page, 'Your driver has arrived');
  await page.getByTestId('classic_cancel_trip_btn').click();
  await page.getByTestId('reason-OTHER').click();
  await page.getByTestId('own-reason').fill('I found my keys');
  await picture(page, 'cancel-ride-1-reason');
  await page.getByTestId('cancellation-reason-cancel-ride').click();
  await expect(page.getByText('₹30 fee')).toBeVisible();
  await picture(page, 'cancel-ride-2-fee');
  await page.getByTestId('cancellation-fee-confirm-why').click();
  await expect(page.getByText('A fee of 30 may be applied when:')).toBeVisible();
  await picture(page, 'cancel-ride-3-why');
  await page.getByTestId('cancellation-fee-why-got-it').click();
  await page.getByTestId('cancellation-fee-confirm-cancel-ride').click();

  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('confirm-pickup').click();
  await page.getByTestId('cancellation-charges-info').click();
  await expect(page.getByText('Includes charges from your previous cancellations')).toBeVisible();
  await picture(page, 'cancel-ride-4-next-fare');
});
