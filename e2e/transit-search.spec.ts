/*
 * Searches stops, stations and routes in both places that offer it: the plan-ride screen of the
 * transit home and the sheet over the ride home. One helper types the same three terms in each, so
 * both must find the same things. The longest test follows a boarding point and a destination into
 * a journey and back. The last one repeats the search without a network, after the app has been
 * kept for offline use.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';

const WHERE_TO = 'home_where_are_you_going';

async function openPlanRide(page: Page) {
  await page.getByTestId(WHERE_TO).click();
  // The destination must take the focus by itself, so that the rider can type at once.
  await expect(page.getByTestId('plan_ride_destination')).toBeFocused();
}

/**
 * Three ways of asking: a name with a letter missing, a short code, and a route number in lower
 * case. Each must bring its match to the first row, not just somewhere in the list.
 */
async function findsEachKind(page: Page, field: string, firstRow: string, pictures?: string) {
  for (const [typed, found] of [
    ['indranagar', /^Indiranagar/],
    ['KJM', /^Krishnarajapura/],
    ['335e', /^335E/],
  ] as const) {
    await page.getByTestId(field).fill(typed);
    // Waits until the text fits, so the row left from the previous term can't pass for the new
    // one.
    await expect(page.getByTestId(firstRow)).toHaveText(found);
    if (pictures) await picture(page, `${pictures}-${typed}`);
  }
}

test('the rider picks a boarding point and a destination, and comes back to them', async ({ page }) => {
  await startStory(page, 'transit');
  await openPlanRide(page);
  await expect(page.getByText('Popular places')).toBeVisible();
  await picture(page, 'plan-ride');
  await findsEachKind(page, 'plan_ride_destination', 'plan_ride_result_0', 'plan-ride');

  await page.getByTestId('plan_ride_filter_bus-no-').click();
  // Letters that match nothing, to see that the empty result repeats what was typed.
  await page.getByTestId('plan_ride_destination').fill('qqqxz');
  await expect(page.getByText('No results for “qqqxz”')).toBeVisible();
  await picture(page, 'plan-ride-nothing');
  await page.getByTestId('plan_ride_filter_bus-no-').click();
  await page.getByTestId('plan_ride_destination_clear').click();

  await page.getByTestId('plan_ride_source').click();
  await expect(page.getByText('Stops and stations nearby')).toBeVisible();
  await picture(page, 'plan-ride-boarding');
  // The filter is set before typing, so the first result for "cubbon" is a metro station.
  await page.getByTestId('plan_ride_filter_metro-stations').click();
  await page.getByTestId('plan_ride_source').fill('cubbon');
  await page.getByTestId('plan_ride_result_0').click();
  await expect(page.getByTestId('plan_ride_source')).toHaveValue('Cubbon Park');
  // With the boarding point chosen, the focus moves on to the field that is still empty.
  await expect(page.getByTestId('plan_ride_destination')).toBeFocused();
  await picture(page, 'plan-ride-metro');

  await page.getByTestId('plan_ride_destination').fill('whitefield');
  await page.getByTestId('plan_ride_result_0').click();
  await expect(page.getByTestId('plan_ride')).toBeHidden();
  await expect(page.getByTestId('journey-legs')).toBeVisible();
  await page.goBack();
  // Coming back keeps the chosen destination in its field, and recent searches show only once it
  // is cleared. The place just used stands first among them.
  await page.getByTestId('plan_ride_destination_clear').click();
  await expect(page.getByText('Recent Searches')).toBeVisible();
  await expect(page.getByTestId('plan_ride_result_0')).toHaveText(/^Whitefield/);

  await page.getByTestId('plan_ride_back').click();
  await expect(page.getByTestId(WHERE_TO)).toBeVisible();
});

test('where rides have the home screen, the search stands in its sheet', async ({ page }) => {
  await startStory(page, 'home');
  await expect(page.getByTestId(WHERE_TO)).toBeVisible();
  await turn(page, 'openTransitSearch');
  await expect(page.getByTestId('transit-search-start')).toBeVisible();
  await picture(page, 'universal-search');
  await findsEachKind(page, 'universal-search-input', 'search-result-0');

  await page.getByTestId('universal-search-input').fill('whitefield');
  // A found place also tells the time to it: the text must end in a digit and "min", as in "12
  // min".
  await expect(
    page
      .getByTestId('universal-search')
      .getByText(/\d min$/)
      .first(),
  ).toBeVisible();
  await picture(page, 'universal-search-found');
  await page.getByTestId('filter-bus-no-').click();
  // Under the bus filter the first row is a route, known by the arrow between its two ends.
  await expect(page.getByTestId('search-result-0')).toHaveText(/→/);
  await picture(page, 'universal-search-buses');

  await page.goBack();
  await expect(page.getByTestId(WHERE_TO)).toBeVisible();
});

test.describe('on a small phone without a network', () => {
  // Both settings belong to the browser context, so they are given before the test's page is made
  // and not inside the test.
  test.use({ ...keepAppOffline, viewport: { width: 320, height: 568 } });

  test('stops and routes are still found after a reload', async ({ page, context }) => {
    await startStory(page, 'transit');
    await openPlanRide(page);
    // Searching once with the network shows that the terms work here, so a failure further down
    // points to the offline start.
    await findsEachKind(page, 'plan_ride_destination', 'plan_ride_result_0');
    // The app must be stored completely before the network goes, or the reload would have nothing
    // to start from.
    await appIsKept(page);
    await context.setOffline(true);
    await reloadOffline(page);
    await openPlanRide(page);
    await findsEachKind(page, 'plan_ride_destination', 'plan_ride_result_0');
    // The first term once more: what the phone holds is found, but the screen also offers a retry
    // while there is no network.
    await page.getByTestId('plan_ride_destination').fill('indranagar');
    await expect(page.getByTestId('transit-search-retry')).toBeVisible();
    await picture(page, 'plan-ride-offline');
  });
});
