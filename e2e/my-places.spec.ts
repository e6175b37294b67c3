/*
 * Walks a rider through saved places, drivers, shortcuts, suggestions, map links, the map picker
 * and nearby buses. Each test starts a named story, moves on by test id or by a button's visible
 * name, and takes numbered pictures along the way. Between presses, `turn` changes the app's
 * conditions from outside: a failing call, a slow network, a screen opened directly. The tests
 * share no variables, so each must lead itself to its screen from its own story. The
 * refused-location test uses Playwright's own `test`, because it sets different browser
 * permissions.
 */
import { expect, type Page, test as testInNewPage } from '@playwright/test';
import { dragMap } from './kit/drag-map';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Clicks one after the other, so the order of the ids is the rider's path. Each click waits for
 * its element to be ready, which spares explicit waits between screens. Where an id is in the
 * document more than once, `last()` takes the later element; a plain click would fail on the
 * ambiguity.
 */
async function press(page: Page, ...ids: string[]) {
  for (const id of ids) await page.getByTestId(id).last().click();
}

test('a rider adds, renames and deletes a favourite, and removes a driver', async ({ page }) => {
  await startStory(page, 'profile');
  await press(page, 'profile-favourites');
  await expect(page.getByTestId('favourite-Home')).toBeVisible();
  await picture(page, 'my-places-1-list');

  await press(page, 'add-location-card-other');
  await page.getByTestId('favourite-search').fill('lalb');
  await page.getByRole('button', { name: /^Lalbagh Botanical/ }).click();
  await expect(page.getByTestId('favourites-confirm-button')).toBeEnabled();
  await picture(page, 'my-places-2-pin');
  await press(page, 'favourites-confirm-button');
  // The complaint must come from typing alone: nothing is saved between this fill and the check.
  await page.getByTestId('favourite-name').fill('Morning run');
  await expect(page.getByText('This name is taken')).toBeVisible();
  await picture(page, 'my-places-3-name');
  await page.getByTestId('favourite-name').fill('Garden');
  // The fault has to be set before the press that it should hit. It spends itself on one call, so
  // the second press on save can succeed.
  await turn(page, 'failNext', 'POST /savedLocation', 'serverError');
  await press(page, 'favourites-save-button');
  await expect(page.getByText('The place couldn’t be saved')).toBeVisible();
  // Nothing is filled in again before this second save, so the form must have kept both pin and
  // name after the failure. The click on the new row then waits for it to appear, and opens it for
  // editing.
  await press(page, 'favourites-save-button', 'favourite-Garden');

  await page.getByTestId('favourite-name').fill('Roses');
  await picture(page, 'my-places-4-edit');
  await press(page, 'favourites-save-button', 'favourite-Roses-actions');
  // A rename must keep the place and replace the old row, not add a second one beside it.
  await expect(page.getByTestId('favourite-Roses')).toContainText('Lalbagh');
  await expect(page.getByTestId('favourite-Garden')).toBeHidden();
  await picture(page, 'my-places-5-actions');
  // Deletion is asked for from two different buttons. The first request is cancelled and the
  // second confirmed, and the row must then be gone.
  await press(page, 'favourite-Roses-delete');
  await page.getByRole('button', { name: 'Cancel', exact: true }).click();
  await press(page, 'edit-favourite-delete');
  await page.getByRole('button', { name: 'Delete', exact: true }).last().click();
  await expect(page.getByTestId('favourite-Roses')).toBeHidden();

  await press(page, 'drivers-tab-button', 'driver-card-1-actions', 'delete-button-1');
  await picture(page, 'my-places-6-drivers');
  // Rounding lets positions such as 159.8 and 160.4 count as equal, since both give 160. An
  // element without a box gives -1. The comparison below isn't retried, so the indicator must have
  // come to rest by then.
  const leftOf = async (id: string) => Math.round((await page.getByTestId(id).boundingBox())?.x ?? -1);
  expect(await leftOf('favourites-tab-indicator')).toBe(await leftOf('drivers-tab-button'));
  await page.getByRole('button', { name: 'Remove', exact: true }).click();
  await expect(page.getByTestId('driver-card-0')).toBeVisible();
  await expect(page.getByTestId('driver-card-1')).toBeHidden();
});

test('on a small phone, the shortcut home without a home leads to saving one', async ({ page }) => {
  // Set before the story starts, so that the app is laid out for the small screen from its first
  // render.
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'no-home');
  await expect(page.getByText('Set your Home location')).toBeVisible();
  await picture(page, 'my-places-7-no-home');
  await press(page, 'shortcut-location-add-button');
  await page.getByTestId('favourite-search').fill('jayan');
  await page
    .getByRole('button', { name: /^Jayanagar/ })
    .first()
    .click();
  await press(page, 'favourites-confirm-button');
  await picture(page, 'my-places-8-small');
  // No name is typed on this path: coming from the home shortcut, the place must be saved as Home.
  await press(page, 'favourites-save-button');
  await expect(page.getByTestId('saved-place-Home')).toBeVisible();
});

test('home suggests the habit of this hour, and a pickup can be moved', { tag: '@map' }, async ({ page }) => {
  await startStory(page, 'home');
  // Where the first start was slow, home shows its suggestions once the rider comes back.
  await expect(async () => {
    await press(page, 'tab-ProfileTab', 'tab-HomeTab');
    // Each try waits at most 5 seconds. After that, `toPass` presses both tabs again instead of
    // waiting on a screen that may not refresh by itself.
    await expect(page.getByTestId('home-recent-0')).toContainText('Majestic', { timeout: 5000 });
  }).toPass();
  await picture(page, 'my-places-9-suggestions');
  await press(page, 'home-view-more');
  await picture(page, 'my-places-10-recent-trips');
  await press(page, 'recent_trip_row_0');
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  await dragMap(page);
  await picture(page, 'my-places-11-moved');
  await press(page, 'confirm-pickup');
  await expect(page.getByText('Choose a ride')).toBeVisible();
  // A look at the fares makes no pickup the usual one.
  await press(page, 'stage-back', 'search-back');
  await page.reload();
  await press(page, 'saved-place-Work');
  // An absent element counts as hidden at once, so the check for the preference means something
  // only after the pickup screen is ready.
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  await expect(page.getByTestId('pickup-preference')).toBeHidden();
});

test('the search teaches maps links and says when one can’t be read', async ({ page }) => {
  await startStory(page, 'home');
  await press(page, 'home_where_are_you_going');
  await expect(page.getByTestId('search-maps-link-dismiss')).toBeEnabled();
  await picture(page, 'my-places-13-link-hint');

  // The slow network must be set before the link is filled in, or the resolving state could pass
  // before it is seen. Setting it back to okay then lets the result arrive.
  await turn(page, 'setSwitch', 'network', 'slow');
  await page
    .getByTestId('stop-input-0')
    .fill('https://www.google.com/maps/place/Our+picnic/data=!3d12.9763!4d77.5929');
  await expect(page.getByTestId('search-link-resolving')).toBeVisible();
  await turn(page, 'setSwitch', 'network', 'okay');
  await picture(page, 'my-places-14-link-resolving');
  // The name comes out of the link's own path, where `Our+picnic` stands for "Our picnic".
  await expect(page.getByTestId('place-result-0')).toContainText('Our picnic');

  await page.getByTestId('stop-input-0').fill('https://maps.app.goo.gl/abc');
  await expect(page.getByTestId('search-link-unreadable')).toBeVisible();
  await picture(page, 'my-places-14-link-unreadable');
});

test('a swiped favourite is moved with the pin', async ({ page }) => {
  await startStory(page, 'favourites');
  await page.getByTestId('favourite-Work').hover({ position: { x: 300, y: 30 } });
  // The drag needs the row's place in the window, while `hover` counts from the row's own corner.
  // With the row at y = 200, the pointer goes down at 230 and stays at 230, so the movement is
  // purely sideways.
  const { y = 0 } = (await page.getByTestId('favourite-Work').boundingBox()) ?? {};
  await page.mouse.down();
  // Ten steps send moves in between, as a finger would, where a single jump would give the gesture
  // one event.
  await page.mouse.move(60, y + 30, { steps: 10 });
  await page.mouse.up();
  await expect(page.getByTestId('favourite-Work-actions')).toHaveAttribute('aria-expanded', 'true');
  // A tap on a row opens the editor, so a swipe must not be taken for a tap as well.
  await expect(page.getByTestId('edit-favourite')).toBeHidden();
  await press(page, 'favourite-Work-edit', 'favourite-location-pressable', 'favourites-locate-on-map-button');
  await page.getByTestId('favourite-search').fill('jayan');
  await page
    .getByRole('button', { name: /^Jayanagar/ })
    .first()
    .click();
  await press(page, 'favourites-confirm-button');
  await picture(page, 'my-places-15-move');
  await press(page, 'favourites-save-button');
  await expect(page.getByTestId('favourite-Work')).toContainText('Jayanagar');
});

test('the map picker hands over its place, and a pickup in an open zone shows its gates', {
  tag: '@map',
}, async ({ page }) => {
  await startStory(page, 'home');
  await expect(page.getByTestId('saved-place-Work')).toBeVisible();
  await turn(page, 'openScreen', 'locateOnMap');
  await expect(page.getByTestId('map_location_confirm')).toBeEnabled();
  await picture(page, 'my-places-16-picker');
  await press(page, 'map_location_confirm');
  await expect(page.getByText(/^Picked: /)).toBeVisible();

  await press(page, 'home_where_are_you_going');
  await page.getByTestId('pickup-input').fill('aero city');
  await page.getByRole('button', { name: /^Aero City Mall/ }).click();
  // Choosing the pickup must pass the focus on to the destination, which the saved place then
  // fills.
  await expect(page.getByTestId('stop-input-0')).toBeFocused();
  await press(page, 'saved-place-Work');
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  await expect(page.getByText('North Gate').first()).toBeVisible();
  await picture(page, 'my-places-17-open-zone');
});

test('the gallery shows buses nearby', { tag: '@map' }, async ({ page }) => {
  await startStory(page, 'transit');
  await turn(page, 'openGallery', 'buses');
  // Buses may be drawn singly or as a cluster, and either will do. The anchors keep out longer ids
  // that merely contain these words.
  await expect(
    page
      .getByTestId('buses-around')
      .getByTestId(/^(nearby-bus|bus-cluster)$/)
      .first(),
  ).toBeVisible();
  await expect(page.getByTestId('vehicle-ad-picture')).toBeVisible();
  await picture(page, 'my-places-18-buses');
});

test.describe('with location refused', () => {
  // An empty list grants no permission, geolocation included, for the tests of this group.
  testInNewPage.use({ permissions: [] });

  testInNewPage('the pickup is asked for, and can be set on the map', { tag: '@map' }, async ({ page }) => {
    await startStory(page, 'home');
    await expect(page.getByTestId('saved-place-Work')).toBeVisible();
    await turn(page, 'setSwitch', 'city', 'here');
    await page.reload();
    await expect(page.getByTestId('turn-on-location')).toBeVisible();
    // From here on, Playwright clicks this prompt away whenever it appears in the way of a step.
    // Registered any earlier, it could dismiss the prompt before the check above has seen it.
    await page.addLocatorHandler(page.getByTestId('location-later'), later => later.click());
    await press(page, 'saved-place-Work');
    // Without a position there is no pickup to confirm, so the saved place goes in as the
    // destination and the search stays open.
    await expect(page.getByTestId('stop-input-0')).toHaveValue(/Whitefield/);
    await expect(page.getByText('Location is off. Enter your pickup')).toBeVisible();
    await picture(page, 'my-places-19-location-refused');
    await press(page, 'set-on-map');
    await expect(page.getByText('No place chosen yet')).toBeVisible();
    await dragMap(page);
    await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  });
});
