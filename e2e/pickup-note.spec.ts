/*
 * Covers the pickup from three sides: a typed note for the driver, walking directions at an
 * airport and a usual pickup beside the pin. Each test starts its own story, and the last two
 * reach the pickup step through the saved place for work.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('without a microphone the note is typed, on the ride screen', async ({ page }) => {
  await startStory(page, 'driver-on-the-way');
  await turn(page, 'setSwitch', 'isDriving', false);
  // The title's height is where the drag begins; the move up to 100 pixels from the top raises the
  // sheet to the note button.
  const title = await page.getByTestId('ride-title').boundingBox();
  await page.mouse.move(60, title?.y ?? 0);
  await page.mouse.down();
  await page.mouse.move(60, 100, { steps: 10 });
  await page.mouse.up();
  await page.getByTestId('add-note').click();
  // Trying to record is what brings up the message about the microphone, after which the note can
  // be typed.
  await page.getByTestId('start-recording').click();
  await expect(page.getByText('The microphone is turned off or missing')).toBeVisible();
  await page.getByRole('button', { name: 'In front of' }).click();
  // Types key by key after the phrase already chosen, giving "In front of the blue gate"; fill
  // would have replaced that phrase.
  await page.getByTestId('note-text').pressSequentially('the blue gate');
  await picture(page, 'pickup-note-6-ride');
  await page.getByTestId('save-note').click();
  await expect(page.getByTestId('saved-note')).toHaveText('In front of the blue gate');
  await picture(page, 'pickup-note-7-ride-saved');
});

test('at the airport, confirm pickup leads to the way to the gate', { tag: '@map' }, async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'airport');
  await expect.poll(() => turn(page, 'calls')).toContain('POST /serviceability/origin');
  await page.getByTestId('saved-place-Work').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  await picture(page, 'pickup-note-8-airport');
  await page.getByTestId('directions-to-pickup').click();
  await expect(page.getByText('Walking directions to pickup')).toBeVisible();
  // Set on the context so that it also covers the popup, which gets an empty page instead of the
  // real map.
  await page.context().route('https://www.google.com/**', route => route.fulfill({ body: '' }));
  const opened = page.waitForEvent('popup');
  await page.getByTestId('pickup_view_on_maps').click();
  await expect(await opened).toHaveURL(/travelmode=walking/);
});

test('the usual pickup is offered beside the pin', { tag: '@map' }, async ({ page }) => {
  await startStory(page, 'home');
  // The usual pickup is added before the place is chosen, so it exists when the pickup step opens.
  await turn(page, 'addUsualPickup');
  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('pickup-preference').click();
  await expect(page.getByTestId('pickup-preference')).toBeChecked();
  await picture(page, 'pickup-note-9-usual');
  await page.getByTestId('pickup-current').click();
  await expect(page.getByTestId('pickup-current')).toBeChecked();
});
