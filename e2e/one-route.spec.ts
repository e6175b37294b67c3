/*
 * Buys metro, bus and premium bus tickets along a single route, up to the total, and moves a
 * booked seat. `openTickets` enters by address, while the premium test starts from stories. Each
 * screen is awaited with `shows` before the next choice, because the stops and seats are picked by
 * position from whatever list is there.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';

/**
 * Matches the start of the id, so that stops can be taken by position, first or last, without
 * knowing their names.
 */
const A_STOP = '[data-testid^="destination-station-item"]';

/**
 * Hidden elements with the same id are filtered out first, so `last()` can't land on a screen that
 * lies covered but is still in the document. Without a name, it only waits.
 */
async function shows(page: Page, testId: string, name?: string) {
  await expect(page.getByTestId(testId).filter({ visible: true }).last()).toBeVisible();
  if (name) await picture(page, `one-route-${name}`);
}

/** As from a link or a home screen's tile. */
async function openTickets(page: Page, mode: string) {
  // The story is started and home awaited first; the address then loads the app anew, with the
  // mode in its query.
  await startStory(page, 'home');
  await shows(page, 'home_where_are_you_going');
  await page.goto(`/?travelMode=${mode}`);
}

test('a metro station is found though it is misspelt, and its fare follows', { tag: '@map' }, async ({
  page,
}) => {
  await openTickets(page, 'Metro');
  await shows(page, 'station-list', 'metro');
  await page.getByTestId('destination-search').fill('whtefield');
  await page.locator(A_STOP).first().click();
  await shows(page, 'journey-info-pay-button', 'metro-fare');
});

test('a bus is found by its number, followed, and its ticket bought from stop to stop', async ({ page }) => {
  const rider = riderAt(page);
  await openTickets(page, 'Bus');
  await shows(page, 'plan_ride_destination', 'bus-search');
  await rider.press('segment-routes');
  await rider.press('plan_ride_source');
  await rider.press('search-result-0');
  // Choosing the start must not switch the search back from routes, or the bus number would be
  // looked up among other results.
  await expect(page.getByTestId('segment-routes')).toBeChecked();
  await rider.type('plan_ride_destination', '335E');
  await rider.press('search-result-0');
  await rider.press('book-ticket-button');
  await shows(page, 'station-list', 'bus-stops');
  await page.locator(A_STOP).last().click();
  await shows(page, 'ticket-total', 'bus-fare');
});

test('a premium bus leads from its stops to a seat, and a booked seat moves', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'premium-stops');
  await shows(page, 'station-list');
  await page.locator(A_STOP).last().click();
  await shows(page, 'premium-stops-confirm', 'premium-stops');
  await rider.press('premium-stops-confirm');
  await rider.press('premium-book-button');
  await shows(page, 'seat-layout');
  // Seats are found by their label, one digit and a letter from A to D: "3B" matches, "13B"
  // doesn't.
  await page
    .getByText(/^\d[A-D]$/)
    .first()
    .click();
  await shows(page, 'ticket-total', 'seat');

  await startStory(page, 'premium-ticket');
  await rider.press('reschedule-ticket');
  await rider.press('premium-book-button');
  await shows(page, 'seat-layout');
  await page
    .getByText(/^\d[A-D]$/)
    .last()
    .click();
  await rider.press('premium-seat-selection-reschedule');
  await shows(page, 'reschedule-done');
  await shows(page, 'ticket-seat', 'moved-ticket');
});
