import type { Page } from '@playwright/test';
import { turn } from './turn';

/** Opens the app at a story of "Try this": signed in, with its edition, city and state. */
export async function startStory(page: Page, id: string) {
  await page.goto(`/?story=${id}`);
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
}

/** Moves the mock backend's clock on. The app sees what has happened at its next poll. */
export const passTime = (page: Page, ms: number) => turn(page, 'advanceClock', ms);
