import { expect, test } from '@playwright/test';
import { fillProfile, picture, signIn } from './rider';

test('a newcomer signs in, stays signed in, and leaves nothing behind after logging out', async ({
  page,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('mobile-number')).toBeVisible();
  await picture(page, 'sign-in-1-number');

  await page.getByTestId('send-code').click({ force: true });
  await page.getByTestId('mobile-number').fill('98450');
  await page.getByTestId('send-code').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await picture(page, 'sign-in-2-short-number');

  await page.getByTestId('choose-country').click();
  await picture(page, 'sign-in-3-country');
  await page.getByTestId('custom_country+91').click();

  await signIn(page, '12');
  await picture(page, 'sign-in-4-code');
  await page.getByTestId('otp-input').fill('1234');
  await expect(page.getByTestId('full-name')).toBeVisible();
  await picture(page, 'sign-in-5-profile');
  await fillProfile(page);
  await picture(page, 'sign-in-6-home');

  await page.reload();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
  await page.getByTestId('tab-ProfileTab').click();
  await expect(page.getByText('Asha Rao')).toBeVisible();
  await picture(page, 'sign-in-7-profile');

  await page.getByTestId('log-out').click();
  await picture(page, 'sign-in-8-log-out');
  await page.getByTestId('logout_confirm_button').click();
  await expect(page.getByTestId('mobile-number')).toBeVisible();
  const left = await page.evaluate(() => JSON.stringify(localStorage));
  expect(left).not.toMatch(/Asha|9845012345|mock-auth-/);
});

test('each wrong code has its own words, and the rider can try again', async ({ page }) => {
  await signIn(page, '0000');
  for (const [code, text] of [
    ['0001', 'has expired'],
    ['0002', 'used already'],
    ['0003', 'Too many'],
    ['0004', 'blocked'],
    ['0000', 'isn’t right'],
  ] as const) {
    await page.getByTestId('otp-input').fill(code);
    await expect(page.getByRole('alert')).toContainText(text);
  }
  await picture(page, 'sign-in-9-wrong-code');
  await page.getByTestId('otp-input').fill('1234');
  await expect(page.getByTestId('full-name')).toBeVisible();
});
