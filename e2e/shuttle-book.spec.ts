/*
 * Books a shuttle seat from the search to the ticket, and changes the stops of a search that
 * already has trips. Both tests start the same story and drive the app by test ids through the
 * rider helper. The first leaves the payment halfway to see what the confirm screen remembers,
 * then pays. The second replaces only the start and expects the destination to survive.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';

/**
 * Trip cards are known by their spoken label, which must begin with "Pickup " and contain "seats
 * left" further on.
 */
const trips = (page: Page) => page.getByLabel(/^Pickup .*seats left/).filter({ visible: true });

/**
 * Waits for the last visible match, and takes a picture only when a name is given, so a step can
 * be checked without one.
 */
async function shows(page: Page, testId: string, name?: string) {
  await expect(page.getByTestId(testId).filter({ visible: true }).last()).toBeVisible();
  if (name) await picture(page, `shuttle-book-${name}`);
}

test('a shuttle seat is found, chosen and paid for, and its ticket follows', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'shuttle');
  await shows(page, 'shuttle-destination', 'search');
  await rider.press('set-on-map');
  await shows(page, 'shuttle-map-stop', 'map');
  await rider.press('map_location_back_press');
  await rider.type('shuttle-destination', 'Bellandur');
  await rider.press('place-result-0');
  await shows(page, 'shuttle-trips', 'trips');
  // The second card must be chosen with its own time, and stay chosen when the payment is abandoned.
  const chosen = await trips(page).nth(1).getAttribute('aria-label');
  await trips(page).nth(1).click();
  await shows(page, 'ticket-total', 'confirm');
  await rider.press('journey-info-pay-button');
  await shows(page, 'payment_page_pay');
  await page.goBack();
  // The payment page has to be gone first, or the next check could look at a screen that is still
  // changing.
  await expect(page.getByTestId('payment_page_pay')).toBeHidden();
  // Exactly one visible pressed element may match, so a second card left pressed fails here as
  // well as a wrong one.
  await expect(page.locator('[aria-pressed="true"]').filter({ visible: true })).toHaveAttribute(
    'aria-label',
    chosen ?? '',
  );
  await rider.press('journey-info-pay-button');
  await rider.press('payment_page_pay');
  await rider.press('stand-in-paid');
  await shows(page, 'shuttle-ticket-screen');
});

test('a press on a stop changes it and keeps the other one', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'shuttle');
  await rider.type('shuttle-destination', 'HSR Layout');
  await rider.press('place-result-0');
  await shows(page, 'shuttle-trips');
  await rider.press('shuttle-route-header-source');
  await rider.type('shuttle-source', 'Koramangala');
  await rider.press('place-result-0');
  // Choosing a new start doesn't lead straight to the trips: the search stays open with the kept
  // destination as its first result, which needs a press of its own.
  await expect(page.getByTestId('place-result-0')).toContainText('HSR Layout');
  await rider.press('place-result-0');
  await shows(page, 'shuttle-trips', 'changed-start');
  await expect(page.getByTestId('shuttle-route-header-source')).toHaveText('Koramangala');
  await expect(page.getByTestId('shuttle-route-header-destination')).toHaveText('HSR Layout');

  await rider.press('shuttle-route-header-source');
  // A saved place also goes in as the start, and the header then shows Whitefield, the name of the
  // place, not the label Work.
  await rider.press('saved-place-Work');
  await rider.press('place-result-0');
  await expect(page.getByTestId('shuttle-route-header-source')).toHaveText('Whitefield');
});
