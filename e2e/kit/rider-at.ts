import { expect, type Locator, type Page } from '@playwright/test';
import type { Rider, Sign } from '../../src-v2/testing/ways/way';
import { turn } from './turn';

/**
 * Waits until a button has stood still for ten frames. A sheet that comes back into view rises again, and on
 * a busy machine two frames may pass before it begins to.
 */
export const standsStill = (button: Locator) =>
  button.evaluate(async element => {
    let top = Number.NaN;
    for (let frames = 0; frames < 10; frames++) {
      await new Promise(requestAnimationFrame);
      const now = element.getBoundingClientRect().top;
      if (now !== top) frames = 0;
      top = now;
    }
  });

/** The rider of a way, in the browser. Each press waits at most `timeout` for its button. */
export function riderAt(page: Page, timeout = 60_000): Rider {
  const find = (sign: Sign) =>
    (typeof sign === 'string' ? page.getByTestId(sign) : page.getByText(sign))
      .filter({ visible: true })
      .last();
  return {
    press: sign => find(sign).click({ timeout }),
    type: (testId, text) => find(testId).fill(text, { timeout }),
    async slide(testId) {
      // The slide is disabled until the fares are there.
      await expect(find(testId)).toBeEnabled({ timeout });
      await standsStill(find(testId));
      await find(testId).hover({ timeout });
      const track = await find(testId).boundingBox({ timeout });
      if (!track) throw new Error('There is no slide');
      const middle = track.y + track.height / 2;
      await page.mouse.move(track.x + 30, middle);
      await page.mouse.down();
      await page.mouse.move(track.x + track.width - 40, middle, { steps: 10 });
      await page.mouse.up();
    },
    async sees(sign, withinMs = 0) {
      // A sheet can go for a moment while its screen is restored. Then the wait goes on.
      const end = Date.now() + withinMs;
      while (Date.now() < end) {
        await find(sign)
          .waitFor({ timeout: Math.max(1, end - Date.now()) })
          .catch(() => undefined);
        if (await find(sign).isVisible()) return true;
      }
      return find(sign).isVisible();
    },
    shown: () =>
      page
        .locator('[data-testid]:visible')
        .evaluateAll(all => all.map(({ dataset }) => dataset.testid ?? '')),
    turn: (knob, ...to) => turn(page, knob, ...to),
  };
}
