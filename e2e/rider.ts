import { expect, type Page } from '@playwright/test';

/** Steps through the three slides, up to the question for a number. */
export async function passCarousel(page: Page) {
  for (let slide = 0; slide < 3; slide++) await page.getByTestId('onboarding_get_started_transit').click();
  await expect(page.getByTestId('mobile-number')).toBeVisible();
}

/** Signs in with a phone number and a code, up to the profile form. */
export async function signIn(page: Page, code = '1234') {
  await page.goto('/');
  await passCarousel(page);
  await page.getByTestId('mobile-number').fill('9845012345');
  await page.getByTestId('send-code').click();
  await page.getByTestId('otp-input').fill(code);
}

export async function fillProfile(page: Page) {
  await page.getByTestId('full-name').fill('Asha Rao');
  await page.getByTestId('save-profile').click();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
}
