import { expect, type Page } from '@playwright/test';

/** More presses of the Tab key than this between two buttons, and a rider gives up. */
const MOST_PRESSES = 15;

/** The element with the keyboard's focus, and what keeps the rider from seeing it, if anything. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const element = document.activeElement;
    if (!(element instanceof HTMLElement) || element === document.body)
      return { name: '', testId: '', problem: 'lost' };
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    const isOnScreen = x >= 0 && y >= 0 && x <= innerWidth && y <= innerHeight;
    const front = document.elementFromPoint(x, y);
    // A field may lie under the boxes that show what is typed into it.
    const isInFront =
      !!front && (element.contains(front) || front.contains(element) || element.matches('input'));
    // A title takes the focus for screen readers only. It may be out of sight, as on the home screen.
    const isTitle = /^H\d$/.test(element.tagName);
    const problem = isOnScreen ? (isInFront ? '' : 'hidden') : 'off the screen';
    return {
      name: element.ariaLabel ?? element.textContent ?? '',
      testId: element.dataset.testid ?? '',
      problem: isTitle ? '' : problem,
    };
  });

/** A button's test id, or its name. */
type Target = string | RegExp;

/** A rider who has a keyboard and nothing else. */
export function keyboardOf(page: Page) {
  const isAt = async (target: Target) => {
    const { testId, name } = await focused(page);
    return typeof target === 'string' ? testId === target : target.test(name);
  };

  /** A sheet that opens for the focus takes a moment. */
  const expectSeen = () =>
    expect
      .poll(async () => {
        const { problem, name, testId } = await focused(page);
        return problem && `${problem}: ${testId || name}`;
      })
      .toBe('');

  /** Goes to a button with the Tab key, and can see on the way where they are. */
  async function goTo(target: Target) {
    const button = typeof target === 'string' ? page.getByTestId(target) : page.getByText(target);
    await expect(button.last()).toBeEnabled();
    const way: string[] = [];
    while (!(await isAt(target))) {
      expect(way.length, `presses to ${target}: ${way.join(' > ')}`).toBeLessThan(MOST_PRESSES);
      await page.keyboard.press('Tab');
      await expectSeen();
      const { testId, name } = await focused(page);
      way.push(testId || name.slice(0, 20));
    }
  }

  return {
    goTo,
    async press(target: Target) {
      await goTo(target);
      await page.keyboard.press('Enter');
    },
    /** Something has opened: its title has the focus, so that a screen reader says it, and names the page. */
    async hears(title: RegExp) {
      await expect.poll(async () => (await focused(page)).name).toMatch(title);
      await expect(page).toHaveTitle(title);
    },
    /** The focus is there without a press of the Tab key. */
    async standsAt(target: Target) {
      await expect.poll(() => isAt(target)).toBe(true);
      await expectSeen();
    },
  };
}
