import type { Page } from '@playwright/test';

/** Turns a knob of the developer tools, by its name in `riderDevtools`. */
export const turn = (page: Page, knob: string, ...to: unknown[]) =>
  page.evaluate(([name, values]) => Reflect.get(globalThis, 'riderDevtools')[name](...values), [
    knob,
    to,
  ] as const);
