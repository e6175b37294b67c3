import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';

async function comeIn(page: Page) {
  await startStory(page, 'home');
  await expect(page.getByTestId('saved-place-Work')).toBeVisible();
  await page.waitForLoadState('networkidle');
}

test('the rider is told when the connection is gone and when it is back', async ({ page, context }) => {
  await comeIn(page);
  await context.setOffline(true);
  await expect(page.getByText('You’re offline')).toBeVisible();
  await picture(page, 'connection-1-gone');
  await page.getByTestId('snackbar-action-button').click();
  await expect(page.getByText('Looking for a connection…')).toBeVisible();
  await expect(page.getByText('You’re offline')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('You’re back online')).toBeVisible();
  await expect(page.getByText('You’re back online')).toBeHidden();
});

test('who comes back to the running version isn’t asked to restart', async ({ page }) => {
  await comeIn(page);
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
    const { fetch } = window;
    const newPage = '<script src="/new-version.js" defer></script>';
    window.fetch = async (input, init) =>
      init?.cache === 'no-store' ? new Response(newPage) : fetch(input, init);
  });
  await page.reload();
  const restart = page.getByTestId('ota-update-banner-reload');
  await expect(restart).toBeVisible();
  await picture(page, 'new-version');
  await Promise.all([page.waitForEvent('load'), restart.click()]);
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
});

test('a rider whose token is refused comes back to the way in, and is told why', async ({ page }) => {
  await comeIn(page);
  await page.addInitScript(() => {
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
