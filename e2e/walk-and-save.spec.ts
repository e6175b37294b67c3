/*
 * Tests the offer to walk part of the way for a lower fare, from the sheet of options to the
 * choice marked on the fares screen. The first test makes pricing fail and then lets it succeed,
 * and the second takes a walk and opens its directions. Confirming depends on a price, so the
 * saving is awaited before the button is pressed.
 */
import { expect } from '@playwright/test';
import { openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { turn } from './kit/turn';

test('a walk that can’t be priced says so and applies nothing, until it can', async ({ page }) => {
  await openFares(page, 'walk-and-save', ['walkPricingFails']);
  const walk = page.getByTestId('suggested_pickup_segment_suggested');
  await page.getByTestId('suggested_pickup_view_all').click();
  await page.getByTestId('walk_option_drop').click();
  await expect(page.getByText('We couldn’t get a fare for this walk')).toBeVisible();
  await expect(page.getByTestId('walk_and_save_confirm')).toBeDisabled();
  // A walk without a price must leave the earlier choice in place.
  await expect(walk).toHaveAttribute('aria-selected', 'false');

  await turn(page, 'setSwitch', 'walkPricingFails', false);
  // Choosing the option again asks for the price anew, now that pricing works.
  await page.getByTestId('walk_option_drop').click();
  await expect(page.getByTestId('walk_option_drop')).toContainText('Save ₹');
  await page.getByTestId('walk_and_save_confirm').click();
  await expect(walk).toHaveAttribute('aria-selected', 'true');
  // The map turns to the end of the trip that the walk changed, here the drop.
  await expect(page.getByTestId('map_focus_drop')).toHaveAttribute('aria-selected', 'true');
});

test('a walk is on the map, with directions, and Back closes the sheet of walks', { tag: '@map' }, async ({
  page,
}) => {
  await openFares(page, 'walk-and-save');
  await expect(page.getByTestId('suggested_pickup_view_all')).toBeVisible();
  await picture(page, 'walk-1-offered');
  await page.getByTestId('suggested_pickup_view_all').click();
  await expect(page.getByTestId('walk_option_both')).toContainText('Save ₹');
  await picture(page, 'walk-2-options');
  await page.goBack();
  await expect(page.getByTestId('walk_and_save_sheet')).toBeHidden();
  await page.getByTestId('suggested_pickup_segment_suggested').click();
  await picture(page, 'walk-3-taken');

  await page.context().route('https://www.google.com/**', route => route.fulfill({ body: '' }));
  // The popup is awaited from before the click, so that a quick opening isn't missed.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: /See directions to pickup/ }).click();
  await expect(await opened).toHaveURL(/travelmode=walking/);
});
