/*
 * Plans journeys by public transport from several entrances, such as the Transit service, the
 * fares of a ride and the ride preferences. The tests open a story, search for a journey or start
 * in one, reshape it through its sheets and find their way back. The legs being visible serves as
 * the sign that an answer has arrived, and on several returns the place of the sheet behind is
 * checked. Switches for the search's answer are turned before the step that triggers the next
 * search.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { journeyWay } from '../src-v2/testing/ways/journey-way';
import { changePreferences, openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { standsStill } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { failEveryCallOnce } from './kit/walks';

/**
 * Takes the first match, hidden ones included, and then waits until that one can be pressed.
 */
const press = (page: Page, testId: string) => page.getByTestId(testId).first().click();

async function searchWhitefield(page: Page) {
  await page.getByTestId('stop-input-0').fill('whitef');
  // Filtering by text makes the click wait until the first result is Whitefield, so another place
  // listed there before the answer arrives isn't taken.
  await page.getByTestId('place-result-0').filter({ hasText: 'Whitefield' }).click();
}

/** Checks that home's sheet kept its place behind a journey. A sheet that lost it is at the very top. */
const expectSheetInPlace = (part: Locator) =>
  expect.poll(async () => (await part.boundingBox())?.y).toBeGreaterThan(200);

/**
 * Expects the sheet of choices to be open or opening, takes its first choice and leaves only once
 * the sheet is gone, so that callers can press what it covered.
 */
async function pickAnother(page: Page, name: string) {
  await expect(page.getByTestId('leg-choice').first()).toBeVisible();
  await press(page, 'leg-choice');
  await picture(page, name);
  await press(page, 'leg-choice-confirm');
  await expect(page.getByTestId('leg-choices')).toBeHidden();
}

test('the Transit service leads through the preferences to a journey, and a reload leads home', async ({
  page,
}) => {
  await startStory(page, 'velka-transit');
  await press(page, 'edit-transit-button');
  await press(page, 'transit-option-Subway');
  await picture(page, 'journey-preferences');
  await press(page, 'edit-transit-confirm');
  await expect(page.getByTestId('edit-transit')).toBeHidden();
  await searchWhitefield(page);
  await expect(page.getByTestId('leg-departures').first()).toBeVisible();
  await picture(page, 'journey-first-option');

  // Switches to the first option that goes by bus, so that there is a bus leg to change.
  await page.getByRole('radio', { name: /bus/ }).first().click();
  await press(page, 'leg-change-bus');
  await pickAnother(page, 'journey-bus-routes');
  await press(page, 'journey-panel-handle');
  await picture(page, 'journey-by-bus');

  // The card reopens the search, from which a second journey is planned. Going back from that one
  // must lead to home, not to the first journey.
  await press(page, 'source-destination-card');
  await expect(page.getByTestId('stop-input-0')).toBeInViewport();
  await searchWhitefield(page);
  await expect(page.getByTestId('leg-departures').first()).toBeVisible();
  await press(page, 'journey-back');
  await expectSheetInPlace(page.getByTestId('home_where_are_you_going'));

  // The story opens the journey directly this time, and a reload there is expected to end at home
  // instead of restoring it.
  await startStory(page, 'train-journey');
  await expect(page.getByTestId('journey-legs')).toBeVisible();
  await page.reload();
  await expect(page.getByTestId('home_where_are_you_going')).toBeVisible();
});

test('a journey by train changes its class, its route and its auto on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'train-journey');
  await expect(page.getByTestId('leg-departures')).toBeVisible();
  await picture(page, 'journey-small');
  await press(page, 'leg-change-class');
  await pickAnother(page, 'journey-train-classes');
  await expect(page.getByText(/min · First Class/)).toBeVisible();
  await press(page, 'leg-change-via');
  await pickAnother(page, 'journey-train-routes');
  await press(page, 'leg-ride-options');
  await picture(page, 'journey-ride-options');
  await page.getByText('Change vehicle').click();
  // A second press opens the vehicle's fares, and the choice stays behind them.
  await press(page, 'leg-choice-current');
  await expect(page.getByTestId('rate-card')).toBeVisible();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(page.getByTestId('rate-card')).toBeHidden();
  await pickAnother(page, 'journey-vehicles');
  await press(page, 'leg-timetable');
  await picture(page, 'journey-timetable');
});

test('on a small phone, the panel covers no name on the journey’s map', { tag: '@map' }, async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await startStory(page, 'buy-train');
  const names = page.getByText('Cantonment', { exact: true });
  // On the map, in the header and in the panel.
  await expect(names).toHaveCount(3);
  const panel = page.getByTestId('journey-panel-handle');
  // The map may still be moving, so each round first waits for the name to rest and then compares
  // edges: a name at 300 with a height of 16 ends at 316 and passes with the panel at 330, but not
  // at 310. A panel without a box counts as 0 and fails the round.
  await expect(async () => {
    await standsStill(names.first());
    const { y = 0, height = 0 } = (await names.first().boundingBox()) ?? {};
    expect(y + height).toBeLessThan((await panel.boundingBox())?.y ?? 0);
  }).toPass({ timeout: 60_000 });
});

test('journeys stand among the fares and lead to all options', async ({ page }) => {
  await startStory(page, 'rides-and-transit');
  await searchWhitefield(page);
  await press(page, 'confirm-pickup');
  await press(page, 'public-transport-card');
  await picture(page, 'journeys-among-fares');
  await press(page, 'all-journeys');
  // Buttons such as `header-back` are sought within the options, so that a namesake on another
  // screen isn't pressed.
  const options = page.getByTestId('journey-options');
  await options.getByTestId('mostrelevant-filter-pill-button').click();
  await picture(page, 'journey-sort');
  await page.getByTestId('other-filters').getByText('Quickest').click();
  await expect(page.getByTestId('other-filters')).toBeHidden();
  await options.getByTestId('mode-filter-pill-button').click();
  await picture(page, 'journey-modes');
  await press(page, 'transit-option-Bus');
  await press(page, 'more-options-confirm-button');
  await options.getByTestId('public-transport-expand').first().click();
  await picture(page, 'journey-options');
  await options.getByTestId('public-transport-card').first().click();
  await press(page, 'metro-change-via-button');
  await press(page, 'metro-destination-prev');
  await picture(page, 'journey-metro-stations');
  await press(page, 'metro-stations-confirm');
  await expect(page.getByTestId('metro-stations')).toBeHidden();
  await picture(page, 'journey-metro-changed');
  // Back leads first to the options and from there to the fares, one screen at a time.
  await press(page, 'journey-back');
  await expect(options).toBeVisible();
  await options.getByTestId('header-back').click();
  await expectSheetInPlace(page.getByRole('heading', { name: 'Choose a ride' }));
});

test('a rider who only knew rides reaches a journey through the ride preferences', async ({ page }) => {
  await openFares(page, 'home');
  await changePreferences(page, 'transit');
  await press(page, 'public-transport-card');
  await picture(page, 'journeys-by-preference');
  await press(page, 'view-journey');
  await expect(page.getByTestId('journey-legs')).toBeVisible();
  await page.goBack();
  await expectSheetInPlace(page.getByRole('heading', { name: 'Choose a ride' }));
});

test('a search that finds no journey leads to the fares of a ride', async ({ page }) => {
  await startStory(page, 'velka-transit');
  await searchWhitefield(page);
  await expect(page.getByTestId('leg-departures').first()).toBeVisible();
  // Turned only after the first journey was found. Confirming the preferences then searches again,
  // and this time nothing comes.
  await turn(page, 'setSwitch', 'journeySearch', 'nothing');
  await press(page, 'journey-preferences');
  await press(page, 'edit-transit-confirm');
  await expect(page.getByTestId('journey-unavailable')).toBeVisible();
  await expectSheetInPlace(page.getByRole('heading', { name: 'Choose a ride' }));
  // The `\w` asks for a name after the words, so a slider that doesn't yet say what it books
  // fails.
  await expect(page.getByText(/^Slide to book \w/)).toBeVisible();
  await picture(page, 'journey-unavailable');
});

test('Teravin tells of a warning, of lines closed for the night, and of a missing network', async ({
  page,
  context,
}) => {
  await startStory(page, 'transit-night');
  await turn(page, 'setSwitch', 'journeySearch', 'NoUserPreferredFirstJourney');
  await press(page, 'home_where_are_you_going');
  await page.getByTestId('plan_ride_destination').fill('whitefield');
  await page.getByText(/^Whitefield, Bangalore/).click();
  await expect(page.getByTestId('multimodal-warning')).toBeVisible();
  await picture(page, 'journey-warning');
  await press(page, 'multimodal-warning-popup-confirm');
  await expect(page.getByTestId('lines-closed')).toBeVisible();
  await picture(page, 'journey-at-night');

  await context.setOffline(true);
  // An option not yet chosen has to be loaded, which fails without a network.
  await page.getByRole('radio', { checked: false }).first().click();
  await expect(page.getByTestId('state-offline')).toBeVisible();
  await picture(page, 'journey-offline');
  // The legs have to come back by themselves, as nothing is pressed after the network returns.
  await context.setOffline(false);
  await expect(page.getByTestId('journey-legs')).toBeVisible();

  await page.goBack();
  await page.getByTestId('plan_ride_destination').fill('whitefield');
  // This has to be turned before the place is picked, since the pick starts the journey search.
  await turn(page, 'setSwitch', 'journeySearch', 'nothing');
  await page.getByText(/^Whitefield, Bangalore/).click();
  await expect(page.getByTestId('journey-unavailable')).toBeVisible();
  await expectSheetInPlace(page.getByRole('heading', { name: 'Choose a ride' }));
});

// The steps are those of `journeyWay`, kept with the app's own testing code, so a change there
// changes this test too.
test('a journey is planned and reshaped although every call fails once', ({ page }) =>
  failEveryCallOnce(page, journeyWay));
