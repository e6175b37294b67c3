/*
 * Buys event tickets twice, from the choice of a place to the code on the ticket. The first rider
 * meets a sold-out answer on the way and pays at the second attempt; the second, on a small phone,
 * reloads while the payment is pending and finds the booking again among the tickets. `turn` sets
 * how the next booking will go, so it has to come before the press that books. Both share
 * pickNextMonth, which leaves the date sheet closed for the presses after it.
 */
import { expect, type Page } from '@playwright/test';
import { ONE_MORE, PAY_NOW } from '../src-v2/testing/ways/event-ticket-way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { scan } from './kit/scan';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

const press = async (page: Page, ...ids: string[]) => {
  // One after the other, each waiting until it can be clicked, so ids may lead from screen to
  // screen. Where an id occurs more than once, the last in the document is taken.
  for (const id of ids) await page.getByTestId(id).last().click();
};
const sees = (page: Page, id: string) => expect(page.getByTestId(id).last()).toBeVisible();

/** A day of the next month, on which all slots lie ahead whatever the hour. */
async function pickNextMonth(page: Page, name: string) {
  await press(page, 'date-picker-button', 'btn-next');
  // Exact, so that only the day itself matches and not a longer text with 15 in it.
  await page.getByTestId('calendar').getByText('15', { exact: true }).click();
  await picture(page, name);
  await press(page, 'apply_selected_dates');
  await expect(page.getByTestId('date-picker-button')).toContainText('15');
  // The sheet has to be gone before the next press, which it could otherwise catch.
  await expect(page.getByTestId('visit-date-sheet')).toBeHidden();
}

test('a rider buys tickets for a park, and their codes scan', async ({ page }) => {
  await startStory(page, 'events-duzar');
  await sees(page, 'place-park');
  await picture(page, 'events-1-catalogue');
  await press(page, 'places-tab-Theme parks');
  // The museum going shows that the tab has filtered the list, before the park is pressed.
  await expect(page.getByTestId('place-museum')).toBeHidden();
  await press(page, 'place-park', 'carousel-next-button');
  await picture(page, 'events-2-place');
  await press(page, 'jump-to-Direction');
  await picture(page, 'events-3-venue');
  await press(page, 'faq-button');
  await expect(page.getByTestId('event-faqs')).toBeInViewport({ ratio: 0.9 });
  await picture(page, 'events-3-questions');
  await page.keyboard.press('Escape');
  await press(page, 'book-event-tickets');
  await pickNextMonth(page, 'events-4-day');

  await press(page, 'category-regular');
  // Looked up within the adult's row, since ONE_MORE occurs in other rows as well.
  await page.getByTestId('people-entry__adult').getByTestId(ONE_MORE).click();
  await expect(page.getByTestId('time-slot-laser-19')).toBeDisabled();
  await press(page, 'time-slot-laser-20', ONE_MORE, ONE_MORE);
  await expect(page.getByTestId('event-total')).toHaveText('₹1,299');
  await picture(page, 'events-5-choice');
  // Set before paying, so that this booking is the one refused.
  await turn(page, 'setSwitch', 'nextEventBooking', 'soldOut');
  await press(page, PAY_NOW, 'choose-payment-method-button');
  await expect(page.getByText('These tickets have just sold out')).toBeVisible();
  // Pays again without choosing anew: the day, the slot and the people have outlived the refusal.
  await press(page, PAY_NOW);
  // ₹25.98 more than the ₹1,299 of the choice, so the review has to show the full amount and not
  // repeat the total.
  await expect(page.getByTestId('event-amount-to-pay')).toHaveText('₹1,324.98');
  await picture(page, 'events-6-review');

  await press(page, 'choose-payment-method-button', 'payment_page_pay', 'stand-in-paid');
  await sees(page, 'event-qr');
  await picture(page, 'events-7-ticket');
  // Waits for the picture inside the code, as the scan below reads it once and doesn't retry.
  await expect(page.getByTestId('event-qr').first().locator('image')).toHaveCount(1);
  expect(await scan(page.getByTestId('event-qr').first())).toBe('ORD-48201-1');
  await press(page, 'book_ride_to_eventplace_0');
  await expect(page.getByText(/confirm pickup/i).last()).toBeVisible();
});

test('on a small phone: a boat whose payment is cut off by a reload, and earlier tickets', async ({
  page,
}) => {
  // Before the story starts, so that the app is laid out for the small screen from the beginning.
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'boating');
  await press(page, 'book-event-tickets');
  await expect(page.getByTestId('sub-place-island-jetty')).toBeInViewport();
  await picture(page, 'events-8-jetties');
  await press(page, 'sub-place-north-jetty');
  await pickNextMonth(page, 'events-9-small-day');
  await press(page, 'category-pedal', 'toggle-slots-boats', 'time-slot-boats-17', ONE_MORE);
  await picture(page, 'events-10-small-choice');
  // The payment goes through on its page, but the booking stays pending until confirmEventBookings
  // below.
  await turn(page, 'setSwitch', 'nextEventBooking', 'pending');
  await press(page, PAY_NOW, 'choose-payment-method-button', 'payment_page_pay', 'stand-in-paid');

  // Whatever the page held in memory is lost, so the ticket found next can't come from there.
  await page.reload();
  await turn(page, 'openEventTickets');
  await expect(page.getByTestId('Card_View').first()).toContainText('PENDING');
  await picture(page, 'events-11-small-tickets');
  await page.getByTestId('Card_View').first().click();
  await sees(page, 'event-no-qr');
  await picture(page, 'events-12-small-pending');
  await turn(page, 'confirmEventBookings');
  // The code takes the place of event-no-qr in the sheet that is already open, with no press in
  // between.
  await sees(page, 'event-qr');
  await press(page, 'close-ticket-sheet');
  await expect(page.getByText('Current tickets')).toBeVisible();
  await sees(page, 'Ticket_View');
  await picture(page, 'events-13-small-current');

  await page.keyboard.press('Escape');
  await expect(page.getByTestId('held-event-tickets')).toContainText('Lake');
});
