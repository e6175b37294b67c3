/*
 * Watches how home starts and settles in different cities, editions and screen sizes, and where
 * its tabs, video and banners lead. The tests on stillness share a pattern: let the page become
 * usable, note where things stand, let the late parts arrive, and compare. Requests are held back
 * or delayed through routes, which have to be set before the page is loaded, so that the order of
 * arrival doesn't depend on the machine.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { watchButtons } from './kit/still-buttons';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('coming to another city shows that city’s tabs', async ({ page }) => {
  await startStory(page, 'home');
  await expect(page.getByTestId('tab-SafetyTab')).toBeVisible();
  await turn(page, 'setMockCity', 'chennai');
  await expect(page.getByTestId('tab-SafetyTab')).toBeHidden();
  await expect(page.getByTestId('tab-ServicesTab')).toBeVisible();
});

test('the search bar takes a press before the rest of home has loaded', async ({ page }) => {
  await startStory(page, 'home');
  // The promise's function runs at once, so the real resolver replaces this empty one before the
  // route needs it.
  let release = () => {};
  const pressed = new Promise<void>(resolve => {
    release = resolve;
  });
  await page.route(/home-screen-ahead/, async route => {
    await pressed;
    await route.continue();
  });
  // Waiting only for the commit matters: the held request could keep the load event from coming,
  // and the press has to happen before it is released.
  await page.reload({ waitUntil: 'commit' });
  await page.getByTestId('home_where_are_you_going_first').click();
  await picture(page, 'home-first-frame');
  release();
  await expect(page.getByTestId('stop-input-0')).toBeVisible();
});

/** Where each of these begins, from the top of the screen. */
const topsOf = async (page: Page, ids: readonly RegExp[]) =>
  Promise.all(ids.map(async id => Math.round((await page.getByTestId(id).first().boundingBox())?.y ?? -1)));

for (const { home, late, height, width } of [
  { home: 'home', late: 'home_promo_card', height: 915, width: 412 },
  { home: 'home', late: 'home_promo_card', height: 568, width: 320 },
  { home: 'transit-home', late: 'drusk_home_ad', height: 915, width: 412 },
]) {
  test(`on the screen ${home}, ${width} wide, nothing moves once it can be pressed`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    // The buses' tutorial, which comes once and after 11 seconds, moves them into sight.
    await page.addInitScript(() => localStorage.setItem('mmkv.default\\NEARBY_BUSES_TUTORIAL_SHOWN', 'true'));
    await startStory(page, home);
    // The first pattern also fits the early bar, whose id ends in `_first`, so the bar that
    // replaces it must stand at the same height.
    const aims = [/^home_where_are_you_going/, home === 'home' ? /^saved-place-/ : /^drusk_service_tile_/];
    for (const visit of ['first', 'next']) {
      if (visit === 'next') await page.reload();
      // A trial click waits until the element could be pressed, but doesn't press it. The
      // positions are taken right after that.
      for (const id of aims) await page.getByTestId(id).first().click({ trial: true });
      const tops = await topsOf(page, aims);
      await page.waitForTimeout(10_000);
      // The late part must have come, or unmoved positions would prove nothing.
      await expect(page.getByTestId(late)).toBeVisible();
      expect(await topsOf(page, aims), visit).toEqual(tops);
    }
    await picture(page, `home-at-rest-${home}-${width}`);
  });
}

for (const edition of ['velkaRombu', 'ferrox', 'corvane']) {
  test(`in ${edition}, no button of home moves or changes its meaning in the first seconds`, async ({
    page,
  }) => {
    // The watch begins before the story is opened, so that the first buttons to appear are counted
    // too.
    const buttons = await watchButtons(page);
    // What stands below the tiles is there by then.
    await page.route(/ServiceOptionList-/, async route => {
      await new Promise(resolve => setTimeout(resolve, 2000));
      await route.continue();
    });
    await startStory(page, `home&edition=${edition}`);
    for (const start of ['first', 'plain']) {
      if (start === 'plain') await page.goto('/');
      // A slow first start goes without suggestions, so that they don't come in between.
      if (start === 'plain') await expect(page.getByTestId('home-recent-0')).toBeVisible();
      await expect(page.getByTestId('vr_user_recenter_btn')).toBeVisible();
      await page.waitForTimeout(5000);
      // An empty list of moved buttons means something only if enough buttons were watched.
      expect(await buttons.seen()).toBeGreaterThan(10);
      expect(await buttons.moved(), start).toEqual([]);
    }
  });
}

for (const { what, story, room, late } of [
  { what: 'a pass', story: 'my-pass&edition=velkaRombu', room: 'tickets', late: 'held-pass' },
  { what: 'a notice of dues', story: 'ferrox-dues', room: 'dues', late: 'pending_payment_banner' },
]) {
  test(`${what} that home has shown before has its room from the start`, async ({ page }) => {
    await startStory(page, story);
    await page.goto('/');
    await expect(page.getByTestId(late)).toBeVisible();
    const savedRooms = () =>
      page.evaluate(() => Object.entries(localStorage).find(([key]) => key.endsWith('homeRooms'))?.[1]);
    // Waits for a room other than zero to be saved: `"tickets":96` fits, `"tickets":0` doesn't.
    // Reloading earlier could leave the next start nothing to go by.
    await expect.poll(savedRooms).toMatch(new RegExp(`"${room}":[1-9]`));

    await page.reload();
    // The first recent place serves as the mark: if the late part came without a room kept for it,
    // this would shift.
    const places = [/^home-recent-0/];
    await page.getByTestId('home-recent-0').click({ trial: true });
    const tops = await topsOf(page, places);
    await expect(page.getByTestId(late)).toBeVisible();
    await page.waitForTimeout(1000);
    expect(await topsOf(page, places)).toEqual(tops);
  });
}

test('the Services tab knows the nearest stops and leads to the boats', async ({ page }) => {
  await startStory(page, 'home');
  await riderAt(page).press('tab-ServicesTab');
  await expect(page.getByTestId('services-METRO_V2')).toContainText(/km away/);
  await picture(page, 'home-services-tab');
  await riderAt(page).press('services-BOATING');
  await expect(page.getByTestId('book-event-tickets')).toBeVisible();
});

test('a launch video introduces the services, once it is the home’s turn', async ({ page }) => {
  await startStory(page, 'home');
  await expect(page.getByTestId('home_where_are_you_going')).toBeVisible();
  await turn(page, 'showLaunchVideo');
  await expect(page.getByTestId('video_sheet')).toBeVisible();
  await picture(page, 'home-launch-video');
  await riderAt(page).press('video_sheet_button');
  await expect(page.getByTestId('services-BUS_V2')).toBeVisible();
});

test('a banner opens its promotion', async ({ page }) => {
  await startStory(page, 'home');
  await page.getByTestId('home_banner').first().press('Enter');
  await expect(page.getByTestId('promotional_modal')).toBeVisible();
  await picture(page, 'home-promotion');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('promotional_modal')).toBeHidden();
  // The third banner leads to an offer instead of a promotion, so both kinds of target are
  // covered.
  await page.getByTestId('home_banner').nth(2).press('Enter');
  await expect(page.getByTestId('offer_sheet')).toBeVisible();
  await picture(page, 'home-offer-sheet');
});
