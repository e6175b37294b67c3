import type { Page } from '@playwright/test';

/** Turns a knob of the developer tools, by its name in `riderDevtools`. */
export async function turn(page: Page, knob: string, ...to: unknown[]) {
  // After a reload they come a moment later than the first screen.
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  return page.evaluate(([name, values]) => Reflect.get(globalThis, 'riderDevtools')[name](...values), [
    knob,
    to,
  ] as const);
}
