import type { Page } from '@playwright/test';

/**
 * Notes each spot on which a button could be pressed, and tells when another one takes its place there or the
 * button goes away. To be called before the page opens. The watch begins when a home shows its search.
 */
export async function watchButtons(page: Page) {
  await page.addInitScript(() => {
    /** No finger is faster. */
    const FINGER_MS = 250;
    const BUTTONS = '[role=button], [role=tab], [role=link], button, a, input';
    const spots = new Map<string, { x: number; y: number; name: string; since: number }>();
    const moves = new Set<string>();
    const buttonAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest<HTMLElement>(BUTTONS);
    const nameOf = ({ dataset, ariaLabel, textContent }: HTMLElement) =>
      // The search bar of the very first frame gives way to the one that stays, which does the same.
      `${dataset.testid?.replace(/_first$/, '')} ${ariaLabel ?? textContent}`.replace(/\s+/g, ' ').trim();
    const look = () => {
      if (!document.querySelector('[data-testid*=where_are_you_going]')) return;
      const now = performance.now();
      for (const [key, { x, y, name, since }] of spots) {
        const there = buttonAt(x, y);
        const found = there ? nameOf(there) : 'nothing';
        if (found === name) continue;
        if (now - since > FINGER_MS) moves.add(`${name} -> ${found}`);
        spots.delete(key);
      }
      for (const button of document.querySelectorAll<HTMLElement>(BUTTONS)) {
        const { left, top, width, height } = button.getBoundingClientRect();
        const [x, y] = [Math.round(left + width / 2), Math.round(top + height / 2)];
        const key = `${x},${y}`;
        if (buttonAt(x, y) === button && !spots.has(key))
          spots.set(key, { x, y, name: nameOf(button), since: now });
      }
    };
    setInterval(look, 50);
    Object.assign(globalThis, { buttonsMoved: () => [...moves], buttonsSeen: () => spots.size });
  });
  return {
    moved: (): Promise<string[]> => page.evaluate('buttonsMoved()'),
    seen: (): Promise<number> => page.evaluate('buttonsSeen()'),
  };
}
