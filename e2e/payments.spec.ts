/*
 * Drives payments from the rider's side: test orders, card management, outstanding dues, the UPI
 * banner and a hosted section. Most steps press an element by test id, and the outcome of an order
 * is read from the purchase report that turn fetches from the app. The fare helpers need a started
 * story, because they wait for the app's own calls before they press anything. One test takes a
 * fresh page, as it changes the clock and relies on what the browser has stored.
 */
import { expect, type Page, test as testInNewPage } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { chosenFare, slideToBook } from './ride-steps';

/**
 * Playwright refuses to click when several elements match, so this takes the last one in document
 * order.
 */
const press = (page: Page, testId: string) => page.getByTestId(testId).last().click();
/**
 * Gives back a polling expectation, not the report itself, so callers must await the matcher they
 * add. The report is turned into text so that a matcher can find a word at any depth.
 */
const report = (page: Page) =>
  expect.poll(async () => JSON.stringify(await turn(page, 'testPurchaseReport')));

/**
 * Leaves the banner inside the viewport. A story must be running with the sheet still low, because
 * the drag starts at one of the sheet's headings.
 */
async function pullUpToUpiBanner(page: Page) {
  // The banner can lie below the sheet's edge at this point, so it is only required to be in the
  // document.
  await expect(page.getByTestId('in-app-upi-banner')).toBeAttached();
  // Drags straight up, since a sideways movement would go to a row in the sheet.
  const { x, y } = (await page.getByText(/^(Recent|Suggested for you)$/).boundingBox()) ?? { x: 0, y: 0 };
  await page.mouse.move(x, y);
  await page.mouse.down();
  // The move is split into ten steps so that the page receives a series of pointer moves instead
  // of a single jump.
  await page.mouse.move(x, 150, { steps: 10 });
  await page.mouse.up();
  await page.getByTestId('in-app-upi-banner').scrollIntoViewIfNeeded();
  await expect(page.getByTestId('in-app-upi-banner')).toBeInViewport();
}

/**
 * Goes from the home screen to the list of fares, using the saved place for work, and returns once
 * a fare is chosen.
 */
async function openFares(page: Page) {
  // The place is pressed after the check of the origin has been requested; pressing earlier would
  // race with the start of the app.
  await expect.poll(() => turn(page, 'calls')).toContain('POST /serviceability/origin');
  await press(page, 'saved-place-Work');
  await press(page, 'confirm-pickup');
  await expect(chosenFare(page)).toBeVisible();
}

// Each part opens an order of another kind and ends it in another way, so one run covers three
// orders and four outcomes.
test('an order is declined, stays pending, is paid, or is refunded', async ({ page }) => {
  await startStory(page, 'pay-order');
  await expect(page.getByTestId('payment_page_pay')).toBeEnabled();
  await picture(page, 'payments-page-fare');
  await press(page, 'payment_page_pay');
  await picture(page, 'payments-test-methods');
  await press(page, 'stand-in-failed');
  await report(page).toContain('FulfillmentFailed');

  await turn(page, 'payTestOrder', 'route');
  await expect(page.getByTestId('payment_page_pay')).toBeEnabled();
  await picture(page, 'payments-page-route');
  await press(page, 'payment_page_pay');
  await press(page, 'stand-in-pending');
  // The pattern also fixes the order within the serialised report: pending_vbv has to come before
  // FulfillmentPending.
  await report(page).toMatch(/pending_vbv.*FulfillmentPending/);
  // Settling happens from outside the payment page, so the same order moves from pending to
  // succeeded without another press.
  await turn(page, 'settlePendingOrders', 'paid');
  await report(page).toContain('FulfillmentSucceeded');

  await turn(page, 'payTestOrder', 'text');
  await expect(page.getByText('FRFS Bus Ticket - 2 ticket(s)')).toBeVisible();
  await press(page, 'payment_page_pay');
  await press(page, 'stand-in-refunded');
  await report(page).toContain('FulfillmentRefunded');
});

test('the payment page without a network and without a link, on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'home');
  // The network breaks after the home story has started, so the failure hits the loading of the
  // order and not that of the app.
  await turn(page, 'setNetwork', 'broken');
  await turn(page, 'payTestOrder', 'fare');
  await expect(page.getByText('We can’t reach the payment service')).toBeVisible();
  await picture(page, 'payments-page-offline');
  await turn(page, 'setNetwork', 'okay');
  await page.getByTestId('payment-page').getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByTestId('payment_page_pay')).toBeEnabled();
  // Leaving an order that could have been paid reports "cancelled", while leaving the one without
  // a link below reports "unavailable".
  await page.keyboard.press('Escape');
  await report(page).toContain('cancelled');

  await turn(page, 'payTestOrder', 'noLink');
  await picture(page, 'payments-page-no-link');
  await page.getByTestId('payment-page').getByText('Go back').click();
  await report(page).toContain('unavailable');
});

test('cards are chosen, added and deleted, and the ride is booked with one', async ({ page }) => {
  await startStory(page, 'home');
  await turn(page, 'setSwitch', 'enableStripePayments', true);
  await openFares(page);
  await expect(page.getByTestId('payment_methods_click')).toContainText('4242');
  await picture(page, 'payments-row');
  await press(page, 'payment_methods_click');
  await picture(page, 'payments-row-sheet');
  await press(page, 'manage_payment_methods');

  // Searches below stay inside this screen, because the clear-dues sheet uses the same test ids
  // for its cards and its add button.
  const screen = page.getByTestId('payment-methods');
  await screen.getByTestId('add_payment_card').click();
  await picture(page, 'payments-test-cards');
  // Escape closes the choice of test cards but leaves the screen behind it open, so the add button
  // can be pressed again.
  await page.keyboard.press('Escape');
  await screen.getByTestId('add_payment_card').click();
  await press(page, 'stand-in-card-amex');
  await screen.getByTestId('payment-card-0005').click();
  await expect(screen.getByTestId('payment-card-0005')).toContainText('Default');
  await picture(page, 'payments-methods');

  await screen.getByText('Manage').click();
  // The default moves from 0005 to 5454 before 0005 is deleted, which is why the fare row shows
  // 5454 afterwards.
  await press(page, 'card-default-5454');
  await expect(screen.getByTestId('payment-card-5454')).toContainText('Default');
  await picture(page, 'payments-methods-manage');
  await press(page, 'card-delete-0005');
  // The exact match within the dialog keeps the click away from longer texts that contain the word
  // and from the list behind.
  await page.locator('dialog').getByText('Delete', { exact: true }).click();
  await expect(screen.getByTestId('payment-card-0005')).toBeHidden();
  await screen.getByTestId('header-back').click();

  await expect(page.getByTestId('payment_methods_click')).toContainText('5454');
  await slideToBook(page);
  await expect(page.getByTestId('ride-screen')).toContainText('Charged in the app after the ride');
});

// The dues block the first slide, a declined card leaves them in place, and a card that pays lifts
// the block.
test('dues refuse a booking until they are cleared with a card that pays', async ({ page }) => {
  await startStory(page, 'payment-fails');
  await expect(page.getByTestId('pending_payment_banner')).toContainText('₹185');
  await picture(page, 'payments-dues-banner');
  await openFares(page);
  await slideToBook(page);
  await expect(page.getByTestId('outstanding_payment_overlay')).toBeVisible();
  await picture(page, 'payments-dues-prompt');
  await press(page, 'clear_dues_cta');

  await page.getByTestId('clear-dues').getByTestId('add_payment_card').click();
  await press(page, 'stand-in-card-declined');
  // A newly added card is selected at once, so the next press tries to pay with the card that is
  // declined.
  await expect(page.getByTestId('payment-card-0341')).toBeChecked();
  await press(page, 'clear_dues_button');
  await expect(page.getByText('Payment failed. Please try again.')).toBeVisible();
  await press(page, 'payment-card-5454');
  await picture(page, 'payments-dues-sheet');
  await press(page, 'clear_dues_button');
  await expect(page.getByTestId('clear-dues')).toBeHidden();
  // The refused slide was not kept as a booking, so the rider has to slide again once the dues are
  // gone.
  await slideToBook(page);
  // A driver may already be found by now, so either screen counts; first() avoids an error when
  // both are present.
  await expect(
    page.getByTestId('looking-for-rides').or(page.getByTestId('ride-screen')).first(),
  ).toBeVisible();
});

test('dues in euros keep their cents', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'payment-fails-euro');
  // Accepts both €12.50 and €12,50, because the decimal sign depends on the locale; a rounded €12
  // or €13 would fail.
  await expect(page.getByTestId('pending_payment_banner')).toContainText(/€12[.,]50/);
  // On a small phone it can lie below the half-open sheet's edge.
  await page.getByTestId('pending_payment_banner').press('Enter');
  await expect(page.getByTestId('clear_dues_button')).toBeEnabled();
  await picture(page, 'payments-dues-euro');
});

test('the rider registers for UPI and finds the address in payment management', async ({ page }) => {
  await startStory(page, 'home');
  await pullUpToUpiBanner(page);
  await picture(page, 'payments-upi-banner');
  await page.getByRole('button', { name: 'Register for in-app UPI' }).click();
  await press(page, 'stand-in-link');
  await expect(page.getByTestId('upi-success')).toBeVisible();
  await picture(page, 'payments-upi-success');
  await page.getByText('Got it').click();
  await expect(page.getByTestId('in-app-upi-banner')).toBeHidden();

  await page.getByRole('tab', { name: 'Profile' }).click();
  await press(page, 'profile-paymentManagement');
  await expect(page.getByTestId('stand-in')).toContainText('asha.rao@testbank');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('profile-paymentManagement')).toBeVisible();
});

// Playwright's own test gives this one a new context, so the changed clock and the stored closing
// do not reach other tests.
testInNewPage('a closed UPI banner stays away after a restart, for seven days', async ({ page }) => {
  const banner = page.getByTestId('in-app-upi-banner');
  await startStory(page, 'home');
  await pullUpToUpiBanner(page);
  await page.getByRole('button', { name: 'Close in-app UPI banner' }).click();
  await page.goto('/');
  // Waits until the restarted app has logged this UPI event. Without that, the hidden check could
  // pass merely because the app had not got as far as the banner.
  await expect
    .poll(async () => JSON.stringify(await turn(page, 'events')))
    .toContain('process_result/upiGetSessionToken');
  await expect(banner).toBeHidden();
  // Seven days are 7 × 86,400,000 = 604,800,000 milliseconds, counted from now, which is slightly
  // after the closing, so the full period has passed.
  await page.clock.setSystemTime(Date.now() + 7 * 86_400_000);
  await page.reload();
  await expect(banner).toBeVisible();
});

test('a hosted section says that it is not available and leads back', async ({ page }) => {
  await startStory(page, 'hosted-section');
  await expect(page.getByTestId('sdk-unavailable')).toBeVisible();
  await picture(page, 'payments-hosted-section');
  await press(page, 'sdk-unavailable-action');
  await expect(page.getByTestId('home_where_are_you_going')).toBeVisible();
});
