import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { test as base, expect } from '@playwright/test';
import { picture } from './kit/picture';
import { chosenFare, slideToBook } from './ride-steps';
import { fillProfile, signIn } from './rider';

/** Made from real-server.env before the journeys start. */
const RELEASE = 'dist/real-server';

const test = base.extend<object, { backend: { port: string; calls: string[] } }>({
  backend: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const server = spawn(process.execPath, ['scripts/mock-server.mjs'], {
        stdio: ['ignore', 'pipe', 'inherit'],
      });
      const lines = createInterface(server.stdout);
      const [address] = await once(lines, 'line');
      const calls: string[] = [];
      lines.on('line', call => calls.push(call));
      await use({ port: new URL(address).port, calls });
      server.kill();
    },
    { scope: 'worker' },
  ],
  // The build names a host, so that it is the same whichever port is free.
  launchOptions: [
    ({ launchOptions, backend }, use) => {
      const rule = `--host-resolver-rules=MAP backend.test 127.0.0.1:${backend.port}`;
      return use({ ...launchOptions, args: [...(launchOptions.args ?? []), rule] });
    },
    { scope: 'worker' },
  ],
  // biome-ignore lint/correctness/noEmptyPattern: as above
  async baseURL({}, use) {
    const { addressOf, serve } = await import('../scripts/serve.mjs');
    const site = await serve(RELEASE);
    await use(addressOf(site));
    site.close();
  },
});

test('the release holds neither the developer tools nor the drawn city', () => {
  const folder = join(RELEASE, '_expo/static/js/web');
  const scripts = readdirSync(folder);
  const holds = (text: string) =>
    scripts.filter(name => readFileSync(join(folder, name), 'utf8').includes(text));
  expect(holds('backend.test')).not.toEqual([]);
  expect(holds('riderDevtools')).toEqual([]);
  expect(scripts.filter(name => name.startsWith('bangalore'))).toEqual([]);
});

test('the release signs in and rides against a backend on another origin', async ({ page, backend }) => {
  const refused: string[] = [];
  page.on('console', message => /CORS/.test(message.text()) && refused.push(message.text()));

  await signIn(page);
  await fillProfile(page);
  await expect.poll(() => backend.calls).toContain('POST /serviceability/origin 200');
  await picture(page, 'real-server-1-home');
  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await expect(page.getByTestId('start-code')).toBeVisible();
  await expect.poll(() => backend.calls.join()).toContain('/driver/location 200');
  await picture(page, 'real-server-2-ride');
  await expect(page.getByText('How was your ride?')).toBeVisible({ timeout: 150_000 });

  expect(backend.calls).toEqual(expect.arrayContaining(['POST /auth 200', 'POST /rideSearch 200']));
  expect(refused).toEqual([]);
  expect(await page.evaluate(() => 'riderDevtools' in globalThis)).toBe(false);
});
