/*
 * Walks the home screen in three viewport sizes, the last wider than it is high, with two rides
 * under way. The story first shows a ride, so the test goes to the home tab before it counts the
 * pills. It then opens the ride to the airport, returns, and opens the other one, telling them
 * apart by the drop.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';

/**
 * A hidden element with the same test id would make a click ambiguous, because Playwright refuses
 * a locator that matches twice.
 */
const visible = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true });

for (const [name, width, height] of [
  ['usual', 412, 915],
  ['small', 320, 568],
  ['turned', 640, 360],
] as const) {
  test(`home shows every ride that is under way, and leads to each: ${name} phone`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await startStory(page, 'several-rides');
    await visible(page, 'ride-title').waitFor();
    await visible(page, 'tab-HomeTab').click();
    // A locator is looked up anew at each use, so this one still serves after the trip away from
    // home and back.
    const pills = page.getByTestId('active-ride-pill');
    await expect(pills).toHaveCount(2);
    // Fails if a pill lies over it.
    await visible(page, 'home_where_are_you_going').click({ trial: true });
    await picture(page, `several-rides-1-home-${name}`);
    await pills.filter({ hasText: 'Airport' }).click();
    await expect(visible(page, 'trip-drop')).toContainText('Airport');
    await picture(page, `several-rides-2-ride-${name}`);
    await visible(page, 'tab-HomeTab').click();
    await pills.filter({ hasNotText: 'Airport' }).click();
    await expect(visible(page, 'trip-drop')).not.toContainText('Airport');
  });
}
