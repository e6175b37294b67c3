/*
 * Tests the transit home screen: its sheet over the map, the list of nearby buses, the pill of a
 * journey under way, and its silence when nobody is looking. Most of the checks are about
 * geometry, so the sheet is dragged with real pointer moves and the boxes of elements are
 * compared. The last test counts the app's calls before and after a wait. The ride by auto is
 * handed to a shared walk that reloads at each step.
 */
import { expect, type Page } from '@playwright/test';
import { rideFromTransitHome } from '../src-v2/testing/ways/ride-way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { liveThrough, startStory } from './kit/story';
import { turn } from './kit/turn';
import { reloadAtEachStep } from './kit/walks';

test('a ride by auto survives a reload at each step and ends on the transit home', ({ page }) =>
  reloadAtEachStep(page, rideFromTransitHome));

test('the sheet is pulled down to the map and the buses, and raised again', { tag: '@map' }, async ({
  page,
}) => {
  await startStory(page, 'transit');
  // It comes after the greeting.
  await expect(page.getByTestId('drusk_home_ad')).toBeVisible();
  await picture(page, 'transit-home');
  await page.mouse.move(200, 160);
  await page.mouse.down();
  // The button is still held here, so the picture shows the sheet halfway. The second move takes
  // it down far enough to open the map.
  await page.mouse.move(200, 320, { steps: 8 });
  await picture(page, 'transit-home-between');
  await page.mouse.move(200, 640, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByTestId('drusk_map_collapse')).toBeVisible();
  await picture(page, 'transit-home-map');
  await page.getByTestId('vr_user_recenter_btn').click();
  await page.getByTestId('drusk_map_stops_toggle').click();
  await expect(page.getByRole('switch', { checked: true })).toBeVisible();
  await picture(page, 'transit-home-stops');
  // Back must close the map and raise the sheet, not leave the home screen.
  await page.goBack();
  await expect(page.getByTestId('drusk_map_collapse')).toBeHidden();
  await expect(page.getByTestId('drusk_service_tile_Bus')).toBeInViewport();

  // The sheet can be scrolled no further than its content goes.
  const emptyEnd = await page.getByTestId('nearby_buses').evaluate(block => {
    let sheet = block.parentElement;
    while (sheet && !/auto|scroll/.test(getComputedStyle(sheet).overflowY)) sheet = sheet.parentElement;
    return sheet && sheet.scrollHeight - (sheet.firstElementChild?.clientHeight ?? 0);
  });
  expect(emptyEnd).toBe(0);
});

test('the last buses can be scrolled above the way to a ride, which stands there alone during a journey', async ({
  page,
}) => {
  await startStory(page, 'live-metro');
  // A second story is played while the metro journey of the first is still there, so the home has
  // a ride to point to.
  await liveThrough(page, 'riding');
  await expect(page.getByText(/^You’re on your way$/)).toBeVisible();
  await page.getByTestId('tab-HomeTab').click();
  const pill = page.getByTestId(/^pill-of-/);
  await expect(pill).toBeInViewport();
  await expect(page.getByTestId('drusk_live_tracking_card')).toBeHidden();
  const last = page.getByTestId(/^nearby_bus_/).last();
  await expect(last).toBeVisible();
  // The wheel acts on what lies under the pointer, so it must rest over the list before the
  // scrolling begins.
  await page.mouse.move(200, 600);
  // Scrolls at each call, because the list can grow while it is polled. A missing box gives NaN,
  // which is less than nothing, so the poll goes on.
  const bottomOfLast = async () => {
    await page.mouse.wheel(0, 2000);
    const box = await last.boundingBox();
    return box ? box.y + box.height : Number.NaN;
  };
  const top = (await pill.boundingBox())?.y ?? 0;
  // With the pill's top at 700, a last bus ending at 690 can be read in full, and one ending at
  // 720 is covered.
  await expect.poll(bottomOfLast).toBeLessThan(top);
  await picture(page, 'transit-home-under-way');
});

test('on a phone on its side the search stands above the tabs', async ({ page }) => {
  await page.setViewportSize({ width: 640, height: 360 });
  await startStory(page, 'transit-home');
  const search = await page.getByTestId('home_where_are_you_going').boundingBox();
  const tabs = await page.getByRole('tablist').boundingBox();
  // The search must end where the tabs begin or higher: a box from 240 with a height of 56 ends at
  // 296, which fits above tabs at 300.
  expect(search && search.y + search.height).toBeLessThanOrEqual(tabs?.y ?? 0);
});

/** Makes the browser say that its tab is hidden, or in front again. */
const hideApp = (page: Page, isHidden: boolean) =>
  page.evaluate(hidden => {
    // The property on the document hides the browser's own getter. It has to be configurable, or a
    // second call in the same page would throw.
    Object.defineProperty(document, 'visibilityState', {
      configurable: true,
      get: () => (hidden ? 'hidden' : 'visible'),
    });
    // Sent after the property is replaced, since listeners read the state when the event arrives.
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);

test('behind another tab and in the background the home asks for nothing', { tag: '@map' }, async ({
  page,
}) => {
  await startStory(page, 'transit-home');
  await expect(page.getByTestId(/^nearby_bus_/).first()).toBeVisible();
  // A moving phone gives the home a reason to ask again, so silence can't come merely from nothing
  // having changed.
  await turn(page, 'setSwitch', 'phoneMoves', true);
  const asksNothing = async () => {
    // What has begun already may come to its end.
    await page.waitForTimeout(8000);
    // Counts and hint are taken after the 8 seconds of settling and must be the same 30 seconds
    // later. The hint shows that the screen's own changing text rests as well.
    const before = await turn(page, 'callCounts');
    const text = await page.getByTestId('home_search_hint').textContent();
    await page.waitForTimeout(30_000);
    expect(await turn(page, 'callCounts')).toEqual(before);
    expect(await page.getByTestId('home_search_hint').textContent()).toBe(text);
  };
  await page.getByTestId('tab-ProfileTab').click();
  await asksNothing();
  // Home is brought to the front again first, so that the second silence comes from the hidden
  // page and not from the other tab.
  await page.getByTestId('tab-HomeTab').click();
  await hideApp(page, true);
  await asksNothing();
});
