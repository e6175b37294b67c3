import { expect, type Locator, type Page, test } from '@playwright/test';
import { chosenFare, confirmPickup, slideToBook } from './ride-steps';
import { picture } from './rider';
import { turn } from './turn';

interface Step {
  name: string;
  go(page: Page): Promise<unknown>;
  /** What the rider sees here, before and after a reload. */
  seen(page: Page): Locator;
}

const ride: Step[] = [
  {
    name: 'pickup',
    go: confirmPickup,
    seen: page => page.getByTestId('confirm-pickup'),
  },
  {
    name: 'fares',
    go: page => page.getByTestId('confirm-pickup').click(),
    seen: page => chosenFare(page),
  },
  {
    name: 'looking for a driver',
    // The driver waits until the page is back.
    go: async page => {
      await turn(page, 'setNobodyAnswers', true);
      await slideToBook(page);
    },
    seen: page => page.getByTestId('looking-for-rides'),
  },
  {
    name: 'driver on the way',
    go: async page => {
      await turn(page, 'setCalm', true);
      await turn(page, 'setNobodyAnswers', false);
    },
    seen: page => page.getByText(/Your driver is (on the way|almost there)/),
  },
  {
    name: 'driver at the pickup',
    go: page => turn(page, 'setPhase', 'DRIVER_ARRIVED'),
    seen: page => page.getByText('Your driver has arrived'),
  },
  {
    name: 'on the road',
    go: page => turn(page, 'setPhase', 'RIDE_IN_PROGRESS'),
    seen: page => page.getByText('You’re on your way'),
  },
  {
    name: 'rating',
    go: page => turn(page, 'setPhase', 'RIDE_COMPLETED'),
    seen: page => page.getByText('How was your ride?'),
  },
];

test('a reload anywhere on the way leads back to the same step', async ({ page }) => {
  test.setTimeout(240_000);
  for (const [index, { name, go, seen }] of ride.entries()) {
    await test.step(name, async () => {
      await go(page);
      await expect(seen(page)).toBeVisible({ timeout: 30_000 });
      await page.reload();
      await expect(seen(page)).toBeVisible({ timeout: 30_000 });
      await picture(page, `ride-${index + 1}-${name.replaceAll(' ', '-')}`);
    });
  }
  await page.getByTestId('rating-star-5').click();
  await page.getByTestId('send-rating').click();
  await expect(page.getByTestId('home_where_are_you_going')).toBeVisible({ timeout: 20_000 });
  await expect(page.getByTestId('home-recent-0')).toContainText('Whitefield');
});
