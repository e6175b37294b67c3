/*
 * Checks that the offer a rider sees is the one that is booked, and that a cashback reaches the
 * typed UPI ID. Both tests act on the screen, then ask the app through `turn` what it passed on,
 * so a right label over a wrong request would still fail.
 */
import { expect } from '@playwright/test';
import { openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { slideToBook } from './ride-steps';

test('a rider removes the offer, types a code and books at the fare it gives', async ({ page }) => {
  await openFares(page, 'home');
  // A locator is looked up anew at each use, so this one serves both before and after the offer
  // changes.
  const bar = page.getByTestId('simple_estimate_apply_coupon_bar').last();
  await expect(bar).toHaveAccessibleName(/FIRSTFIVE applied/);
  await picture(page, 'offers-1-fares');
  await page.getByTestId('remove-coupon-button').click();

  const code = page.getByTestId('coupon-sheet-input');
  await page.getByTestId('enter-coupon-button').click();
  await code.fill('NOSUCH');
  await page.getByTestId('coupon-sheet-apply-button').click();
  await expect(page.getByText('Invalid coupon code')).toBeVisible();
  await picture(page, 'offers-2-wrong-code');
  // The refused code must leave the sheet open, as the same field is filled again. The code is
  // typed in small letters, shown in capitals, and sent as `friend30`.
  await code.fill('friend30');
  await page.getByTestId('coupon-sheet-apply-button').click();
  await expect(code).toBeHidden();
  await expect(bar).toHaveAccessibleName(/FRIEND30 applied, You pay ₹/);
  // Takes the amount out of the label: "FRIEND30 applied, You pay ₹180" gives "₹180", which the
  // search screen must repeat.
  const fare = /You pay (₹\d+)/.exec((await bar.getAttribute('aria-label')) ?? '')?.[1];
  await picture(page, 'offers-3-code');

  // Set before booking, so that no driver's answer ends the search while it is being checked.
  await turn(page, 'setNobodyAnswers', true);
  await slideToBook(page);
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
  await expect(page.getByTestId('searched-fare')).toHaveAccessibleName(`Fare ${fare}`);
  expect(await turn(page, 'askedFor')).toMatchObject({ offerId: 'friend30', made: 1 });
  await picture(page, 'offers-4-looking');
});

test('a ride’s cashback asks for a UPI ID, which the offers screen then shows', async ({ page }) => {
  await startStory(page, 'ride-cashback');
  await page.getByTestId('cashback-milestone-promo-cta').dispatchEvent('click');
  await page.getByTestId('offer-upi-input').fill('wrong@upi');
  await page.getByTestId('offer-upi-verify-button').click();
  await expect(page.getByTestId('offer-upi-verify-button')).toHaveText(/Failed|Retry|Try again/);
  await page.getByTestId('offer-upi-input').fill('asha@upi');
  await page.getByTestId('offer-upi-verify-button').click();
  await picture(page, 'offers-5-upi');
  await page.getByTestId('offer-upi-primary-button').click();
  // A count of zero demands that the button has left the document, where a hidden one would not
  // do.
  await expect(page.getByTestId('cashback-milestone-promo-cta')).toHaveCount(0);
  expect(await turn(page, 'payoutId')).toBe('asha@upi');
});
