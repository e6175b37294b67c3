/*
 * Books rides for a later time through the app's own screens: a ride for tomorrow, a rental, a
 * trip to another city and a booking with a deposit. The small helpers press, wait and pick times
 * by test id, while `turn` and `passTime` bring about what a rider would have to wait for, such as
 * a driver or a nearer pickup. Within a test each step needs the screen that the step before it
 * opened.
 */
import { expect, type Page } from '@playwright/test';
import { depositWay } from '../src-v2/testing/ways/deposit-way';
import { take } from '../src-v2/testing/ways/way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { passTime, startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * One id can match several elements at once, and a click on more than one match throws. Hidden
 * ones are dropped, and of the rest the last in the document is taken.
 */
const press = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true }).last().click();
const sees = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true }).last().waitFor();

/**
 * Confirms whatever time the sheet offers. It ends only when the sheet is hidden, so that the
 * caller's next press meets the screen behind it.
 */
async function pickTime(page: Page, control: string) {
  await press(page, control);
  await sees(page, 'pickup-time-sheet');
  await press(page, 'search_intercity_date_picker_done');
  await expect(page.getByTestId('pickup-time-sheet')).toBeHidden();
}

async function chooseRide(page: Page) {
  await press(page, 'confirm-pickup');
  await riderAt(page).slide('slide-to-confirm');
  await sees(page, 'book-summary');
}

/**
 * Gives back the text of the card and closes it again, so the caller can compare the rates before
 * and after booking.
 */
async function readRateCard(page: Page) {
  await press(page, 'schedule_summary_rate_card');
  const rates = page.getByTestId('rate-card');
  // innerText reads at once, without waiting for content, so a price has to show first.
  await expect(rates).toContainText('₹');
  const text = await rates.innerText();
  await rates.getByText('Got it').click();
  await expect(rates).toBeHidden();
  return text;
}

test('a ride for later has its ticket, gets a driver, and becomes the ride that is on', async ({ page }) => {
  await startStory(page, 'home');
  await press(page, 'home_where_are_you_going');
  await press(page, 'schedule-pill');
  await sees(page, 'pickup-time-sheet');
  // The same time tomorrow.
  await page.getByTestId('pickup-day').locator('[data-rwp]').focus();
  await page.keyboard.press('ArrowDown');
  await picture(page, 'later-1-time');
  await press(page, 'search_intercity_date_picker_done');
  await expect(page.getByTestId('schedule-pill')).toContainText(/\d\d:\d\d [AP]M/);
  await page.getByTestId('stop-input-0').fill('Kempegowda');
  await page.getByText('Kempegowda International Airport').first().click();
  await chooseRide(page);
  await picture(page, 'later-2-summary');
  const rates = await readRateCard(page);
  await press(page, 'book-summary');
  await sees(page, 'driver-comes-later');
  // The ticket has to quote the very rates that the summary showed before the booking.
  expect(await readRateCard(page)).toBe(rates);
  await turn(page, 'assignLaterDriver');
  await expect(page.getByTestId('scheduled-driver')).toContainText('4 seats');
  await picture(page, 'later-3-ticket');
  // The ride loses its driver and gets one again: the ticket has to go back to waiting first, or
  // the second driver couldn't be told from the first.
  await turn(page, 'giveLaterRideBack');
  await sees(page, 'driver-comes-later');
  await turn(page, 'assignLaterDriver');
  await sees(page, 'scheduled-driver');

  // Cancelling is free until two hours before.
  await passTime(page, 23 * 3_600_000);
  await press(page, 'schedule_summary_cancel_booking');
  // The pickup was a day ahead and 23 hours have passed, so about one hour is left. That is less
  // than two, and the fee applies.
  await expect(page.getByTestId('cancellation-fee')).toContainText('₹120');
  await picture(page, 'later-4-cancel');
  await press(page, 'schedule_summary_cancel-keep-ride');
  await turn(page, 'bringPickupNear');
  await sees(page, 'ride-title');
});

test('on an enlarged page a pickup time can be chosen and confirmed, also when two wheels turn at once', async ({
  page,
}) => {
  await page.setViewportSize({ width: 240, height: 427 });
  await startStory(page, 'home');
  // The first pickup is then at 8:01.
  await passTime(page, await page.evaluate(() => new Date().setHours(31, 31, 0, 0) - Date.now()));
  // Hour 31 is 24 + 7, so the time passed runs until 7:31 tomorrow and is positive at whatever
  // hour the test starts.
  await press(page, 'home_where_are_you_going');
  await press(page, 'schedule-pill');
  const wheel = (id: string) => page.getByTestId(id).locator('[data-rwp]');
  await expect(wheel('pickup-half')).toHaveAttribute('aria-valuetext', 'AM');
  // Goes on to the second wheel without waiting for the first to settle, so that both are turning
  // together.
  for (const id of ['pickup-minute', 'pickup-half']) {
    await wheel(id).focus();
    await page.keyboard.press('ArrowDown');
  }
  // Presses that follow each other fast all count.
  await wheel('pickup-minute').focus();
  // Inside this loop `press` is the counter and hides the helper of that name. With the one press
  // above, these three bring the minute to 20.
  for (let press = 0; press < 3; press++) await page.keyboard.press('ArrowDown');
  await expect(wheel('pickup-minute')).toHaveAttribute('aria-valuetext', '20');
  await expect(wheel('pickup-half')).toHaveAttribute('aria-valuetext', 'PM');
  // One hour too far, and back.
  await wheel('pickup-hour').focus();
  await page.keyboard.press('ArrowUp');
  // Waiting for 7 here shows that the wheel did move; otherwise the 8 below could be the value it
  // never left.
  await expect(wheel('pickup-hour')).toHaveAttribute('aria-valuetext', '7');
  await page.keyboard.press('ArrowDown');
  await expect(wheel('pickup-hour')).toHaveAttribute('aria-valuetext', '8');
  await press(page, 'search_intercity_date_picker_done');
  await expect(page.getByTestId('schedule-pill')).toContainText('8:20 PM');
});

test('a rental is set up by the dial, refused while another ride is booked, and asked for again', async ({
  page,
}) => {
  await startStory(page, 'rentals');
  const dial = page.getByTestId('rental-dial');
  await dial.focus();
  // Counting from 1 to 3 makes three presses, which have to end at 4 hours. Another starting
  // length or step of the dial would need another count.
  for (let hour = 1; hour < 4; hour++) await page.keyboard.press('ArrowRight');
  await expect(dial).toHaveAttribute('aria-valuetext', '4 hours');
  await pickTime(page, 'rental-time');
  await picture(page, 'rental-1-dial');
  await press(page, 'rentals-continue');
  await chooseRide(page);
  await picture(page, 'rental-2-summary');
  await press(page, 'book-summary');
  await sees(page, 'scheduled-ride');
  await press(page, 'header-back');
  await sees(page, 'home_where_are_you_going');

  await turn(page, 'openRentals');
  await press(page, 'rental-time');
  // The notice is what has to follow this press, and `pickTime` would wait for the sheet to hide
  // instead.
  await press(page, 'search_intercity_date_picker_done');
  await sees(page, 'overlap-notice');
  await picture(page, 'rental-3-overlap');
  await press(page, 'overlap_modal_got_it');
  // The refused time must not stay chosen.
  await expect(page.getByTestId('rental-time')).toContainText('Now');
});

test('a trip to another city goes there and back', async ({ page }) => {
  await startStory(page, 'home');
  await press(page, 'home_where_are_you_going');
  await page.getByTestId('stop-input-0').fill('Mysore Pal');
  await page.getByText('Mysore Palace').first().click();
  await pickTime(page, 'intercity-pickup-time');
  await press(page, 'search_intercity_round_trip');
  // Without a time for it, there would be no way back: the fares ask for one first.
  await pickTime(page, 'intercity-view-fares');
  await picture(page, 'out-of-town-1-times');
  // The first press on this button opened the sheet for the way back. With that time set, the same
  // button now leads on to the ride's confirmation.
  await press(page, 'intercity-view-fares');
  await riderAt(page).slide('slide-to-confirm');
  await sees(page, 'book-summary');
  await picture(page, 'out-of-town-2-summary');
  await press(page, 'book-summary');
  await sees(page, 'schedule_summary_call_support');
  await picture(page, 'out-of-town-3-ticket');
});

test('reloads at the deposit, on the payment page and on the ticket make one booking and one payment', async ({
  page,
}) => {
  const rider = riderAt(page);
  await startStory(page, depositWay.story);
  for (const step of depositWay.steps) {
    await take(step, rider);
    // Opens the app anew from its root after three of the steps. After the deposit step the button
    // to pay has to be there again. After the payment page it is also pressed, because the next
    // step of the way starts from that page. After the ticket the loop simply goes on.
    if (!['deposit', 'payment page', 'ticket'].includes(step.name)) continue;
    if (step.name === 'deposit') await picture(page, 'deposit-1-sheet');
    await page.goto('/');
    if (step.name === 'ticket') continue;
    await sees(page, 'pay-deposit');
    if (step.name !== 'payment page') continue;
    await press(page, 'pay-deposit');
    await sees(page, 'payment_page_pay');
  }
  await depositWay.atEnd?.(rider);
});
