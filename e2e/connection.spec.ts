/*
 * Tests what the rider sees when the connection, the app's version or the session changes. All the
 * tests come in through the home story and let the page settle first. The connection is cut for
 * the whole browser context, while a new version and a refused token are imitated by scripts that
 * replace fetch or Response before the app starts. Waits for short-lived events begin before the
 * step that causes them.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

async function comeIn(page: Page) {
  await startStory(page, 'home');
  await expect(page.getByTestId('saved-place-Work')).toBeVisible();
  // Lets the loading finish before a test cuts the connection or reloads. Scripts still under way
  // would otherwise be lost.
  await page.waitForLoadState('networkidle');
}

/**
 * The notice stays for one second. `expect` may pause for as long between two looks,
 * and this looks at every frame.
 */
const hearsOfReturn = (page: Page) =>
  page.waitForFunction(() =>
    [...document.querySelectorAll('[role=alert]')].some(
      notice =>
        notice.textContent?.includes('You’re back online') &&
        notice.checkVisibility({ visibilityProperty: true }),
    ),
  );

test('the rider is told when the connection is gone and when it is back', async ({ page, context }) => {
  await comeIn(page);
  await context.setOffline(true);
  await expect(page.getByText('You’re offline')).toBeVisible();
  await picture(page, 'connection-1-gone');
  await page.getByTestId('snackbar-action-button').click();
  await expect(page.getByText('Looking for a connection…')).toBeVisible();
  await expect(page.getByText('You’re offline')).toBeVisible();
  // The watch starts while the browser is still offline and is awaited after the return, because
  // the notice could be gone before a later look.
  const isTold = hearsOfReturn(page);
  await context.setOffline(false);
  await isTold;
  await expect(page.getByText('You’re back online')).toBeHidden();
});

test('of two tabs one sends what has waited for a connection', async ({ page, context }) => {
  await comeIn(page);
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByTestId('saved-place-Work')).toBeVisible();
  const tabs = [page, other];
  await context.setOffline(true);
  for (const tab of tabs) await expect(tab.getByText('You’re offline')).toBeVisible();

  const waiting = { id: 'rating', endpoint: 'rateRide', mutationConfig: { rideId: 'ride-1', rating: 5 } };
  // Both tabs share this storage, so both find the same waiting request when the connection
  // returns. The double backslash stands for a single one in the key.
  await page.evaluate(
    list => localStorage.setItem('mmkv.default\\PENDING_REQUESTS', list),
    JSON.stringify([waiting]),
  );
  const areTold = Promise.all(tabs.map(hearsOfReturn));
  await context.setOffline(false);
  await areTold;
  // An empty list alone isn't enough: a tab could still hold a lock or wait for one. The calls are
  // counted only when both tabs have finished.
  await expect
    .poll(() =>
      page.evaluate(async () => {
        const { held, pending } = await navigator.locks.query();
        return [held?.length, pending?.length, localStorage.getItem('mmkv.default\\PENDING_REQUESTS')];
      }),
    )
    .toEqual([0, 0, '[]']);
  const sent = await Promise.all(tabs.map(tab => turn(tab, 'timesCalled', 'POST /feedback/rateRide')));
  expect(sent).toHaveLength(2);
  // The tabs count their own calls. Either may have sent the rating, but a sum of 2 would mean
  // that it went out twice.
  expect(sent[0] + sent[1]).toBe(1);
});

test('who comes back to the running version isn’t asked to restart', async ({ page }) => {
  await comeIn(page);
  // The reload itself also asks for "/", but as a document. The resource type singles out the
  // app's own request, and the wait is set up before the reload so that the answer isn't missed.
  const look = page.waitForResponse(
    answer => new URL(answer.url()).pathname === '/' && answer.request().resourceType() === 'fetch',
  );
  await page.reload();
  await look;
  await expect(page.getByTestId('saved-place-Work')).toBeVisible();
  await page.waitForLoadState('networkidle');
  await expect(page.getByTestId('ota-update-banner-reload')).toBeHidden();
});

test('a new version is offered, and a press on restart loads it', async ({ page }) => {
  await comeIn(page);
  await page.addInitScript(() => {
    // The real fetch is taken out before it is replaced. Otherwise the replacement would call
    // itself for the requests it passes on.
    const { fetch } = window;
    const newPage = '<script src="/new-version.js" defer></script>';
    window.fetch = async (input, init) =>
      init?.cache === 'no-store' ? new Response(newPage) : fetch(input, init);
  });
  await page.reload();
  const restart = page.getByTestId('ota-update-banner-reload');
  await expect(restart).toBeVisible();
  await picture(page, 'new-version');
  // The press causes the load, so the wait has to be in place first; Promise.all starts it before
  // the click.
  await Promise.all([page.waitForEvent('load'), restart.click()]);
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
});

test('a rider whose token is refused comes back to the way in, and is told why', async ({ page }) => {
  await comeIn(page);
  await page.addInitScript(() => {
    // Responses that the page builds with an init get the status 401, whatever status they asked
    // for. Those without an init stay as they are. The script runs before the app's own, so the
    // app meets this class from the start.
    window.Response = class extends Response {
      constructor(body?: BodyInit | null, init?: ResponseInit) {
        super(body, init && { ...init, status: 401 });
      }
    };
  });
  // The notice may be gone before the last script has loaded.
  await page.reload({ waitUntil: 'commit' });
  await expect(page.getByRole('alert')).toContainText('session has ended');
  await expect(page.getByTestId('tab-HomeTab')).toBeHidden();
  await picture(page, 'session-ended');
});
