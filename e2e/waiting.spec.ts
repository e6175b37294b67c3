/*
 * Covers the time between asking for a ride and getting one: boosting the search with a tip and
 * more vehicles, editing that, reloading in the middle of it, and walking to the pickup. A story
 * sets up a search that nobody answers, and the developer tools then move time, phases and
 * failures. Beside what the screen shows, the tests ask the simulated server through askedFor what
 * really arrived, which is how doubled or lost requests come to light.
 */
import { expect, type Page } from '@playwright/test';
import { openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { passTime, startStory } from './kit/story';
import { turn } from './kit/turn';
import { slideToBook } from './ride-steps';

const boostButton = (page: Page) => page.getByTestId('looking_for_rides_boost_click');

/** Nobody answers, and drivers are asked for longer than a busy machine needs for the journey. */
async function startWaiting(page: Page, story = 'boost') {
  await startStory(page, story);
  await turn(page, 'setCalm', true);
}

async function openBoost(page: Page) {
  await startWaiting(page);
  await page.getByTestId('open-boost').click();
  // The card is taller than what first shows of it, so a fifth in view counts as open.
  await expect(page.getByTestId('boost-card')).toBeInViewport({ ratio: 0.2 });
}

test('a rider boosts a search, edits the boost, and searches again when nobody comes', async ({ page }) => {
  await startWaiting(page);
  await page.getByTestId('home_looking_for_rides_overlay').click();
  await expect(page.getByTestId('searched-trip-details')).toContainText('Koramangala');
  await picture(page, 'waiting-1-trip-details');
  await page.getByTestId('close-trip-details').click();
  await expect(page.getByTestId('searched-trip-details')).toBeHidden();
  await picture(page, 'waiting-2-low');
  // Going back during a search asks the rider a question first. Its button for staying is what the
  // next steps look for.
  await page.evaluate(() => history.back());
  const keepLooking = page.getByRole('button', { name: 'Keep looking' });
  await expect(keepLooking).toBeVisible();
  await turn(page, 'friend', 'raisesSos');
  // The news stands above the question, not on its buttons.
  await expect
    .poll(async () => (await page.getByText('Nila needs help').boundingBox())?.y, { timeout: 20_000 })
    .toBeLessThan(100);
  await picture(page, 'waiting-2-question');
  await keepLooking.click();
  await turn(page, 'friend', 'isSafe');

  const openingWords = page.getByText('Boost search opened');
  // Zero matches before opening make the one match afterwards proof that opening the boost caused
  // the words.
  await expect(openingWords).toHaveCount(0);
  await page.getByTestId('open-boost').click();
  await expect(openingWords).toHaveCount(1);
  await expect(page.getByTestId('boost-card')).toContainText('Many riders are asking');
  const slider = page.getByRole('slider');
  await slider.press('ArrowRight');
  await expect(slider).toHaveAttribute('aria-valuetext', '+₹20');
  await page.getByTestId('array-slider').hover();
  const track = await page.getByTestId('array-slider').boundingBox();
  await page.mouse.down();
  // The pointer goes down where hover left it, in the middle of the track, and is dragged along
  // the track's centre line to x = 400. This has to take the slider from +₹20 to +₹50.
  await page.mouse.move(400, (track?.y ?? 0) + (track?.height ?? 0) / 2, { steps: 8 });
  await page.mouse.up();
  await expect(slider).toHaveAttribute('aria-valuetext', '+₹50');
  await page.getByRole('button', { name: 'Add tip of +₹30' }).click();
  await picture(page, 'waiting-3-boost');
  // Takes what follows "@ " on the button: a label like "Boost @ ₹120" would give "₹120". If the
  // label has no such part, the fallback text makes the later comparison with the searched fare
  // fail.
  const fare = (await boostButton(page).innerText()).split('@ ')[1] ?? 'no fare';
  // The double click stands for an impatient rider. The counts below, one made and none
  // overlapping, prove that the second press asked for nothing more.
  await boostButton(page).dblclick();
  await expect(page.getByTestId('boost-info')).toHaveText(/₹30 tip added.*Auto, Mini/);
  await expect(page.getByTestId('searched-fare')).toContainText(fare);
  const asked = { tierTypes: ['AUTO_RICKSHAW', 'HATCHBACK'], tip: 30, made: 1, overlapping: 0 };
  expect(await turn(page, 'askedFor')).toMatchObject(asked);
  await expect(page.getByTestId('looking_for_rides_boost_edit')).toBeDisabled();
  await expect(page.getByTestId('home_looking_for_rides_overlay')).toBeVisible();
  await picture(page, 'waiting-4-boosted');

  // The button was disabled just after the boost, and click waits until it is enabled again.
  await page.getByTestId('looking_for_rides_boost_edit').click();
  await expect(boostButton(page)).toHaveText('Done');
  await picture(page, 'waiting-5-edit');
  // 200,000 milliseconds are 3 minutes and 20 seconds, enough for this search to end unanswered.
  await passTime(page, 200_000);
  await expect(page.getByTestId('search-end')).toBeVisible();
  await picture(page, 'waiting-6-retry');
  await page.getByTestId('search-again').click();
  // The boost has to carry over to the new search.
  await expect(page.getByTestId('boost-info')).toBeVisible();
});

test('the mouse wheel pulls the sheet up, and the first press sends what shows', async ({ page }) => {
  await startWaiting(page);
  await page.getByTestId('searched-fare').hover();
  await page.mouse.wheel(0, 60);
  // After a minute it would rise by itself.
  await expect(page.getByText('Auto-selected')).toBeInViewport({ ratio: 1, timeout: 10_000 });
  await page.getByRole('button', { name: 'Add tip of +₹30' }).click();
  await page.getByRole('button', { name: 'Boost search' }).click();
  await expect(page.getByTestId('boost-info')).toContainText('₹30 tip added');
});

// Each entry makes a test of its own. The flag picks the side of the server's work on which the
// answer hangs, and the text only completes the title.
for (const [when, isAsked] of [
  ['before the new selection has arrived', false],
  ['after the new selection has arrived', true],
] as const) {
  test(`a reload in the middle of a boost, ${when}`, async ({ page }) => {
    await openBoost(page);
    await page.getByRole('button', { name: 'Add tip of +₹50' }).click();
    await turn(page, 'setSwitch', 'selectionHangs', isAsked ? 'after' : 'before');
    await boostButton(page).click();
    // Waits until the server no longer has a hang in store, so the reload comes after the request
    // has run into it. Reloading earlier could cut off the boost before it was sent.
    await expect.poll(() => turn(page, 'askedFor')).toMatchObject({ hangs: 'never' });
    await page.reload();
    await expect(page.getByTestId('boost-info')).toHaveText(/₹50 tip added.*Auto, Mini/);
    // In both cases exactly one selection may have been made: a lost one is sent again after the
    // reload, one that had arrived is not repeated.
    expect(await turn(page, 'askedFor')).toMatchObject({ isAsking: true, tip: 50, made: 1, overlapping: 0 });
  });
}

test('on a small phone, pills and an amount of one’s own', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await startWaiting(page, 'boost-women-drivers');
  // This remote setting replaces the slider with pills during a search, so it has to be in place
  // before the boost is opened.
  await turn(page, 'setRemoteValue', 'use_slider_or_pill', '{"bangalore":{"sliderOnSearch":false}}');
  await page.getByTestId('open-boost').click();
  // Nothing is chosen yet, so there is nothing to send.
  await expect(boostButton(page)).toBeDisabled();
  await expect(page.getByText('Add more vehicles')).toBeInViewport({ ratio: 1 });
  await page.getByTestId('tip-Custom').click();
  await page.getByTestId('custom-tip-input').fill('250');
  await expect(page.getByText('a little on the higher side')).toBeVisible();
  // What a keyboard leaves of the page.
  await page.setViewportSize({ width: 360, height: 360 });
  await picture(page, 'waiting-7-own-amount');
  await page.getByTestId('custom-tip-submit-btn').click();
  // Back at full height, as if the keyboard had closed, the button has to be wholly in view again.
  await page.setViewportSize({ width: 360, height: 640 });
  await page.getByTestId('women-drivers-carousel').scrollIntoViewIfNeeded();
  await expect(boostButton(page)).toBeInViewport({ ratio: 1 });
  await picture(page, 'waiting-8-small');
  await boostButton(page).click();
  await expect(page.getByTestId('boost-info')).toContainText('₹250 tip added');
  await expect(page.getByTestId('looking_for_rides_boost_edit')).toBeInViewport({ ratio: 1 });
});

test('after a walk the way is shown to the pickup, and beside the stars to the destination', {
  tag: '@map',
}, async ({ page }) => {
  await openFares(page, 'walk-and-save', ['nobodyAnswers', 'isCalm']);
  await page.getByTestId('suggested_pickup_view_all').click();
  await page.getByTestId('walk_option_both').click();
  await expect(page.getByTestId('walk_option_both')).toContainText('Save ₹');
  await page.getByTestId('walk_and_save_confirm').click();
  await expect(page.getByTestId('walk_and_save_sheet')).toBeHidden();
  await slideToBook(page);
  // The route is set on the context because the directions open in a new page, which a route on
  // this page wouldn't cover. The empty answer keeps the test off the network while the address
  // can still be checked.
  await page.context().route('https://www.google.com/**', route => route.fulfill({ body: '' }));
  // Listening starts before the click and is awaited after it. Otherwise the popup could open
  // before anyone waits for it.
  const opened = page.waitForEvent('popup');
  await page.getByTestId('walk-to-pickup').click();
  await expect(await opened).toHaveURL(/travelmode=walking/);
  await (await opened).close();
  await picture(page, 'waiting-9-walk');
  // The phases are set directly, so the walk chosen before booking has to survive from the search
  // through the ride to the rating.
  await turn(page, 'setPhase', 'DRIVER_ASSIGNED');
  await expect(page.getByTestId('walk-to-pickup-button')).toBeVisible();
  await picture(page, 'waiting-10-walk-ride');
  await turn(page, 'setPhase', 'RATING_PENDING');
  await expect(page.getByTestId('walk-to-destination')).toBeVisible();
  await picture(page, 'waiting-11-walk-rating');
});
