import { expect, type Page, test } from '@playwright/test';
import { fillProfile, picture, signIn } from './rider';

/** Turns a knob of the mock backend. */
const turn = (page: Page, knob: string, ...to: unknown[]) =>
  page.evaluate(
    ([name, values]) =>
      (
        globalThis as unknown as { riderDevtools: Record<string, (...to: unknown[]) => unknown> }
      ).riderDevtools[name as string]?.(...(values as unknown[])),
    [knob, to],
  );

async function confirmPickup(page: Page) {
  await signIn(page);
  await fillProfile(page);
  // The pickup is where the rider stands, once the app knows where that is.
  await expect.poll(() => turn(page, 'calls'), { timeout: 30_000 }).toContain('POST /serviceability/origin');
  await page.getByTestId('saved-place-Work').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
}

async function slideToBook(page: Page) {
  const track = await page.getByTestId('slide-to-confirm').boundingBox();
  if (!track) throw new Error('There is no slide');
  const middle = track.y + track.height / 2;
  await page.mouse.move(track.x + 30, middle);
  await page.mouse.down();
  await page.mouse.move(track.x + track.width - 40, middle, { steps: 10 });
  await page.mouse.up();
}

const chosen = (page: Page) => page.getByRole('radio', { checked: true });

test('from the fares to a booking: the choice outlives a reload and fares that have expired', async ({
  page,
}) => {
  await confirmPickup(page);
  await turn(page, 'failNext', 'POST /rideSearch', 'serverError');
  await page.getByTestId('confirm-pickup').click();
  await page.getByTestId('search-retry').click();

  await expect(chosen(page)).toHaveAccessibleName(/Auto/);
  await page.getByTestId('estimate_suv').click();
  await page.reload();
  await expect(chosen(page)).toHaveAccessibleName(/SUV/);
  await expect(page.getByText('Slide to book SUV')).toBeVisible();
  await picture(page, 'choose-ride-1-fares');

  await turn(page, 'expireNextSelect');
  await turn(page, 'failNext', 'POST /rideSearch', 'garbled');
  await slideToBook(page);
  await page.getByTestId('fares-retry').click();
  await expect(page.getByTestId('fares-retry')).toBeHidden();
  await expect(page.getByText('Updating fares…')).toBeHidden();
  await expect(chosen(page)).toHaveAccessibleName(/SUV/);

  await slideToBook(page);
  await expect(page.getByText('Finding rides near you')).toBeVisible();
});

test('where nobody drives the rider can try again or move the pickup', async ({ page }) => {
  await confirmPickup(page);
  await turn(page, 'setScenario', 'noDrivers');
  await page.getByTestId('confirm-pickup').click();
  await expect(page.getByText('No rides here right now')).toBeVisible({ timeout: 30_000 });
  await picture(page, 'choose-ride-2-none');
  await page.getByTestId('search-change-pickup').click();
  await expect(page.getByTestId('pickup-input')).toBeVisible();
});
