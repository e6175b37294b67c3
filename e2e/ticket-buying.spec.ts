import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

const PAY = 'journey-info-pay-button';
/**
 * The button that adds a passenger. One press turns the metro ride into a ride for two, which the
 * tickets show as "QR code 1 of 2".
 */
const MORE = '09d3561a-ddcb-4a1c-ae02-c6727282e702';

const sees = (page: Page, testId: string) => expect(page.getByTestId(testId).last()).toBeVisible();

/**
 * Presses one after another, each awaited before the next, so the order of the ids is the rider's
 * path.
 */
async function press(page: Page, ...testIds: string[]) {
  for (const testId of testIds) await riderAt(page).press(testId);
}

async function shows(page: Page, testId: string, name: string) {
  await sees(page, testId);
  await picture(page, `ticket-${name}`);
}

/**
 * Gives charges first and bought journeys second: [1, 1] is one payment for one purchase, and [2,
 * 1] would mean paying twice.
 */
const paidAndBought = async (page: Page) => [
  (await turn(page, 'charges')).length,
  (await turn(page, 'boughtJourneys')).length,
];

test('a metro ride for two is declined, then paid, and leads to the tickets', async ({ page }) => {
  await startStory(page, 'buy-metro');
  await press(page, MORE);
  await shows(page, 'metro-change-via-button', 'metro');
  await press(page, 'view_plan_button');
  await shows(page, 'metro-switch-plan', 'metro-plan');
  await press(page, 'close-suburban-modal-button', PAY, 'payment_page_pay', 'stand-in-failed');
  await shows(page, 'ticket-booking-failed', 'declined');
  // The retry leads back to the booking, so the pay button has to be pressed again before the
  // payment page.
  await press(page, 'payment-retry', PAY, 'payment_page_pay', 'stand-in-paid');
  await sees(page, 'payment-status-FulfillmentSucceeded');
  await expect(page.getByText('QR code 1 of 2')).toBeVisible();
  // The declined attempt must not count, and two passengers still make a single purchase.
  expect(await paidAndBought(page)).toEqual([1, 1]);
});

test('a station from the search opens the direct booking, and Back leads to the search', async ({ page }) => {
  await startStory(page, 'buy-from-search');
  await page.getByTestId('universal-search-input').fill('whitefield');
  await page.getByText(/^Whitefield Metro Station/).click();
  await sees(page, 'direct-booking');
  await shows(page, 'ticket-total', 'from-search');
  await press(page, 'journey-back');
  await sees(page, 'universal-search-input');
});

test('a bus ride with a discount, on a small phone that is offline at first', async ({ page, context }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'buy-bus');
  await shows(page, 'ticket-total', 'bus-small');
  await page.getByTestId('ticket-disclaimer').scrollIntoViewIfNeeded();
  await picture(page, 'ticket-bus-terms-small');
  await press(page, 'ticket-passengers');
  // The search for the button is limited to the row for senior citizens, because other rows can
  // hold a button with the same id.
  await page.getByTestId('category-0-SENIOR_CITIZEN').getByTestId(MORE).click();
  await press(page, 'ticket-price-breakdown');
  await shows(page, 'ticket-saving', 'passengers-small');
  // The network goes only now, when the booking has loaded, so it is the payment that meets the
  // lost connection.
  await context.setOffline(true);
  await press(page, PAY);
  await expect(page.getByText('No connection. Check your network')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByTestId('ticket-selector')).toHaveCount(0);
  await picture(page, 'ticket-offline-small');
});

test('a journey by train moves the handset, then waits for the bank', async ({ page }) => {
  await startStory(page, 'buy-journey');
  await shows(page, 'ticket-total', 'journey');
  await press(page, 'skip-and-start-info');
  await shows(page, 'skip-and-start', 'skip-and-start');
  // The railway first refuses because of the place, then because of the handset. Each answer is
  // set before the pay button is pressed, and the rider closes the first refusal to try again.
  await turn(page, 'setSwitch', 'railwayAnswer', 'geofence');
  await press(page, 'skip_and_start_modal_got_it', PAY);
  await shows(page, 'railway-refusal', 'railway-refusal');
  await turn(page, 'setSwitch', 'railwayAnswer', 'deviceChange');
  await press(page, 'cris-geofence-error-got-it', PAY, 'device-change-get-otp');
  await shows(page, 'device-change-code', 'device-change');
  // Slowed down before the code is typed, so that the loader stays long enough to be seen and
  // pictured.
  await turn(page, 'setSwitch', 'railwayIsSlow', true);
  await page.getByTestId('otp-input').fill('1234');
  await shows(page, 'flip-loader', 'flip-loader');
  await sees(page, 'payment_page_pay');
  // A pending payment is neither paid nor failed, so the app has to stay on its processing screen.
  await press(page, 'payment_page_pay', 'stand-in-pending');
  await shows(page, 'payment-processing', 'processing');
});

test('a closed metro says when it runs again', async ({ page }) => {
  await startStory(page, 'transit-night');
  await expect(page.getByTestId('home_where_are_you_going')).toBeVisible();
  await turn(page, 'planJourney', 'MGR', 'ELC');
  await shows(page, 'service-unavailable', 'closed');
  await press(page, 'explore-metro-route-button');
  // Once the rider turns to the metro's routes, a closed line must offer nothing to pay for.
  await expect(page.getByTestId(PAY)).toBeHidden();
});

test('a premium bus offers its directions', async ({ page }) => {
  await startStory(page, 'home');
  await turn(page, 'openGallery', 'premium');
  await shows(page, 'premium-bus-card', 'premium-card');
  await press(page, 'premium-bus-card');
  await shows(page, 'premium-routes', 'premium-routes');
});

for (const story of ['buy-train', 'buy-journey']) {
  test(`${story}: a reload at each step pays once`, async ({ page }) => {
    // A reload leads back to the home screen, so the journey has to be planned again before it can
    // be paid.
    const planAgain = async () => {
      await page.reload();
      await sees(page, 'home_where_are_you_going');
      await turn(page, 'planJourney', 'BNC', 'HEB');
    };
    await startStory(page, story);
    await shows(page, 'ticket-total', story);
    await press(page, PAY);
    // Lets the first payment get under way, so that the reload interrupts it between the press and
    // the payment page.
    await page.waitForTimeout(2500);
    await planAgain();
    await press(page, PAY);
    await sees(page, 'payment_page_pay');
    await planAgain();
    // The third press on the pay button: the first was cut off early and the second on the payment
    // page. Only this one goes on to the bank.
    await press(page, PAY, 'payment_page_pay', 'stand-in-pending');
    // From here no new planning is needed: the app must find the pending order by itself and
    // return to it.
    await page.reload();
    await sees(page, 'payment-processing');
    await turn(page, 'settlePendingOrders', 'paid');
    await page.reload();
    await expect(page.getByRole('heading', { name: /tickets/i })).toBeVisible();
    // Three presses and four reloads still come to one charge and one journey.
    expect(await paidAndBought(page)).toEqual([1, 1]);
  });
}

test('a bought journey is followed from its ticket, and stands on the trips tab', async ({ page }) => {
  await startStory(page, 'buy-metro');
  await press(page, PAY, 'payment_page_pay', 'stand-in-paid');
  await sees(page, 'ticket-follow-journey');
  await page.getByTestId('ticket-follow-journey').scrollIntoViewIfNeeded();
  await picture(page, 'ticket-follow');
  await press(page, 'tab-LiveTab');
  await shows(page, 'live-step-now', 'followed');
});
