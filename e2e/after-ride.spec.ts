/*
 * Plays through what a rider can do around the end of a ride: tip, rate, complain and answer
 * questions. Each test starts a story on the mock backend, acts through test ids, and then asks
 * the backend with `turn` what it has recorded. So the screen and the stored data are checked
 * against each other. The pictures taken on the way are numbered in the order of the steps.
 */
import { expect, type Page } from '@playwright/test';
import { faults } from '../src-v2/testing/ways/way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Names the request that is to fail; `:rideId` stays as it is, since this is a pattern and not an
 * address.
 */
const ADD_TIP = 'POST /payment/:rideId/addTip';

/**
 * Several elements may carry the same id. Hidden ones are dropped and the last visible one is
 * clicked, as a locator with more than one match would make `click()` throw.
 */
const press = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true }).last().click();

async function chooseTip(page: Page) {
  await page.getByTestId('review_feedback_tip_driver').click();
  await press(page, 'tip-amount-20');
}

test('a tip is charged once, and the screen shows what the backend holds', async ({ page }) => {
  const confirm = page.getByTestId('tip-confirm');
  // Returns a function, so the fault is set only when its turn comes, just before the click. Set
  // while the table is built, the faults would pile up ahead of the first story.
  const failingWith = (fault: string) => async () => {
    await turn(page, 'failNext', ADD_TIP, fault);
    await confirm.click();
  };
  const ways: Record<string, () => Promise<unknown>> = {
    'a double press': async () => {
      await picture(page, 'tip-1-modal');
      // Both clicks happen within one call in the page. Two clicks from the test would leave time
      // for the modal to close or the button to be disabled in between.
      await confirm.evaluate((button: HTMLElement) => [button.click(), button.click()]);
    },
    ...Object.fromEntries(faults.map(fault => [fault, failingWith(fault)])),
    'a reload right after': async () => {
      await confirm.click();
      await page.reload();
    },
  };

  for (const [name, giveTip] of Object.entries(ways)) {
    await test.step(name, async () => {
      // Starting the story anew for each way is what lets the last check expect exactly [20] and
      // not the tips of earlier ways too.
      await startStory(page, 'tip-ride');
      await chooseTip(page);
      await giveTip();
      const [given, offer] = [page.getByTestId('tip-given'), page.getByTestId('review_feedback_tip_driver')];
      await expect(page.getByTestId('tipping-modal')).toBeHidden();
      // Either outcome will do here, as a request may fail before or after the backend has noted
      // the tip. What may not happen is that neither shows.
      await expect(given.or(offer)).toBeVisible();
      if (await offer.isVisible()) {
        // If the tip is offered again, the backend must hold none. Otherwise the second try below
        // would charge the rider twice and end in [20, 20].
        expect(await turn(page, 'tipsOf')).toEqual([]);
        await chooseTip(page);
        await confirm.click();
      }
      await expect(given).toHaveText('You tipped ₹20');
      expect(await turn(page, 'tipsOf')).toEqual([20]);
    });
  }

  // Goes on from the state that the last way has left, so it depends on the loop before it.
  await test.step('the details opened later', async () => {
    await picture(page, 'tip-2-given');
    await press(page, 'review_feedback_ride_details');
    await expect(page.getByTestId('ride-details').getByTestId('tip-given')).toHaveText('You tipped ₹20');
    expect(await turn(page, 'tipsOf')).toEqual([20]);
  });
});

test('a card thrown to the right leads to a tip, and the left hint to a complaint', async ({ page }) => {
  // Presses at a point 100 to the right of and 60 below the card's corner and moves sideways. The
  // eight steps give the page moves in between, as a real finger would. The box is read anew for
  // each drag.
  async function drag(pixels: number) {
    await page.getByTestId('swipe-card').hover({ force: true });
    const { x = 0, y = 0 } = (await page.getByTestId('swipe-card').boundingBox()) ?? {};
    await page.mouse.move(x + 100, y + 60);
    await page.mouse.down();
    await page.mouse.move(x + 100 + pixels, y + 60, { steps: 8 });
    await page.mouse.up();
  }
  await startStory(page, 'throw-to-rate');
  await expect(page.getByTestId('swipe-card')).toBeVisible();
  // 60 pixels are too few to throw the card: it has to be there still for the next drag, whose 180
  // pixels lead to the tip.
  await drag(60);
  await picture(page, 'throw-1-card');
  await drag(180);
  await page.getByTestId('tip_custom_input').fill('0');
  await expect(page.getByTestId('tip_add_button')).toBeDisabled();
  // Letters and the leading zero fall away, so "0a4" becomes a tip of 4, which the backend is
  // asked for below.
  await page.getByTestId('tip_custom_input').fill('0a4');
  await picture(page, 'throw-2-tip');
  await press(page, 'tip_add_button');
  await expect(page.getByTestId('review-screen')).toBeHidden();
  // Polled, because a closed screen doesn't yet prove that the tip has reached the backend.
  await expect.poll(() => turn(page, 'tipsOf')).toEqual([4]);

  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'throw-to-rate');
  await expect(page.getByTestId('swipe-card')).toBeVisible();
  await picture(page, 'throw-3-small');
  await press(page, 'review_feedback_swipe_bad');
  await page.getByTestId('review_feedback_badge_row').first().click();
  await picture(page, 'throw-4-complaint');
  await press(page, 'send-rating');
  await expect(page.getByTestId('review-screen')).toBeHidden();
});

test('on a low screen the fare stays above the rating sheet, which scrolls from the tip to the stars', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'tip-ride');
  await expect(page.getByTestId('review_feedback_tip_driver')).toBeInViewport({ ratio: 1 });
  await expect(page.getByText('How was your ride?')).toBeInViewport({ ratio: 1 });
  await picture(page, 'tip-3-small');
  // The wheel scrolls what lies under the mouse, so the mouse has to be over the sheet first.
  await page.mouse.move(160, 500);
  await page.mouse.wheel(0, 200);
  await expect(page.getByTestId('rating-star-5')).toBeInViewport({ ratio: 1 });
  // A trial click does the checks of a click without pressing. It fails if the sheet covers the
  // fare.
  await page.getByTestId('final-fare').click({ trial: true });
});

test('questions come one after another during a ride, and a reload brings none back', async ({ page }) => {
  await startStory(page, 'ride-questions');
  await expect(page.getByText('Is the AC on?')).toBeVisible();
  await picture(page, 'questions-1-choice');
  await press(page, 'ride_feedback_pill_no');
  await press(page, 'ride_feedback_pill_other');
  await page.getByTestId('ride_feedback_text').fill('Out of gas');
  await picture(page, 'questions-2-follow-up');
  await press(page, 'ride_feedback_submit');
  // `click()` would wait until the moving notice stands still, and by then it may have closed by itself.
  await page.getByTestId('ride_feedback_ack_close').dispatchEvent('click');

  await press(page, 'ride_feedback_star_4');
  await picture(page, 'questions-3-stars');
  await page.mouse.click(200, 200);
  await press(page, 'ride_feedback_emoji_smooth');
  await picture(page, 'questions-4-faces');
  await press(page, 'ride_feedback_submit');
  await page.reload();
  // The place of the click chooses the number, so another width or layout of the scale may change
  // the answer.
  await page.getByTestId('ride_feedback_scale').click({ position: { x: 290, y: 20 } });
  await picture(page, 'questions-5-scale');
  await press(page, 'ride_feedback_submit');
  await press(page, 'ride_feedback_skip');

  await expect(page.getByTestId('ride_feedback_popup')).toBeHidden();
  // These questions are no longer in the popup. `dispatchEvent` reaches them even where they are
  // out of view, since the sheet is drawn up only afterwards.
  await page.getByTestId('ride_feedback_pill_the_car').dispatchEvent('click');
  await page.getByTestId('ride_feedback_submit').dispatchEvent('click');
  await expect(page.getByText('How many are riding?')).toBeAttached();
  // Draws the sheet up by its title, to 60 pixels below the top of the page.
  const { x = 0, y = 0 } = (await page.getByTestId('ride-title').boundingBox()) ?? {};
  await page.mouse.move(x + 20, y + 5);
  await page.mouse.down();
  await page.mouse.move(x + 20, 60, { steps: 8 });
  await page.mouse.up();
  await page.getByTestId('ride_feedback_number').scrollIntoViewIfNeeded();
  await expect(page.getByTestId('review_feedback_tip_driver')).toBeVisible();
  await picture(page, 'questions-6-sheet');

  const responses: { questionKey: string; status: string; answer?: object }[] = await turn(
    page,
    'questionResponses',
  );
  // An entry without an answer is compared by its status, hence 'SKIPPED' for `clean`.
  // `arrayContaining` allows any order and further entries.
  expect(
    responses
      .filter(({ status }) => status !== 'SHOWN')
      .map(({ questionKey, status, answer }) => [questionKey, answer ?? status]),
  ).toEqual(
    expect.arrayContaining([
      ['ac_reason', { selectedOptionKeys: ['other'], text: 'Out of gas' }],
      ['clean', 'SKIPPED'],
      ['recommend', { number: 8 }],
      ['liked', { selectedOptionKeys: ['the_car'] }],
    ]),
  );
});
