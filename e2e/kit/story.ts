import type { Page } from '@playwright/test';
import { turn } from './turn';

/** Opens the app at a story of "Try this": signed in, with its edition, city and state. */
export async function startStory(page: Page, id: string) {
  await page.goto(`/?story=${id}`);
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
}

/** Moves the mock backend's clock on. The app sees what has happened at its next poll. */
export const passTime = (page: Page, ms: number) => turn(page, 'advanceClock', ms);

/** Lets the rider who is signed in live through a story too, with all that has happened before. */
export const liveThrough = (page: Page, id: string) =>
  page.evaluate(async wanted => {
    const pages: { stories: { id: string; prepare?(): unknown; open?(): unknown }[] }[] = Reflect.get(
      globalThis,
      'riderDevtools',
    ).pages();
    const story = pages.flatMap(({ stories }) => stories).find(({ id }) => id === wanted);
    if (!story) throw new Error(`There is no story "${wanted}"`);
    await story.prepare?.();
    await story.open?.();
  }, id);
