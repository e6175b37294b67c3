/*
 * Books a ride, changes a pickup and buys a metro ticket by keyboard, and checks where the focus
 * stands and what is announced along the way. The keyboard helper moves, presses and listens;
 * steps often wait for a screen's announcement before they go on, so that keys don't land on the
 * screen before. The long ride test also steers the mock's answers and clock, in an order that its
 * stages rely on.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { keyboardOf } from './kit/keyboard';
import { passTime, startStory } from './kit/story';
import { turn } from './kit/turn';

test('a ride from the first place to the last star, by keyboard alone', async ({ page }) => {
  const rider = keyboardOf(page);
  await startStory(page, 'home');
  await rider.hears(/^Home/);
  await rider.press('home_where_are_you_going');
  await rider.standsAt('stop-input-0');
  await page.keyboard.type('whitef');
  // The list holds the places of earlier rides until others are found. Then the focus stays in the list.
  await rider.goTo('place-result-0');
  await rider.standsAt(/^Whitefield/);
  // Which of the two is nearer depends on where the phone has found its rider by then.
  await rider.press(/^Whitefield(?! Park)/);
  await rider.hears(/^Confirm your pickup/);
  await expect(page.getByTestId('pickup-destination')).toHaveText('To Whitefield');
  // Without an answer the search goes on, so its announcement can be heard before a driver comes.
  await turn(page, 'setNobodyAnswers', true);
  await rider.press('confirm-pickup');
  await rider.hears(/^Choose a ride/);
  await rider.press('slide-to-confirm');
  await rider.hears(/^Finding rides near you/);

  await turn(page, 'setCalm', true);
  await turn(page, 'setNobodyAnswers', false);
  // The clock is moved 10 seconds ahead instead of waiting, and only after answers are allowed
  // again.
  await passTime(page, 10_000);
  await rider.hears(/^Your driver is/);
  await rider.press('classic_cancel_trip_btn');
  await expect(page.getByRole('dialog')).toBeFocused();
  // As when a late answer pushes the button out of sight meanwhile.
  await page.getByTestId('ride-title').evaluate(title => title.scrollIntoView());
  await rider.press('cancellation-reason-keep-ride');
  // Closing the dialog has to give the focus back to the button that opened it, even if that was
  // scrolled away.
  await rider.standsAt('classic_cancel_trip_btn');

  // The focused "Cancel" button disappears when the ride starts. The focus must go to the button beside it.
  await page.keyboard.press('Shift+Tab');
  await rider.standsAt('classic_edit_trip_btn');
  await page.keyboard.press('Tab');
  await rider.standsAt('classic_cancel_trip_btn');
  await turn(page, 'setPhase', 'RIDE_IN_PROGRESS');
  await rider.standsAt('classic_edit_trip_btn');
  await expect(page).toHaveTitle(/^You’re on your way/);
  await passTime(page, 180_000);
  await rider.hears(/^Your ride is over/);
  await rider.goTo('rating-star-1');
  await page.keyboard.press('ArrowLeft');
  await rider.press('rating-star-5');
  await rider.press('send-rating');
  await rider.hears(/^Home/);
});

test('a pickup that is typed leads to its places, past the destination', async ({ page }) => {
  const rider = keyboardOf(page);
  await startStory(page, 'home');
  await rider.press('home_where_are_you_going');
  await rider.standsAt('stop-input-0');
  // The pickup stands before the destination in the order of the Tab key, so one step back reaches
  // it.
  await page.keyboard.press('Shift+Tab');
  await rider.standsAt('pickup-input');
  await page.keyboard.type('whitef');
  await rider.press(/^Whitefield(?! Park)/);
  await expect(page.getByTestId('pickup-input')).toHaveValue(/^Whitefield/);
  await rider.standsAt('stop-input-0');
});

test('on a slow phone too, a ride that is opened by its link leaves the map in sight', async ({ page }) => {
  // Slowing the processor goes through the DevTools protocol, which Playwright offers only for
  // Chromium. The factor 5 is set before the story is opened, so that its start is slowed too.
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 5 });
  await startStory(page, 'driver-on-the-way');
  await keyboardOf(page).hears(/^Your driver is/);
  await page.waitForTimeout(2000);
  // A title without a box counts as 0 and fails, just like one that has climbed to 300 or higher
  // up and covers the map.
  const { y = 0 } = (await page.getByTestId('ride-title').boundingBox()) ?? {};
  expect(y).toBeGreaterThan(300);
});

test('the safety tools begin above the SOS button', async ({ page }) => {
  const rider = keyboardOf(page);
  await startStory(page, 'driver-on-the-way');
  await rider.hears(/^Your driver is/);
  await page.getByTestId('ride_confirmed_safety').press('Enter');
  await rider.hears(/^Safety/);
  await rider.goTo('safety_sos_button');
});

test('a metro ticket from the search to its code, by keyboard alone', async ({ page }) => {
  const rider = keyboardOf(page);
  await startStory(page, 'buy-from-search');
  // The field has the focus from the start, so typing needs no press first.
  await rider.standsAt('universal-search-input');
  await page.keyboard.type('whitefield');
  await rider.press('filter-metro-stations');
  await rider.press(/Whitefield Metro Station/);
  await rider.hears(/^Metro to Whitefield/);
  await rider.press('journey-info-pay-button');
  await rider.press('payment_page_pay');
  await rider.press('stand-in-paid');
  // Any announcement with text will do here. It only has to come before the code is sought.
  await rider.hears(/./);
  await rider.press('qr-carousel-pressable-0');
});
