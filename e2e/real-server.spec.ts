/*
 * These tests check the built release instead of a story. One searches its script files on disk,
 * the other signs in, books and finishes a ride in a browser while the backend notes each call
 * with its status. Console complaints are gathered along the way and judged once the ride is over.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from '@playwright/test';
import { picture } from './kit/picture';
import { answerAsFirebase, RELEASE, startEdition, test } from './kit/release';
import { chosenFare, slideToBook } from './ride-steps';
import { fillProfile, signIn } from './rider';

test('the release holds neither the developer tools nor the drawn city', () => {
  const folder = join(RELEASE, '_expo/static/js/web');
  const scripts = readdirSync(folder);
  const holds = (text: string) =>
    scripts.filter(name => readFileSync(join(folder, name), 'utf8').includes(text));
  // This text has to be found, which shows that the search works. In an empty folder the two
  // checks below would pass without proving anything.
  expect(holds('backend.test')).not.toEqual([]);
  expect(holds('riderDevtools')).toEqual([]);
  expect(scripts.filter(name => name.startsWith('bangalore'))).toEqual([]);
});

test('the release signs in and rides against a backend on another origin', async ({ page, backend }) => {
  const refused: string[] = [];
  // The listener is in place before the app is opened, so that refusals during the first load are
  // gathered too.
  page.on(
    'console',
    message => /CORS|Content Security Policy/.test(message.text()) && refused.push(message.text()),
  );

  await startEdition(page, backend, 'velkaRombu');
  await answerAsFirebase(page, false);
  await signIn(page);
  await fillProfile(page);
  await expect.poll(() => backend.calls).toContain('POST /serviceability/origin 200');
  await picture(page, 'real-server-1-home');
  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await expect(page.getByTestId('start-code')).toBeVisible();
  // Joined to one string, the list can be searched for a part of an entry. On the array itself,
  // toContain would want a whole entry, with its method.
  await expect.poll(() => backend.calls.join()).toContain('/driver/location 200');
  await picture(page, 'real-server-2-ride');
  await expect(page.getByText('How was your ride?')).toBeVisible({ timeout: 150_000 });

  expect(backend.calls).toEqual(expect.arrayContaining(['POST /auth 200', 'POST /rideSearch 200']));
  // This comes before the foreign script is tried below, since the browser reports a blocked
  // script on the console and that message would land in this list.
  expect(refused).toEqual([]);
  expect(await page.evaluate(() => 'riderDevtools' in globalThis)).toBe(false);

  // An inline script that is allowed runs while it is being appended, so the flag would already be
  // set when the function returns. No waiting is needed.
  const runsForeignScript = await page.evaluate(() => {
    const script = document.createElement('script');
    script.textContent = 'globalThis.isForeign = true';
    document.head.append(script);
    return 'isForeign' in globalThis;
  });
  expect(runsForeignScript).toBe(false);
});
