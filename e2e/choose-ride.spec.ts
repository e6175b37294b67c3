/*
 * Tests the way from the pickup to a booking when things go wrong: a failed search, a reload,
 * expired fares, a garbled answer and a place without drivers. A failure is arranged through turn
 * just before the press that runs into it, and then the rider's way out is tried.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { turn } from './kit/turn';
import { chosenFare, confirmPickup, slideToBook } from './ride-steps';

test('from the fares to a booking: the choice outlives a reload and fares that have expired', async ({
  page,
}) => {
  await confirmPickup(page);
  await turn(page, 'failNext', 'POST /rideSearch', 'serverError');
  await page.getByTestId('confirm-pickup').click();
  await page.getByTestId('search-retry').click();

  // Auto is what the app chooses by itself. The rider changes to SUV, so finding SUV after the
  // reload proves that the choice was kept.
  await expect(chosenFare(page)).toHaveAccessibleName(/Auto/);
  await page.getByTestId('estimate_suv').click();
  await page.reload();
  await expect(chosenFare(page)).toHaveAccessibleName(/SUV/);
  await expect(page.getByText('Slide to book SUV')).toBeVisible();
  await picture(page, 'choose-ride-1-fares');

  // The two turns work one after the other: the slide meets expired fares, the app searches again,
  // and that search gets a garbled answer. This is what brings up fares-retry.
  await turn(page, 'expireNextSelect');
  await turn(page, 'failNext', 'POST /rideSearch', 'garbled');
  await slideToBook(page);
  await page.getByTestId('fares-retry').click();
  await expect(page.getByTestId('fares-retry')).toBeHidden();
  await expect(page.getByText('Updating fares…')).toBeHidden();
  await expect(chosenFare(page)).toHaveAccessibleName(/SUV/);

  // The first slide ended in new fares and not in a booking, so the rider has to slide again.
  await slideToBook(page);
  await expect(page.getByText('Finding rides near you')).toBeVisible();
});

test('where nobody drives the rider can try again or move the pickup', async ({ page }) => {
  await confirmPickup(page);
  await turn(page, 'setScenario', 'noDrivers');
  await page.getByTestId('confirm-pickup').click();
  await expect(page.getByText('No rides here right now')).toBeVisible();
  await picture(page, 'choose-ride-2-none');
  await page.getByTestId('search-change-pickup').click();
  await expect(page.getByTestId('pickup-input')).toBeVisible();
});
