import { cpSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type BrowserContext, expect, type Page, test } from '@playwright/test';
import { storedKeys } from '../src-v2/app/storage/stored-keys';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { tracesOfRider } from './kit/traces';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';
import { chosenFare, confirmPickup, slideToBook } from './ride-steps';
import { passCarousel } from './rider';

/** A page of the same origin on which the app doesn't run. */
const WITHOUT_THE_APP = '/image_manifest.json';

const storedValues = (page: Page) =>
  page.evaluate(() => JSON.stringify(Object.entries(localStorage).filter(([key]) => !/mock/i.test(key))));

test.describe('with the app kept in the browser', () => {
  test.use(keepAppOffline);

  test('offline, a reload during a ride shows start code and plate', async ({ page, context }) => {
    await page.goto('/?story=driver-arrived');
    const [code, plate] = [page.getByTestId('start-code'), page.getByTestId('number-plate')];
    const shown = [await code.innerText(), await plate.innerText()];
    await appIsKept(page);
    await context.setOffline(true);
    await reloadOffline(page);
    await expect(page.getByText('You’re offline')).toBeVisible();
    expect([await code.innerText(), await plate.innerText()]).toEqual(shown);
    expect(await page.evaluate(() => [...document.fonts].some(({ status }) => status === 'error'))).toBe(
      false,
    );
    await picture(page, 'bad-day-offline-ride');
  });

  test('a new release takes over through the restart bar, and then starts offline', async ({
    page,
    context,
  }) => {
    test.slow();
    const [{ addressOf, serve }, { listRelease }] = [
      await import('../scripts/serve.mjs'),
      await import('../scripts/list-release.mjs'),
    ];
    const site = test.info().outputPath('site');
    cpSync('dist/web', site, { recursive: true });
    const server = await serve(site);
    await page.clock.install();
    await page.goto(`${addressOf(server)}/?story=home`);
    await appIsKept(page);
    const workerBefore = await page.evaluateHandle(() => navigator.serviceWorker.controller);

    const index = join(site, 'index.html');
    const html = readFileSync(index, 'utf8');
    const [, entry = ''] = /<script src="([^"]*\/index-\w+\.js)"/.exec(html) ?? [];
    const newEntry = entry.replace('.js', '-new.js');
    renameSync(join(site, entry), join(site, newEntry));
    writeFileSync(index, html.replace(entry, newEntry));
    listRelease(site);

    // The app looks for a release when it comes to the front, at most every five minutes.
    await page.clock.fastForward('06:00');
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    const restart = page.getByTestId('ota-update-banner-reload');
    await expect(restart).toBeVisible();

    // The new worker first copies every file of the app. A reload in the moment it
    // takes over can leave it waiting.
    const isTakenOver = (before: ServiceWorker | null) => {
      const { controller } = navigator.serviceWorker;
      return controller !== before && controller?.state === 'activated';
    };
    await expect.poll(() => page.evaluate(isTakenOver, workerBefore), { timeout: 90_000 }).toBe(true);

    await Promise.all([page.waitForEvent('load'), restart.click()]);
    const newScript = page.locator(`script[src="${newEntry}"]`);
    await expect(newScript).toBeAttached();

    server.closeAllConnections();
    server.close();
    await context.setOffline(true);
    await reloadOffline(page);
    await expect(newScript).toBeAttached();
    await page.getByTestId('tab-ProfileTab').click();
    await expect(page.getByTestId('log-out')).toBeVisible();
  });
});

test('with a full store a rider still signs in and books', async ({ page }) => {
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The store is full', 'QuotaExceededError');
    };
  });
  await confirmPickup(page);
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await expect(page.getByTestId('number-plate')).toBeVisible();
});

/** A tab that the browser has put aside: it hears nothing of what happens in the others. */
async function sleepingTab(context: BrowserContext) {
  const tab = await context.newPage();
  await tab.addInitScript(() => addEventListener('storage', event => event.stopImmediatePropagation()));
  return tab;
}

test('a second tab follows a logout and writes nothing back', async ({ page, context }) => {
  await page.goto('/?story=home');
  await page.getByTestId('tab-ProfileTab').click();
  const token = await page.evaluate(() => localStorage.getItem('mmkv.default\\REGISTRATION_TOKEN'));
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByTestId('tab-HomeTab')).toBeVisible();
  expect(await storedValues(other)).toContain(token);
  const sleeper = await sleepingTab(context);
  await sleeper.goto('/');
  await expect(sleeper.getByTestId('tab-HomeTab')).toBeVisible();
  // Here its scripts go on, unlike those of a tab that the browser has put aside.
  await sleeper.evaluate(() => {
    Storage.prototype.setItem = () => undefined;
  });

  await page.bringToFront();
  await page.getByTestId('log-out').click();
  await page.getByTestId('logout_confirm_button').click();
  await other.bringToFront();
  await expect(other.getByTestId('onboarding_get_started_transit')).toBeVisible();
  expect(await storedValues(other)).not.toContain(token);

  // The rider goes back to the sleeping tab.
  await sleeper.bringToFront();
  // On a busy machine, what the other tabs have deleted is still there for a moment.
  await expect.poll(() => storedValues(sleeper)).not.toContain(token);
  await sleeper.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })));
  await expect(sleeper.getByTestId('onboarding_get_started_transit')).toBeVisible();
});

test('a ride that is booked in one tab is there in the other', async ({ page, context }) => {
  await startStory(page, 'home');
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByTestId('saved-place-Work')).toBeVisible();

  await page.bringToFront();
  await page.getByTestId('saved-place-Work').click();
  await confirmPickup(page);
  await page.getByTestId('confirm-pickup').click();
  await expect(chosenFare(page)).toBeVisible();
  await slideToBook(page);
  await expect(page.getByTestId('number-plate')).toBeVisible();
  await other.bringToFront();
  await other.getByTestId('active-ride-pill').click();
  await expect(other.getByTestId('number-plate')).toBeVisible();
});

test('a search that is called off in one tab ends in the other', async ({ page, context }) => {
  await startStory(page, 'boost');
  await turn(page, 'setCalm', true);
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByTestId('looking-for-rides')).toBeVisible();
  await page.bringToFront();
  await page.getByTestId('cancel-search').click();
  await expect(chosenFare(page)).toBeVisible();
  await other.bringToFront();
  await expect(other.getByTestId('home_where_are_you_going')).toBeVisible();
});

test('two riders who sign in in two tabs are each only themselves', async ({ page, context }) => {
  const follower = await context.newPage();
  const sleeper = await sleepingTab(context);
  for (const tab of [follower, sleeper]) {
    await tab.goto('/');
    await expect(tab.getByTestId('onboarding_get_started_transit')).toBeVisible();
  }

  await page.goto('/?story=driver-arrived');
  await expect(page.getByTestId('number-plate')).toBeVisible();
  await follower.bringToFront();
  await expect(follower.getByTestId('number-plate')).toBeVisible();
  // The last that a ride's screen stores when it opens. A tab that is put aside before that
  // stores it whenever it goes on.
  await follower.waitForFunction(() => localStorage.getItem('mmkv.default\\RIDE_CHECKS'));

  await sleeper.bringToFront();
  await passCarousel(sleeper);
  await sleeper.getByTestId('mobile-number').fill('9811098110');
  await sleeper.getByTestId('send-code').click();
  await sleeper.getByTestId('otp-input').fill('1234');
  await sleeper.getByTestId('full-name').fill('Ravi Kumar');
  await sleeper.getByTestId('save-profile').click();
  await expect(sleeper.getByTestId('tab-HomeTab')).toBeVisible();
  for (const tab of [page, follower]) {
    await tab.bringToFront();
    // It may stand at the form for newcomers, which has been filled in elsewhere.
    await tab.reload();
    await tab.getByTestId('tab-ProfileTab').click();
    await expect(tab.getByText('Ravi Kumar')).toBeVisible();
    await expect(tab.getByTestId('number-plate')).toBeHidden();
  }
  // The mock backend gives these to every rider.
  const ofEachRider = ['token', 'place', 'pass'];
  const traces = await tracesOfRider(page);
  expect(traces.filter(({ trace }) => !ofEachRider.includes(trace))).toEqual([]);
});

/**
 * Runs in the page. Puts the bad value under each key of the table, and into each field of each saved slice.
 */
function damage([keys, bad, sound]: readonly [string[], unknown, Record<string, string>]) {
  const spoil = (fields: object) => Object.fromEntries(Object.keys(fields).map(field => [field, bad]));
  for (const [key, text] of Object.entries(sound)) {
    if (!key.includes('saved_state_')) continue;
    const { state, ...copy } = JSON.parse(text);
    const records = Object.entries<object>(state).map(([id, record]) => [id, copy.isKeyed && spoil(record)]);
    const spoilt = copy.isKeyed ? Object.fromEntries(records) : spoil(state);
    localStorage.setItem(key, JSON.stringify({ ...copy, state: spoilt }));
  }
  for (const key of keys) localStorage.setItem(`mmkv.default\\${key}`, JSON.stringify(bad));
}

test('whatever is stored under a key or in a saved slice, the rider gets to the ride and to home', async ({
  page,
}) => {
  await startStory(page, 'driver-arrived');
  await turn(page, 'setCalm', true);
  await expect(page.getByTestId('start-code')).toBeVisible();
  const sound = await page.evaluate(() => ({ ...localStorage }));
  // Without these, there is no rider, backend or demo to come back to.
  const keys = Object.keys(storedKeys).filter(key => !/^(REGISTRATION_TOKEN|BASE_URL|mock_city)$/.test(key));
  const failures: string[] = [];
  page.on('pageerror', error => failures.push(error.message));
  page.on('console', message => message.text().includes('[Crash]') && failures.push(message.text()));

  for (const bad of [null, [null], 'unknown', 7, {}]) {
    await test.step(JSON.stringify(bad), async () => {
      await page.goto(WITHOUT_THE_APP);
      await page.evaluate(damage, [keys, bad, sound] as const);
      await page.goto('/');
      await expect(page.getByTestId('number-plate')).toBeVisible();
      await page.getByTestId('tab-HomeTab').click();
      await page.getByTestId('home_where_are_you_going').click();
      await expect(page.getByTestId('stop-input-0')).toBeVisible();
      expect(failures).toEqual([]);
    });
  }
});

test('a city’s splash animation shows at the next start', async ({ page }) => {
  await startStory(page, 'home');
  await page.goto(WITHOUT_THE_APP);
  await page.evaluate(async () => {
    localStorage.setItem('mmkv.default\\HAS_SPLASH_MEDIA', 'true');
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('splash', {
      create: true,
    });
    const files = {
      'splash_1.json': { v: '5.7.0', fr: 30, ip: 0, op: 30, w: 100, h: 100, layers: [] },
      'manifest.json': {
        file: 'splash_1.json',
        type: 'lottie',
        backgroundColor: '#1B3A8A',
        showAppLogo: true,
      },
    };
    for (const [name, content] of Object.entries(files)) {
      const file = await (await folder.getFileHandle(name, { create: true })).createWritable();
      await file.write(JSON.stringify(content));
      await file.close();
    }
  });
  const notLoaded: string[] = [];
  page.on('console', line => line.text().includes('unknown module') && notLoaded.push(line.text()));
  await page.route(/FlowStatusHandler/, () => undefined);
  // The splash lasts for six seconds of the app's time. A busy machine may need longer to load
  // the player, so time waits for it.
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 1000);
  await page.goto('/', { waitUntil: 'commit' });
  const animation = page.getByTestId('splash-media').locator('svg');
  const isSeenAfterAMoment = async () => {
    await page.clock.runFor(20);
    return animation.count();
  };
  await expect.poll(isSeenAfterAMoment).toBe(1);
  await page.clock.resume();
  // It goes by itself, also when the look for a running ride never ends.
  await expect(page.getByTestId('splash')).toBeHidden();
  // The start may import modules from the chunk that lazy screens share. None of them may be missing.
  expect(notLoaded).toEqual([]);
});
