// Time to the first screen of the exported app against an empty app on the same packages.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { ensureChromium } from '../chromium.mjs';
import { root, run } from '../install.mjs';
import { addressOf, serve } from '../serve.mjs';

const RUNS = 9;

const PHONE = { viewport: { width: 412, height: 915 } };

/** What the browser keeps of an app that has been switched to the edition. */
async function storageOf(browser, server, edition) {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  await page.goto(addressOf(server));
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  await page.evaluate(name => globalThis.riderDevtools.setEdition(name), edition);
  await page.waitForTimeout(3000);
  const storage = await context.storageState();
  await context.close();
  return storage;
}

async function timeToScreen(browser, server, testId, storageState) {
  const context = await browser.newContext({ ...PHONE, storageState });
  const page = await context.newPage();
  const start = performance.now();
  await page.goto(addressOf(server), { waitUntil: 'commit' });
  await page.getByTestId(testId).waitFor();
  const time = performance.now() - start;
  await context.close();
  return time;
}

const median = times => times.sort((a, b) => a - b)[Math.floor(times.length / 2)];

/** Of the usual edition, or of another. */
export async function firstScreenRatio(edition) {
  const emptyApp = join(root, 'scripts', 'bench', 'empty-app');
  const output = join(root, 'dist', 'empty-app');
  rmSync(output, { recursive: true, force: true });
  const args = ['export', '--platform', 'web', '--output-dir', output];
  if (!run('expo', args, { CI: '1' }, emptyApp)) return Number.NaN;

  const servers = [await serve(join(root, 'dist', 'web')), await serve(output)];
  const browser = await chromium.launch({ executablePath: ensureChromium() });
  const storage = edition && (await storageOf(browser, servers[0], edition));
  const ours = [];
  const empty = [];
  for (let i = 0; i < RUNS; i++) {
    ours.push(await timeToScreen(browser, servers[0], /^onboarding_get_started/, storage));
    empty.push(await timeToScreen(browser, servers[1], 'first'));
  }
  await browser.close();
  for (const server of servers) server.close();
  return median(ours) / median(empty);
}
