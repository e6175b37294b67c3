import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { test as base, expect, type Page } from '@playwright/test';
import template from '../../src-v2/config/starting-values/remote-config-template.json' with { type: 'json' };

/** Made from real-server.env before the journeys start. */
export const RELEASE = 'dist/real-server';

export interface Backend {
  port: string;
  /** Each with its status, as in "POST /auth 200". */
  calls: string[];
}

/** A journey through the released app, whose mock backend answers over HTTP from another origin. */
export const test = base.extend<object, { backend: Backend }>({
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
    const { addressOf, serve } = await import('../../scripts/serve.mjs');
    const site = await serve(RELEASE);
    await use(addressOf(site));
    site.close();
  },
});

const entries = Object.fromEntries(
  Object.entries(template.parameters).map(([key, { defaultValue }]) => [key, defaultValue.value]),
);

/** Firebase's answer: nothing, or what an operator has imported. */
export const answerAsFirebase = (page: Page, hasStartingValues: boolean) =>
  page.route(/googleapis\.com/, route =>
    /remoteconfig/.test(route.request().url())
      ? route.fulfill({ json: hasStartingValues ? { entries, state: 'UPDATE' } : { state: 'NO_TEMPLATE' } })
      : route.abort(),
  );

/** Makes the release another edition, in the city that the edition is made for. `known` is what it has stored. */
export async function startEdition(page: Page, { port }: Backend, edition: string, known = {}) {
  const response = await fetch(`http://127.0.0.1:${port}/edition/${edition}`, { method: 'POST' });
  await page.context().setGeolocation(await response.json());
  const session = { appName: edition, ...known };
  await page.addInitScript(state => {
    // "Back" on the first screen leads to an empty page, which has no storage.
    if (location.origin === 'null') return;
    const key = 'mmkv.default\\saved_state_session';
    if (localStorage.getItem(key) === null) localStorage.setItem(key, JSON.stringify({ version: 1, state }));
  }, session);
}

/** Editions outside India take the numbers of their own country. */
const phoneNumbers: Record<string, string> = { corvane: '612345678', ferrox: '401234567' };

/** Signs in on the release of any edition, up to its home. */
export async function signInToRelease(page: Page, edition = 'velkaRombu') {
  // Some editions greet with news, whenever it has come.
  await page.addLocatorHandler(page.getByTestId('popup-close'), close => close.click());
  await page.goto('/');
  const number = page.getByTestId('mobile-number');
  const next = page.getByTestId(/^onboarding_get_started/);
  await expect(number.or(next).first()).toBeVisible();
  while (!(await number.isVisible())) await next.last().click();
  await number.fill(phoneNumbers[edition] ?? '9845012345');
  await page.getByTestId('send-code').click();
  await page.getByTestId('otp-input').fill('1234');
  await page.getByTestId('full-name').fill('Asha Rao');
  await page.getByTestId('save-profile').click();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
}
