/*
 * Switches the app to Tamil before the sign-in and to Arabic from the profile, and checks the
 * page's language, its direction and some labels on the way. Each step starts from the screen that
 * the one before left, so their order matters.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { fillProfile, signIn } from './rider';

test('a rider reads the app in their own language, from the first screen on and after a reload', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByTestId('language_switch_more').click();
  await page.getByTestId('language_grid_item_TAMIL').click();
  await picture(page, 'language-0-grid');
  await page.getByTestId('language_grid_confirm').click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'ta');
  await expect(page.getByTestId('onboarding_get_started_transit')).toHaveText('அடுத்து');

  await signIn(page);
  await fillProfile(page);
  await page.getByTestId('tab-ProfileTab').click();
  await expect(page.getByTestId('choose-language')).toContainText('தமிழ்');
  await picture(page, 'language-1-profile');

  await page.getByTestId('choose-language').click();
  await page.getByTestId('language_select_item_ARABIC').click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await picture(page, 'language-2-from-the-right');
  // A reload empties the page's memory, so an Arabic label after it means that the choice was
  // stored.
  await page.reload();
  await expect(page.getByTestId('tab-ProfileTab')).toHaveText('حسابي');
});
