import { expect, type Page } from '@playwright/test';
import { riderAt } from './kit/rider-at';
import { turn } from './kit/turn';

interface Alarm {
  status: string;
  sosState: string;
  positionCount: number;
  uploads: string[];
  notified: string[];
}

export const alarms = (page: Page): Promise<Alarm[]> => turn(page, 'alarms');

export const dialled = async (page: Page) =>
  ((await turn(page, 'dialled')) as { number: string }[]).map(({ number }) => number);

export const shown = (page: Page, testId: string) =>
  page.getByTestId(testId).filter({ visible: true }).last();

export const sees = (page: Page, testId: string) => expect(shown(page, testId)).toBeVisible();

/**
 * Lengthens the seconds of each countdown that the page begins from now on, until its next load: a busy
 * machine may take longer than a countdown to draw it and to press what ends it.
 */
export function stretchSeconds(times: number) {
  const start = globalThis.setInterval;
  Object.assign(globalThis, {
    setInterval: (work: () => void, ms: number) => start(work, ms === 1000 ? ms * times : ms),
  });
}

export async function markSafe(page: Page) {
  await riderAt(page).press('safety_mark_safe');
  await riderAt(page).press('safety-confirm-yes-btn');
}
