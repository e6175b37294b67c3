/*
 * Plays through changes to a ride that is already booked: its type, pickup, destination, driver,
 * stops, form and design. Each test opens a story that starts with a ride, stops the simulated
 * driving, and then moves the ride on only through the developer tools or by letting time pass.
 * Pictures are taken once the expected control is on show, or after a fixed wait where no single
 * element tells that the screen is ready.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { passTime, startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Sends the click event straight to the last match, without Playwright's checks that the element
 * is visible, still and uncovered. A real click would wait for those, so use this only where
 * reaching the control is not what is tested.
 */
const press = (page: Page, id: string) => page.getByTestId(id).last().dispatchEvent('click');

/**
 * Driving is switched off only after the title shows that the ride is drawn. From then on the
 * tests set the phase themselves.
 */
async function openRide(page: Page, story: string) {
  await startStory(page, story);
  await expect(page.getByTestId('ride-title')).toBeVisible();
  await turn(page, 'setDriving', false);
}

/**
 * Drags sideways from a fixed point, so that point has to lie on the map in the current viewport.
 * The pause before the release lets go of a pointer at rest rather than one in motion.
 */
async function dragMap(page: Page, by: number) {
  await page.mouse.move(100, 300);
  await page.mouse.down();
  await page.mouse.move(100 + by, 300, { steps: 6 });
  await page.waitForTimeout(300);
  await page.mouse.up();
}

test('the ride type and both ends of the trip change', async ({ page }) => {
  await openRide(page, 'driver-on-the-way');
  await picture(page, 'trip-coming');
  await press(page, 'classic_edit_trip_btn');
  await expect(page.getByTestId('trip_details_close')).toBeInViewport();
  await picture(page, 'trip-details');
  await page.getByTestId('trip_details_change_tier').click();
  await page.getByTestId('estimate_SUV').click();
  await picture(page, 'trip-tier');
  await page.getByTestId('confirm-tier').click();
  await expect(page.getByTestId('service-tier-btn')).toHaveText('SUV');

  // The details stay open beneath the tier change, so the pickup and later the destination are
  // edited from the same sheet.
  await press(page, 'trip_details_edit_pickup');
  // A drag is lost while the map is still loading.
  await expect(async () => {
    // Each failed attempt drags by another 260 pixels, which does no harm here: the pickup only
    // has to end up too far away.
    await dragMap(page, 260);
    await expect(page.getByText('Location is too far')).toBeVisible({ timeout: 3000 });
  }).toPass();
  await picture(page, 'trip-pickup-too-far');
  // Recentring undoes whatever distance the attempts above added up to. The wait lets the map
  // settle, so that the 50 pixels count from the centre and leave a pickup that can be confirmed.
  await page.getByTestId('edit_pickup_recenter').click();
  await page.waitForTimeout(800);
  await dragMap(page, 50);
  await page.getByTestId('edit_pickup_confirm').click();
  await expect(page.getByTestId('edit-pickup')).toBeHidden();

  await press(page, 'trip_details_edit_drop');
  // Part of the name is enough for the search. The exact match then skips texts that merely
  // contain the name, and last() takes the final one if several remain.
  await page.getByTestId('place-choice-input').fill('whitef');
  await page.getByText('Whitefield', { exact: true }).last().click();
  await expect(page.getByTestId('revised-fare')).toBeVisible();
  await picture(page, 'trip-revised-fare');
  await page.getByTestId('edit_destination_confirm').click();
  await expect(page.getByTestId('trip-drop')).toContainText('Whitefield');
});

test('a better driver takes over, and has a profile', async ({ page }) => {
  await openRide(page, 'driver-on-the-way');
  await press(page, 'better-driver-search');
  await expect(page.getByTestId('better-driver-swap-banner')).toBeVisible();
  await picture(page, 'trip-better-driver');
  await page.getByTestId('driver_name_btn').click();
  await expect(page.getByText('What riders say')).toBeVisible();
  await picture(page, 'trip-driver-profile');
});

test('a rental gets a stop', async ({ page }) => {
  await openRide(page, 'ride-rental');
  // 40 * 60_000 is 2,400,000 milliseconds, the 40 minutes that the progress has to show below.
  await passTime(page, 40 * 60_000);
  await expect(page.getByTestId('end-code')).toBeVisible();
  await expect(page.getByTestId('rental-progress')).toContainText('40 min');
  await picture(page, 'trip-rental');
  await page.getByTestId('add-or-edit-stop').click();
  await page.getByTestId('place-choice-input').fill('whitef');
  await picture(page, 'trip-stop-sheet');
  await page.getByText('Whitefield', { exact: true }).last().click();
  await expect(page.getByTestId('add-or-edit-stop')).toHaveText('Edit stop');
});

test('the forms of a ride', async ({ page }) => {
  await openRide(page, 'ride-zone');
  await expect(page.getByTestId('zone-code')).toBeVisible();
  await picture(page, 'trip-zone');
  // The forms are switched on the one open ride, without starting a new story, so each step builds
  // on the phase left by the one before.
  await turn(page, 'setSwitch', 'rideForm', 'upgraded');
  await expect(page.getByTestId('Ride-Upgrade-Overlay')).toBeVisible();
  await picture(page, 'trip-upgraded');
  await turn(page, 'setSwitch', 'rideForm', 'two-stops');
  await turn(page, 'setPhase', 'RIDE_IN_PROGRESS');
  await expect(page.getByTestId('ride-title')).toContainText('1st stop');
  // The anchors demand an element whose whole text is the minutes, such as "7 min", not a sentence
  // that mentions them.
  await expect(page.getByText(/^\d+ min$/)).toBeVisible();
  await picture(page, 'trip-stops');
  await turn(page, 'setSwitch', 'rideForm', 'insured');
  await press(page, 'ride_insurance_click');
  await expect(page.getByTestId('insurance-certificate')).toBeInViewport();
  await picture(page, 'trip-insurance');
  await page.getByTestId('insurance-got-it').click();
  await turn(page, 'setSwitch', 'rideForm', 'rental');
  await turn(page, 'setSwitch', 'trackingMode', 'Moderate');
  await expect(page.getByTestId('post-start')).toBeVisible();
  for (const id of ['ride_confirmed_call_support', 'ride_confirmed_open_maps'])
    await expect(page.getByTestId(id)).toBeVisible();
  await page.waitForTimeout(1200);
  await picture(page, 'trip-post-start');
  // Longer texts than these fill a larger phone, too.
  await page.setViewportSize({ width: 320, height: 480 });
  // A trial click makes all the checks of a click but doesn't press. It proves that the SOS button
  // can be reached on this small screen without raising an alarm.
  await page.getByTestId('ride_confirmed_post_start_sos').click({ trial: true });
  await page.getByTestId('ride_confirmed_post_booking_details').click();
  await expect(page.getByTestId('booking-sheet')).toBeInViewport();
});

test('waiting costs the booked rate, and a round trip’s code goes along to the home screen', async ({
  page,
}) => {
  await openRide(page, 'ride-waiting');
  // Four minutes go beyond the three free ones that the text below names, so charges have begun.
  await passTime(page, 4 * 60_000);
  await page.getByText('Charges apply').click();
  await expect(page.getByText('After the first 3 minutes, waiting costs ₹2 a minute.')).toBeInViewport();
  await picture(page, 'trip-wait-timer');
  await page.getByTestId('wait-timer-modal-got-it').click();

  await turn(page, 'setSwitch', 'rideForm', 'round-trip');
  await turn(page, 'setPhase', 'RIDE_IN_PROGRESS');
  await expect(page.getByTestId('return-code')).toBeVisible();
  await page.getByTestId('exit-button').click();
  // There is no space between the label and the four digits, since the texts of neighbouring
  // elements are joined directly.
  await expect(page.getByTestId('active-ride-pill')).toContainText(/Return code\d{4}/);
  await picture(page, 'trip-return-pill');
});

test('a small phone keeps the map in view', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openRide(page, 'driver-arrived');
  await expect(page.getByTestId('start-code')).toBeInViewport();
  // Ratio 1 asks for the whole number plate within the viewport, while for the start code above
  // any visible part will do.
  await expect(page.getByTestId('number-plate')).toBeInViewport({ ratio: 1 });
  await page.waitForTimeout(4000);
  await picture(page, 'trip-small-arrived');
});

test('the modern design, and the rate card', async ({ page }) => {
  await openRide(page, 'ride-modern');
  await page.waitForTimeout(3000);
  await picture(page, 'trip-modern');
  await press(page, 'classic_edit_trip_btn');
  await expect(page.getByTestId('trip_details_close')).toBeInViewport();
  await picture(page, 'trip-modern-details');
  await page.getByTestId('trip_details_rate_card').click();
  await expect(page.getByTestId('rate-card')).toBeInViewport();
  await picture(page, 'trip-rate-card');
});
