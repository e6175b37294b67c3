// Time to the first screen of the exported app against an empty app on the same packages.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { ensureChromium } from '../chromium.mjs';
import { root, run } from '../install.mjs';
import { addressOf, serve } from '../serve.mjs';

/** Single loads differ much, also on a quiet machine, so it takes many for the same median. */
const RUNS = 25;

const PHONE = { viewport: { width: 412, height: 915 } };

/** What the browser keeps once a rider has left the app, here by closing its page. */
async function storageAfter(visit, browser, server) {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  await visit(page, addressOf(server));
  await page.waitForTimeout(3000);
  const storage = await context.storageState();
  await context.close();
  return storage;
}

export const switchedTo = edition => async (page, address) => {
  await page.goto(address);
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  await page.evaluate(name => globalThis.riderDevtools.setEdition(name), edition);
};

export const inStory = (id, sign) => async (page, address) => {
  await page.goto(`${address}/?story=${id}`);
  await page.getByTestId(sign).first().waitFor();
};

/**
 * Runs in the page at each frame: whether a press on the middle of the element would
 * reach it, with nothing over it.
 */
const isInReach = ({ source }) =>
  [...document.querySelectorAll('[data-testid]')].some(element => {
    if (!new RegExp(source).test(element.dataset.testid)) return false;
    const { left, top, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  });

async function timeToScreen(browser, server, testId, storageState) {
  const context = await browser.newContext({ ...PHONE, storageState });
  const page = await context.newPage();
  const start = performance.now();
  await page.goto(addressOf(server), { waitUntil: 'commit' });
  await page.waitForFunction(isInReach, { source: testId.source ?? `^${testId}$` }, { polling: 'raf' });
  const time = performance.now() - start;
  await context.close();
  return time;
}

const median = times => times.sort((a, b) => a - b)[Math.floor(times.length / 2)];

/** Exports the empty app. Gives where it lies. */
export function exportEmptyApp() {
  const output = join(root, 'dist', 'empty-app');
  rmSync(output, { recursive: true, force: true });
  const args = ['export', '--platform', 'web', '--output-dir', output];
  if (!run('expo', args, { CI: '1' }, join(root, 'scripts', 'bench', 'empty-app')))
    throw new Error('The empty app was not exported');
  return output;
}

/** Until the sign shows: to a newcomer, or to a rider who comes back from an earlier visit. */
export async function firstScreenRatio(sign = /^onboarding_get_started/, visit = undefined) {
  const emptyApp = exportEmptyApp();
  const browser = await chromium.launch({ executablePath: ensureChromium() });
  const servers = [await serve(join(root, 'dist', 'web')), await serve(emptyApp)];
  try {
    const storage = visit && (await storageAfter(visit, browser, servers[0]));
    const ours = [];
    const empty = [];
    for (let i = 0; i < RUNS; i++) {
      ours.push(await timeToScreen(browser, servers[0], sign, storage));
      empty.push(await timeToScreen(browser, servers[1], 'first'));
    }
    return median(ours) / median(empty);
  } finally {
    await browser.close();
    for (const server of servers) server.close();
  }
}
