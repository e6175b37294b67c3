/*
 * Walks a rider through following buses: from a number to its route and fare, from a stop to its
 * routes, through a premium bus's trips for tomorrow, and through a booked bus until the trip is
 * ended. A test opens a story, steers the app with turn, acts by test id and checks what appears,
 * calling picture at chosen screens. Steps build on the state left by the steps before them, so
 * their order matters. The test with location refused runs on Playwright's plain test, and the
 * others on the one from the kit.
 */
import { expect, test as testInNewPage } from '@playwright/test';
import { typeBusCode } from '../src-v2/testing/ways/boarding-way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('a bus number leads to its buses, to a similar route and back, and on to the fare', async ({ page }) => {
  await startStory(page, 'transit');
  // Similar routes give way to an ad.
  await turn(page, 'setSwitch', 'adNetworkAnswers', 'fails');
  await turn(page, 'setSwitch', 'hasNoAds', true);
  await page.reload();
  // This comes after the reload, so the freeze acts on the page that the rest of the test uses.
  await turn(page, 'freezeBuses');
  await page.getByTestId('home_where_are_you_going').click();
  await page.getByTestId('plan_ride_destination').fill('335e');
  await page.getByTestId('plan_ride_result_0').click();
  await expect(page.getByTestId('similar-route-V-335E')).toBeVisible();
  await picture(page, 'bus-route');

  await page.getByTestId('bus-route-name').click();
  await expect(page.getByTestId('bus-route-view')).toContainText('Boarding point');
  await picture(page, 'bus-route-view');
  await page.getByTestId('close-detail-tracking-button').click();

  await page.getByTestId('similar-route-V-335E').click();
  await expect(page.getByTestId('bus-route-name')).toContainText('V-335E');
  await page.getByTestId('back-button').click();
  // The caret tells the two routes apart. "V-335E" also contains "335E", so a plain text match
  // would pass even if the app had stayed on the similar route.
  await expect(page.getByTestId('bus-route-name')).toContainText(/^335E/);
  await page.getByTestId('similar-route-V-335E').click();
  // A key press doesn't wait for an element as a click does. Waiting for the back button first
  // makes sure the similar route is open when Escape is sent.
  await expect(page.getByTestId('back-button')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('bus-route-name')).toContainText(/^335E/);

  await page.getByTestId('book-ticket-button').click();
  // The selector matches by the beginning of the test id, and nth counts from zero, so this
  // presses the third station. With fewer than three stations the click would time out.
  await page.locator('[data-testid^="destination-station-item"]').nth(2).click();
  await expect(page.getByTestId('ticket-total')).toBeVisible();
  await picture(page, 'bus-fare');
});

test.describe('with location refused', () => {
  // An empty list leaves the page without the location permission. Inside this describe block it
  // applies to this group alone.
  testInNewPage.use({ permissions: [] });

  testInNewPage('a route shows its buses, and no way to the stop', async ({ page }) => {
    await startStory(page, 'transit');
    await expect(page.getByTestId('home_where_are_you_going')).toBeVisible();
    await turn(page, 'setSwitch', 'city', 'here');
    await page.reload();
    // The handler runs whenever the location prompt shows up while Playwright is about to act or
    // check, so the test needn't know at which step that happens.
    await page.addLocatorHandler(page.getByTestId('location-later'), later => later.click());
    await page.getByTestId('home_where_are_you_going').click();
    await turn(page, 'trackBuses', '335E-DOWN', 'MG Road Metro');
    await expect(page.getByTestId('mini-bus-tracking')).toBeVisible();
    await expect(page.getByText('335E| ORD').first()).toBeAttached();
    // A check for absence passes at once on a page that hasn't drawn yet. It stands after the
    // checks for the tracking view and the route, so that it means something.
    await expect(page.getByTestId('bus-walk-to-stop')).toHaveCount(0);
    await picture(page, 'bus-location-refused');
  });
});

test('a stop lists its routes, and a destination narrows them', async ({ page }) => {
  await startStory(page, 'bus-stop');
  await expect(page.getByTestId('bus-card-335E-DOWN')).toBeAttached();
  await page.getByTestId('bus-destination').click();
  await page.getByTestId('bus-station-search-input').fill('Whitefield');
  await page.getByTestId('search-result-0').click();
  // This card was attached when the story opened, so its absence now shows that the destination
  // took it out, while the UP card remains and can be chosen.
  await expect(page.getByTestId('bus-card-335E-DOWN')).toHaveCount(0);
  await page.getByTestId('bus-card-335E-UP').click();
  await expect(page.getByTestId('bus-card-335E-UP')).toHaveAttribute('aria-pressed', 'true');
  await picture(page, 'bus-stop');
});

test('a premium bus offers tomorrow’s trips', async ({ page }) => {
  await startStory(page, 'bus-premium');
  await page.getByTestId('premium-day-Tomorrow').click();
  await expect(page.getByTestId('premium-scheduled')).toContainText('tomorrow');
  await picture(page, 'bus-premium');
});

test('a booked bus shows its ticket, and the rider ends its trip', async ({ page }) => {
  await startStory(page, 'bus-booked');
  await expect(page.getByTestId('bus-route-name')).toContainText('P-1');
  // The buses are moved on only when loading is over, so the step of 5 applies to buses that are
  // already there.
  await expect(page.getByTestId('buses-loading')).toHaveCount(0);
  await turn(page, 'moveBusesOn', 5);
  await expect(page.getByTestId('bus-missed')).toBeVisible();
  await picture(page, 'bus-missed');

  await page.getByTestId('book-ticket-button').click();
  // Escape reaches a sheet only once it has risen.
  await expect(page.getByRole('dialog').getByText('4B').first()).toBeInViewport();
  await page.keyboard.press('Escape');
  // The number is asked from the running app, so the code typed below belongs to the bus that this
  // run has booked.
  const bus = String(await turn(page, 'bookedBusNumber'));
  await page.getByTestId('bus-missed-on-board').click();
  await typeBusCode(riderAt(page), bus);
  await riderAt(page).press('activate-ticket-button');
  await page.getByTestId('end-trip-early-button').click();
  await riderAt(page).press('end-trip-confirm');
  await expect(page.getByTestId('bus-tracking')).toHaveCount(0);
});
