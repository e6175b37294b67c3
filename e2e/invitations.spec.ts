/*
 * Follows an invitation from its QR code to the collected earnings, and a contribution to a
 * driver's insurance across a reload. Both tests start from a story and check what the screens
 * show after the main stages.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { scan } from './kit/scan';
import { startStory } from './kit/story';

/**
 * The presses run one after the other, since a later id may only appear through the press before
 * it.
 */
const press = async (page: Page, ...ids: string[]) => {
  for (const id of ids) await page.getByTestId(id).last().click();
};
const sees = (page: Page, id: string) => expect(page.getByTestId(id).last()).toBeVisible();

test('a friend scans the invitation, and the rider collects what it earned', async ({ page }) => {
  await startStory(page, 'invite');
  await sees(page, 'referral-earnings');
  await picture(page, 'invite-1-screen');
  await press(page, 'referral_show_qr');
  await picture(page, 'invite-2-qr');
  // The code is read from its picture, so the link is tested as a scanning phone would get it.
  const link = new URL((await scan(page.getByTestId('referral-qr'))) ?? '');
  expect([link.pathname, link.searchParams.get('referrer')]).toEqual([
    '/refer',
    expect.stringContaining('utm_campaign=TEST123'),
  ]);
  await press(page, 'qr_modal_back_press', 'referral_earnings_open');
  await page.getByTestId('collect_referral_earning_upi_id').fill('asha@upi');
  await press(page, 'collect_referral_earning_verify_upi');
  await picture(page, 'invite-3-collect');
  await press(page, 'collect_referral_earning_got_it');
  await sees(page, 'referral-payment');
  await press(page, 'referral_payment_done_click', 'referral_earnings_open');
  await sees(page, 'total-earned');
  await picture(page, 'invite-4-earnings');
});

test('a contribution to the driver’s health insurance outlives a reload', async ({ page }) => {
  await startStory(page, 'health-insurance');
  const banner = page.getByTestId('fundraising-banner').last();
  await banner.waitFor({ state: 'attached' });
  // The event is sent straight to the button, without Playwright's checks that it is visible and
  // still, as the banner is only known to be attached.
  await banner.getByTestId('fundraising_preset_10').dispatchEvent('click');
  await expect(page.getByTestId('fundraising-given').last()).toContainText('₹10');
  await page.reload();
  await expect(page.getByTestId('fundraising-given').last()).toContainText('₹10');
});
