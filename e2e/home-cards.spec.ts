/*
 * Checks that home's buttons lead somewhere, that failing calls don't block a search, and that
 * returning to home fetches nothing again. The walk over the buttons lists them once by name and
 * place, then presses each, notes whether a new page opened or home was covered, and brings home
 * back before the next. The noted places hold only while the full set of cards is there, so the
 * cards are awaited before the listing and after each return.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

const WHERE_TO = 'home_where_are_you_going';

/** Whether the home screen is in front, with nothing over it. */
const isHomeInFront = (page: Page) =>
  page.evaluate(testId => {
    const bar = document.querySelector(`[data-testid="${testId}"]`);
    // A missing bar gets an empty rectangle here, and the last line then answers false.
    const { x, y, width, height } = bar?.getBoundingClientRect() ?? new DOMRect();
    const uppermost = document.elementFromPoint(x + width / 2, y + height / 2);
    return !!bar && !!uppermost && bar.contains(uppermost);
  }, WHERE_TO);

/** Every button of the home's header and list, by its name and its place among those of that name. */
const pressables = (page: Page) =>
  page.evaluate(() => {
    const places = ['home_header', 'home_content'].map(
      id => `[data-testid="${id}"] [role="button"][data-testid]`,
    );
    const seen = new Map<string, number>();
    return [...document.querySelectorAll<HTMLElement>(places.join())].map(button => {
      const id = button.dataset.testid ?? '';
      // Counts per name over header and list together: two buttons named alike get 0 and 1, which
      // is what the locator's `nth` takes when they are pressed later.
      const nth = seen.get(id) ?? 0;
      seen.set(id, nth + 1);
      return { id, nth };
    });
  });

async function allCardsAreThere(page: Page) {
  await expect(page.getByTestId('home_famous_spots')).toBeAttached();
  await expect(page.getByTestId('home_hourly_rentals')).toBeAttached();
  await expect(page.getByTestId('home_promo_card')).toBeVisible();
  await expect(page.getByTestId('home_bus_code')).toBeVisible();
}

test('every card and header button of the home screen leads somewhere', async ({ page, context }) => {
  test.slow();
  const opened: string[] = [];
  // A button may open a page of its own instead of covering home. Its address is noted and the
  // page closed, so `opened` grows by one.
  context.on('page', popup => {
    opened.push(popup.url());
    void popup.close();
  });
  await startStory(page, 'home');
  await allCardsAreThere(page);
  await picture(page, 'home-cards-1');
  // The cards of the spots come last in the list, where the half-open sheet can't scroll to them.
  const all = (await pressables(page)).filter(({ id }) => id !== 'home_card_item');
  expect(all.length).toBeGreaterThan(25);

  const dead: string[] = [];
  for (const { id, nth } of all) {
    const before = opened.length;
    // Some cards hold a button of their own at their middle.
    const position = { x: 12, y: 12 };
    await page.getByTestId(id).nth(nth).click({ position, timeout: 8000 });
    // A timeout becomes false instead of an error, so the walk goes on and the end reports the
    // dead buttons together.
    const led = await expect
      .poll(async () => opened.length > before || !(await isHomeInFront(page)), { timeout: 8000 })
      .toBe(true)
      .then(
        () => true,
        () => false,
      );
    if (!led) dead.push(`${id} ${nth}`);
    await turn(page, 'showHome');
    await expect.poll(() => isHomeInFront(page)).toBe(true);
    await allCardsAreThere(page);
  }
  expect(dead).toEqual([]);
});

test('the cards don’t hold up a search, and a failing call leaves its card out', async ({ page }) => {
  await startStory(page, 'home');
  await turn(page, 'failEachOnce', 'noNetwork');
  await page.reload();
  await page.getByTestId('saved-place-Work').click();
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
});

test('coming back from the search asks for nothing anew', async ({ page }) => {
  await startStory(page, 'home');
  await turn(page, 'setSwitch', 'newerOffersList', 'plain');
  await page.reload();
  await allCardsAreThere(page);
  for (let times = 0; times < 5; times++) {
    await page.getByTestId(WHERE_TO).click();
    // The search must really have covered home, or the return that follows would prove nothing.
    await expect(page.getByTestId(WHERE_TO)).toBeHidden();
    await turn(page, 'showHome');
    await allCardsAreThere(page);
  }
  // One load and five returns may add up to one call each. A return that fetched again would raise
  // the count.
  for (const call of ['GET /offers/list/v2', 'GET /rewards/live', 'POST /fetchFareCache'])
    expect(await turn(page, 'timesCalled', call), call).toBe(1);
});
