/*
 * Opens the gallery's pages by name, takes a picture of each, and then works a sheet and a form
 * without a mouse. openGallery relies on the app being loaded, so each test goes to the start page
 * first.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { turn } from './kit/turn';

const pages = [
  'texts',
  'colors',
  'screens',
  'buttons',
  'forms',
  'lists',
  'notices',
  'sheets',
  'icons',
  'vehicles',
  'pictures',
  'buses',
  'loading',
  'journeys',
] as const;

async function openGallery(page: Page, name: string) {
  // The global exists only once the app's scripts have run, which may be after `goto` returns.
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  await turn(page, 'openGallery', name);
  await expect(page.getByTestId('specimens').first()).toBeVisible();
}

test('the gallery shows every family of controls', async ({ page }) => {
  const errors: string[] = [];
  // Listens before the first load, so errors during start-up count too. They are checked last,
  // after all the pictures are taken.
  page.on('pageerror', error => errors.push(String(error)));
  await page.goto('/');
  for (const name of pages) {
    await openGallery(page, name);
    await picture(page, `gallery-${name}`);
  }
  expect(errors).toEqual([]);
});

test('a sheet can be opened, walked through and closed with the keyboard alone', async ({ page }) => {
  await page.goto('/');
  await openGallery(page, 'sheets');
  const opener = page.getByTestId('sheet-plain');
  await opener.focus();
  await page.keyboard.press('Enter');
  const sheet = page.getByRole('dialog');
  await expect(sheet).toBeVisible();

  const focused = sheet.locator(':focus');
  // Two buttons and three Tabs: the third comes back to the first, which shows that focus doesn't
  // leave the sheet.
  for (const label of ['Keep the ride', 'Cancel ride', 'Keep the ride']) {
    await page.keyboard.press('Tab');
    await expect(focused).toHaveText(label);
  }
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  // Otherwise a keyboard user would lose their place on the page.
  await expect(opener).toBeFocused();
});

test('a form is filled in with the keyboard alone', async ({ page }) => {
  await page.goto('/');
  await openGallery(page, 'forms');
  const toggle = page.getByRole('switch').first();
  await toggle.press(' ');
  // One press turns it off, so the switch has to start on.
  await expect(toggle).not.toBeChecked();

  const field = page.getByTestId('dropdown');
  await field.press(' ');
  await page.getByRole('radio', { name: 'Chennai' }).press(' ');
  await expect(field).toHaveText('Chennai');
});
