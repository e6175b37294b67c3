import { expect, test } from '@playwright/test';
import { rideFromTransitHome } from '../src-v2/testing/ways/ride-way';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { reloadAtEachStep } from './kit/walks';

test('a ride by auto survives a reload at each step and ends on the transit home', ({ page }) =>
  reloadAtEachStep(page, rideFromTransitHome));

test('the sheet is pulled down to the map and the buses, and raised again', async ({ page }) => {
  await startStory(page, 'transit');
  await expect(page.getByTestId('transit_home_place')).toBeVisible();
  await picture(page, 'transit-home');
  await page.mouse.move(200, 160);
  await page.mouse.down();
  await page.mouse.move(200, 320, { steps: 8 });
  await picture(page, 'transit-home-between');
  await page.mouse.move(200, 640, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByTestId('drusk_map_collapse')).toBeVisible();
  await picture(page, 'transit-home-map');
  await page.getByTestId('drusk_map_stops_toggle').click();
  await expect(page.getByRole('switch', { checked: true })).toBeVisible();
  await picture(page, 'transit-home-stops');
  await page.goBack();
  await expect(page.getByTestId('drusk_map_collapse')).toBeHidden();
  await expect(page.getByTestId('drusk_service_tile_Bus')).toBeInViewport();
});
