/*
 * Enters the app by the routes that don't start with a tap on its home: links, text shared from
 * another app, and events sent by the phone. Each test first starts the home story, then comes in
 * from outside and checks which screen appears. Host events are sent through the developer tools
 * in place of a real phone.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('links lead to where they say, and back leads home', async ({ page }) => {
  await startStory(page, 'home');

  await page.goto('/u?vp=widgetSearch');
  await expect(page.getByText('Plan your ride')).toBeVisible();
  await picture(page, 'ways-in-1-search');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();

  // The shared text is a sentence with coordinates in it, percent-encoded for the query, and the
  // app has to pick the place out of it.
  await page.goto('/share?text=Meet%20me%20here%3A%2012.9352%2C77.6245');
  await expect(page.getByText('Confirm your pickup')).toBeVisible();
  await picture(page, 'ways-in-2-shared-place');
  await page.goto('/u?vp=openLink&actionData=javascript%3Aalert(1)');
  await expect(page.getByRole('button', { name: /pickup/i }).first()).toBeVisible();
});

test('what the phone tells by itself reaches the rider: a shortcut, an update', async ({ page }) => {
  await startStory(page, 'home');

  // While home is drawn, the bar of the first frame is still there.
  await expect(page.getByText('Where are you going?').first()).toBeVisible();
  const restart = page.getByTestId('app-update-restart-button');
  // What offers updates loads after home.
  await expect(async () => {
    // Each attempt sends the event again, since one sent before its listener has loaded goes
    // unheard.
    await turn(page, 'hostEvent', 'AppUpdateDownloaded');
    await expect(restart).toBeVisible({ timeout: 1000 });
  }).toPass();
  await picture(page, 'ways-in-3-update');
  await page.getByTestId('tab-ProfileTab').click();
  // The offer belongs to the home tab: it hides on the profile and is back on return, until the
  // restart is pressed.
  await expect(restart).toBeHidden();
  await page.getByTestId('tab-HomeTab').click();
  await restart.click();
  await expect(restart).toBeHidden();

  await turn(page, 'hostEvent', 'QuickActionTriggered', { type: 'bookRide' });
  await expect(page.getByText('Plan your ride')).toBeVisible();
});
