/*
 * Checks the two home screens for public transport: what they show first, where their controls
 * lead, and how the list of nearby buses fails and recovers. A tutorial can cover the transit home
 * at a moment no test controls, so the tests that aren't about it register a handler that closes
 * it whenever it gets in the way. The test about the tutorial itself takes that handler away
 * before it starts the story.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Adding and removing the handler both go through this one locator, because Playwright removes
 * handlers by the locator they were added for.
 */
const gotIt = (page: Page) => page.getByTestId('nearby_buses_tutorial_got_it');
/** The tutorial comes some seconds after the buses, whatever the rider does then. */
const closeTutorial = (page: Page) => page.addLocatorHandler(gotIt(page), button => button.click());

test('the transit home tells what leaves next and leads to its buses', async ({ page }) => {
  await closeTutorial(page);
  await startStory(page, 'transit-home');
  const nextTrip = page.getByTestId('drusk_next_bus_trip_card');
  // The card may give minutes, "Now" or a clock time, depending on how far off the departure is.
  await expect(nextTrip).toContainText(/\d+ min|Now|[AP]M/);
  await picture(page, 'transit-home-usual-trips');

  // Premium buses and shuttles lead to their departures first.
  const row = page
    .getByTestId(/^nearby_bus_/)
    .filter({ hasNotText: /\b(P|S)-\d/ })
    .first();
  await row.scrollIntoViewIfNeeded();
  await picture(page, 'transit-home-buses');
  await row.click();
  await expect(page.getByTestId('bus-tracking')).toBeVisible();
  await page.goBack();

  await riderAt(page).press('nearby_buses_stop');
  await expect(page.getByTestId(/^bus-row-/).first()).toBeVisible();
});

test('a lost connection is told at the stop, and a retry brings the buses back', async ({ page }) => {
  await closeTutorial(page);
  await startStory(page, 'transit-home');
  const buses = page.getByTestId(/^nearby_bus_/);
  await expect(buses.first()).toBeVisible();
  await turn(page, 'setSwitch', 'nearbyBusesFail', true);
  await expect(page.getByTestId('nearby_buses_other')).toBeVisible();
  await page.getByTestId('nearby_buses_other').scrollIntoViewIfNeeded();
  await picture(page, 'transit-home-buses-failed');
  const retry = page.getByTestId('nearby_buses_retry');
  // The trial click waits until the button can be pressed, without pressing it. The real press
  // follows inside the page, together with the end of the failure.
  await retry.click({ trial: true });
  // In one go, since the app asks again by itself too, and the button goes with the answer.
  await retry.evaluate((button: HTMLElement) => {
    Reflect.get(globalThis, 'riderDevtools').setSwitch('nearbyBusesFail', false);
    button.click();
  });
  await expect(buses.first()).toBeVisible();
});

test('the home for all ways of travelling leads on from each of its controls', async ({ page }) => {
  await startStory(page, 'multimodal-home');
  await expect(page.getByTestId('quick-trip-0')).toBeVisible();
  await picture(page, 'multimodal-home');
  // Pairs the test id of each control with that of the screen it has to open. An entry added here
  // is tested without further code, provided showHome can bring the rider back from its screen.
  const ways = {
    universal_search_home_button: 'universal-search',
    plan_journey_button: 'set-on-map',
    'book-bus-button': 'bus-code-screen',
    transit_mode_Metro: 'metro-subway-booking',
    'quick-trip-0': 'bus-tracking',
    other_service_rental: 'rental-dial',
  };
  for (const [button, screen] of Object.entries(ways)) {
    await riderAt(page).press(button);
    await expect(page.getByTestId(screen)).toBeVisible();
    // Every round has to end at the home, since the next control is looked for there.
    await turn(page, 'showHome');
    await expect(page.getByTestId('multimodal_home')).toBeVisible();
  }
});

test('the buses at the stop are introduced once, after the hint at the map', async ({ page }) => {
  // An earlier journey on the same page may have left it.
  await page.removeLocatorHandler(gotIt(page));
  await startStory(page, 'transit-home');
  await expect(page.getByTestId('nearby_buses_tutorial')).toBeVisible();
  await picture(page, 'transit-home-tutorial');
  await riderAt(page).press('nearby_buses_tutorial_got_it');
  await expect(page.getByTestId('nearby_buses_tutorial')).toBeHidden();
});
