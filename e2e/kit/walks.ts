import { expect, type Page, test } from '@playwright/test';
import { faults, insistOn, take, type Way } from '../../src-v2/testing/ways/way';
import { picture } from './picture';
import { riderAt } from './rider-at';
import { startStory } from './story';
import { turn } from './turn';

const STEP_MS = 60_000;
/** A rider who finds no button looks for "Retry" again soon. */
const PRESS_MS = 5000;

async function start(page: Page, { story, steps }: Way) {
  test.setTimeout((steps.length + 1) * STEP_MS);
  await startStory(page, story);
}

/** Walks a way and reloads the page at each step, which has to lead back to it. Takes a picture of each. */
export async function reloadAtEachStep(page: Page, way: Way) {
  const rider = riderAt(page, STEP_MS);
  await start(page, way);
  for (const [index, step] of way.steps.entries()) {
    await test.step(step.name, async () => {
      await take(step, rider);
      if (!step.isEnd) await page.reload();
      expect(await rider.sees(step.seen, STEP_MS), `${step.seen} shows after the reload`).toBe(true);
      await picture(page, `${way.name}-${index + 1}-${step.name}`.replaceAll(' ', '-'));
    });
  }
  await way.atEnd?.(rider);
}

/**
 * Walks a way on which every call fails the first time, with the faults in turn.
 * The full table is a flow test.
 */
export async function failEveryCallOnce(page: Page, way: Way) {
  const rider = riderAt(page, PRESS_MS);
  await start(page, way);
  await turn(page, 'failEachOnce', ...faults);
  for (const step of way.steps) await test.step(step.name, () => insistOn(step, rider));
  await way.atEnd?.(rider);
  expect(await page.pageErrors({ filter: 'all' })).toEqual([]);
}
