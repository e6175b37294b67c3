import { expect, test } from '@playwright/test';
import { picture } from './rider';

test.use({ viewport: { width: 1400, height: 900 } });

test('on a wide window the phone stands in the middle, beside a panel that drives it', async ({ page }) => {
  await page.goto('/');
  const phone = await page.getByTitle('Phone').boundingBox();
  expect(phone && phone.x + phone.width / 2).toBeCloseTo(700, 0);
  await page.getByText('Where the ride stands').waitFor();
  await picture(page, 'developer-panel-1-ride');

  await page.getByTestId('panel-DRIVER_ARRIVED').click();
  await expect(page.getByTestId('panel-DRIVER_ARRIVED')).toBeChecked();
  await expect(page.getByTestId('panel-RIDE_IN_PROGRESS')).toBeChecked({ timeout: 15_000 });

  await page.getByRole('tab', { name: 'Phone' }).click();
  await page.getByTestId('panel-FRENCH').click();
  await expect(page.getByTestId('panel-FRENCH')).toBeChecked();

  await page.getByRole('tab', { name: 'Values' }).click();
  await page.getByTestId('panel-remote-key').fill('nearby_drivers');
  const value = page.getByTestId('panel-remote-value');
  await expect(value).toHaveValue(/"enabled": true/);
  await value.fill('{ "enabled": ');
  await expect(page.getByRole('alert')).toHaveText('This isn’t JSON yet');
  await value.fill('{ "enabled": "yes" }');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('The value doesn’t fit this key')).toBeVisible();
  await value.fill('{ "enabled": false }');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('Applied')).toBeVisible();
});
