import { expect, test } from '@playwright/test';
import { openFares } from './choose-ride-steps';
import { turn } from './kit/turn';

test('a walk that can’t be priced says so and applies nothing, until it can', async ({ page }) => {
  await openFares(page, 'walk-and-save', ['walkPricingFails']);
  const walk = page.getByTestId('suggested_pickup_segment_suggested');
  await page.getByTestId('suggested_pickup_view_all').click();
  await page.getByTestId('walk_option_drop').click();
  await expect(page.getByText('We couldn’t get a fare for this walk')).toBeVisible();
  await expect(page.getByTestId('walk_and_save_confirm')).toBeDisabled();
  await expect(walk).toHaveAttribute('aria-selected', 'false');

  await turn(page, 'setSwitch', 'walkPricingFails', false);
  await page.getByTestId('walk_option_drop').click();
  await expect(page.getByTestId('walk_option_drop')).toContainText('Save ₹');
  await page.getByTestId('walk_and_save_confirm').click();
  await expect(walk).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByTestId('map_focus_drop')).toHaveAttribute('aria-selected', 'true');
});
