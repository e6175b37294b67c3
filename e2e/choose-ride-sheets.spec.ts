/*
 * Goes through the sheets and popups that open around the list of fares: preferences, rate card,
 * airport queue, payment and offers, and the slide that books. Most tests start with openFares;
 * the airport ones start the story themselves and make their own way. Window sizes are set before
 * the story opens, so that the app starts in them. Pictures are taken along the way, while the
 * checks between them make sure that a sheet has opened or closed before the next press.
 */
import { expect } from '@playwright/test';
import { changePreferences, openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { chosenFare, slideToBook } from './ride-steps';

test('preferences change list and banner, and lead to the choice of driver', async ({ page }) => {
  await openFares(page, 'business-rider');
  await picture(page, 'choose-1-fares');
  await page.getByTestId('estimates_filter_button').click();
  await page.getByTestId('preference_business-card').click();
  await expect(page.getByText('Keep work rides separate')).toBeInViewport();
  await picture(page, 'choose-2-carousel');
  await page.getByTestId('carousel_go_back_button').click();
  // The three ticks count only after update_preferences is pressed. Together they bring up the
  // banner for multiple selections.
  for (const id of ['pet', 'business', 'autoAssign']) await page.getByTestId(`preference_${id}`).click();
  await picture(page, 'choose-3-preferences');
  await page.getByTestId('update_preferences').click();

  await expect(page.getByTestId('banner_MultipleSelections')).toBeVisible();
  await expect(chosenFare(page)).toHaveAccessibleName(/SUV/);
  await picture(page, 'choose-4-banner');
  await page.getByTestId('top_banner_info').click();
  await page.getByTestId('preference_detail_autoAssign').click();
  await picture(page, 'choose-5-learn-more');
  await page.getByTestId('ride_preferences_learn_more_close_button').click();
  await expect(page.getByTestId('estimate_sedan')).toBeInViewport();
  // The chosen fare and the sedan must be in view together, so the list can't have scrolled one of
  // them away.
  await expect(chosenFare(page)).toBeInViewport();

  await chosenFare(page).click();
  // Both rows come from the preferences ticked above, and the pattern also fixes their order: the
  // charge before the discount.
  await expect(page.getByTestId('rate-card')).toContainText(/Pet charge.*Business discount/);
  await picture(page, 'choose-6-rate-card');
  await page.getByText('Got it').click();
  await slideToBook(page);
  // A pet ride asks once more after the slide. Without this press the search wouldn't start.
  await page.getByTestId('pet-ride-confirm-button').click();
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
  // Ten seconds on the app's clock end the search, and the offers can be pictured without waiting
  // that long.
  await turn(page, 'advanceClock', 10_000);
  await expect(page.getByTestId('looking-for-rides')).toBeHidden();
  await picture(page, 'choose-7-offers');
});

test('enlarged to twice its size, the fares still say where the ride goes', async ({ page }) => {
  // Enlarging a page to twice its size halves the room it has: a phone of 412 by 915 is left with
  // about 206 by 458.
  await page.setViewportSize({ width: 206, height: 458 });
  await openFares(page, 'home');
  const drop = page.getByTestId('ride_header_places').getByText('Whitefield');
  // If the place has no box, the value is undefined and the check fails as well, so a hidden
  // destination can't slip through.
  expect((await drop.boundingBox())?.width).toBeGreaterThan(50);
  await picture(page, 'choose-enlarged');

  // Who presses the destination types another one over it.
  await drop.click();
  const destination = page.getByTestId('stop-input-0');
  await expect(destination).toBeFocused();
  // The text may be selected a moment after the input gets the focus, so the selection is polled.
  // Typing earlier would add "ko" to the old name, where the rider expects to replace it.
  await expect.poll(() => page.evaluate(() => `${getSelection()}`)).toContain('Whitefield');
  await page.keyboard.type('ko');
  await expect(destination).toHaveValue('ko');
});

test('a small phone at night, with a woman driver', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openFares(page, 'assisted-rider', ['nightCharges', 'personalDiscount']);
  await picture(page, 'choose-small-1-fares');
  await chosenFare(page).click();
  await expect(page.getByText(/^Night charges/)).toBeVisible();
  await picture(page, 'choose-small-2-night');
  await page.getByText('Got it').click();
  await page.getByTestId('estimate_teshvali_omrun').click();
  await picture(page, 'choose-small-3-women');
  await slideToBook(page);
  // The popup stands between the slide and the search, and the search begins only after the rider
  // has agreed to go on.
  await expect(page.getByTestId('teshvali_omrun_continue_with_auto')).toBeVisible();
  await picture(page, 'choose-small-4-popup');
  await page.getByTestId('teshvali_omrun_continue_with_auto').click();
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
  await picture(page, 'choose-small-5-looking');
});

test('from the arrival hall to the taxi queue', async ({ page }) => {
  await startStory(page, 'airport');
  await expect(page.getByTestId('home_pickup_instructions')).toBeVisible();
  await picture(page, 'choose-airport-1-home');
  await page.getByTestId('home_pickup_instructions').click();
  await expect(page.getByTestId('pickup_gate_airport_p4')).toBeHidden();
  await picture(page, 'choose-airport-2-directions');
  await page.getByTestId('pickup_view_book_ride').click();
  // A part of the name is enough to search. The pattern below then accepts only the exact name,
  // and the last match if the page shows it more than once.
  await page.getByTestId('stop-input-0').fill('whitef');
  await page
    .getByText(/^Whitefield$/)
    .last()
    .click();
  await page.getByTestId('estimate_sedan').click();
  await picture(page, 'choose-airport-3-fares');
  await slideToBook(page);
  await page.getByTestId('choose_trip_mode_option_RideOtp').click();
  await picture(page, 'choose-airport-4-gate-or-queue');
  await page.getByTestId('confirm_trip_mode').click();
  await expect(page.getByTestId('ride-title')).toBeVisible();
  await picture(page, 'choose-airport-5-code');
  // A minute on the app's clock takes the ride from the code to being on the way.
  await turn(page, 'advanceClock', 60_000);
  await expect(page.getByText(/You’re on your way/)).toBeVisible();
});

test('the Ferrox design books with the offer that was applied', async ({ page }) => {
  await openFares(page, 'ferrox-fares', ['nobodyAnswers']);
  await page.getByTestId('ferrox_ride_card_mini').click();
  await picture(page, 'choose-ferrox-1-fares');
  await page.getByTestId('ferrox_payment_bar').click();
  await page.getByTestId('ferrox_payment_option_add').hover();
  await picture(page, 'choose-ferrox-2-payment');
  await page.getByTestId('ferrox_payment_option_cash').click();
  await page.getByTestId('ferrox_offer_bar').click();
  await page.getByTestId('ferrox_offer_option_weekend').click();
  await picture(page, 'choose-ferrox-3-offers');
  await page.getByTestId('ferrox_apply_offer').click();
  await changePreferences(page, 'pet');
  // The banner is a second way into the preferences. It appears because a preference has just been
  // saved, so changePreferences has to come first.
  await page.getByTestId('top_banner').click();
  await page.getByTestId('preference_pet').click();
  await picture(page, 'choose-ferrox-4-preferences');
  await page.getByTestId('update_preferences').click();

  // The fare is read after the offer and the preferences have been applied, since it is the final
  // amount that must be booked. Below, slice(1) drops the currency sign, so "₹250" becomes 250;
  // this relies on a fare without a thousands comma.
  const shown = await page.getByTestId('fare_hatchback').innerText();
  // Confirm is pressed twice in quick succession. The search must open all the same, and the
  // booking must carry the fare that was shown.
  await page.getByTestId('ferrox_confirm_button').dblclick();
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
  expect(await turn(page, 'bookedRide')).toMatchObject({ fare: Number(shown.slice(1)) });
});

test('the slide holds a long label, and runs from the right in Arabic', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'airport');
  // A locator looks for its element only when it is used, so it can be made here, long before the
  // slide is on the page.
  const slide = page.getByTestId('slide-to-confirm');
  for (const language of ['TAMIL', 'ARABIC']) {
    await page.getByTestId('tab-ProfileTab').click();
    await page.getByTestId('choose-language').click();
    await page.getByTestId(`language_select_item_${language}`).click();
    // The first two letters happen to be the language codes: TAMIL gives "ta" and ARABIC gives
    // "ar". Waiting for them also makes sure the choice has taken effect before the page is loaded
    // anew.
    await expect(page.locator('html')).toHaveAttribute('lang', language.slice(0, 2).toLowerCase());
    await page.goto('/');
    await page.getByTestId('saved-place-Work').click();
    await expect(page.getByTestId('banner_SpecialPickUpLocation')).toBeVisible();
    await picture(page, `choose-${language.toLowerCase()}-zone`);
    await page.getByTestId('confirm-pickup').click();
    await page.getByTestId('estimate_sedan').click();
    await picture(page, `choose-${language.toLowerCase()}-fares`);
    // Arabic needs a fresh start after the Tamil round. After the Arabic round the fares must stay
    // open, because the slide below is dragged on them.
    if (language === 'TAMIL') await startStory(page, 'airport');
  }
  // Both positions are measured within the slide itself, so the drag runs from x 260 to x 20, from
  // right to left. That the trip modes open shows that the slide took it as complete.
  await slide.dragTo(slide, {
    sourcePosition: { x: 260, y: 25 },
    targetPosition: { x: 20, y: 25 },
    steps: 10,
  });
  await expect(page.getByTestId('confirm_trip_mode')).toBeVisible();
});
