/*
 * Collects what a finger could press on the page at this moment: a selector picks the candidates,
 * and each one stays only if it is enabled and lies in front at its own centre, the point given
 * back as x and y.
 */
import type { Page } from '@playwright/test';

/** Something that a finger can press now. */
export interface Target {
  name: string;
  x: number;
  y: number;
  isField: boolean;
}

/** All that can be pressed where it shows, without scrolling. */
export const targetsOn = (page: Page): Promise<Target[]> =>
  page.evaluate(() => {
    const pressable =
      'button, a[href], input:not([type=file]), textarea, [tabindex="0"], ' +
      ['button', 'tab', 'link', 'switch', 'radio', 'checkbox', 'menuitem']
        .map(role => `[role=${role}]`)
        .join();
    const found: Target[] = [];
    for (const element of document.querySelectorAll<HTMLElement>(pressable)) {
      if (element.ariaDisabled === 'true' || element.matches(':disabled')) continue;
      // What scrolls can be reached with the Tab key too.
      if (element.tagName === 'DIV' && !element.role && getComputedStyle(element).cursor !== 'pointer')
        continue;
      const { left, top, width, height } = element.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      // Outside the viewport elementFromPoint gives null, so what needs scrolling drops out, while
      // a child in front, such as an icon, still counts. A button at left 10 and 100 wide is
      // tested at x 60.
      const front = width > 0 && height > 0 ? document.elementFromPoint(x, y) : null;
      if (!front || !element.contains(front)) continue;
      const text = element.ariaLabel ?? element.textContent ?? '';
      found.push({
        name: `${element.dataset.testid ?? element.role ?? element.tagName} "${text.slice(0, 40)}"`,
        x,
        y,
        isField: element.matches('input, textarea'),
      });
    }
    return found;
  });
