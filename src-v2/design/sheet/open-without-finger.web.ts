import type { MovingSheet, openWithoutFinger as onPhones } from './open-without-finger';

/** Longer than a sheet takes to move, and than wheel events go on after one push. */
const REST_MS = 500;
/**
 * How often to try to bring the focused element into sight. A sheet that is still
 * arriving ignores the first calls.
 */
const TRIES = 10;
const SCROLL_KEYS = /^(Arrow|Page|Home$|End$)/;
const movedAt = new WeakMap<MovingSheet, number>();

function isInSight(element: Element) {
  const { left, top, width, height } = element.getBoundingClientRect();
  const front = document.elementFromPoint(left + width / 2, top + height / 2);
  return front !== null && element.contains(front);
}

let nextLook: ReturnType<typeof setTimeout> | undefined;

/** The rider scrolls by themselves, so what has the focus may go out of sight. */
const letGo = () => clearTimeout(nextLook);

/**
 * An answer that comes late can push the focused element out of sight again, so the
 * looks go on while it has the focus.
 */
function keepInSight(element: Element, openSheet: () => void, triesLeft = TRIES) {
  clearTimeout(nextLook);
  // Only for the keyboard: when an element gets the focus by a tap, the sheet stays where it is.
  if (triesLeft === 0 || !element.matches(':focus-visible')) return;
  const isHidden = !isInSight(element);
  if (isHidden) openSheet();
  nextLook = setTimeout(() => {
    // In the middle, since at the edge something that floats over the sheet could cover the element.
    if (isHidden && element.matches(':focus-visible') && !isInSight(element))
      element.scrollIntoView({ block: 'center' });
    keepInSight(element, openSheet, isHidden ? triesLeft - 1 : TRIES);
  }, REST_MS);
}

/**
 * Lets the mouse wheel and the Tab key open a sheet: its kit only knows drags, and holds the content still
 * until the sheet is open. So the wheel first opens the sheet, then scrolls, and at the content's top closes
 * the sheet again. The Tab key opens the sheet when it reaches something below the screen's edge.
 */
export const openWithoutFinger: typeof onPhones = (sheet, lastIndex) => ({
  // Otherwise browsers show a scroll bar beside the content.
  showsHorizontalScrollIndicator: false,
  onPointerDown: letGo,
  onKeyDown({ key, defaultPrevented }: KeyboardEvent) {
    // The arrows that lead through a group of choices scroll nothing.
    if (SCROLL_KEYS.test(key) && !defaultPrevented) letGo();
  },
  onWheel({ deltaY, currentTarget }: WheelEvent) {
    letGo();
    if (!deltaY || lastIndex < 1 || Date.now() - (movedAt.get(sheet) ?? 0) < REST_MS) return;
    if (deltaY < 0 && (currentTarget as Element).scrollTop > 0) return;
    movedAt.set(sheet, Date.now());
    sheet.current?.snapToIndex(deltaY > 0 ? lastIndex : lastIndex - 1);
  },
  onFocus({ target }: FocusEvent) {
    // A title gets the focus by itself, to be read, while the sheet may still be arriving.
    if ((target as HTMLElement).tabIndex < 0) return;
    keepInSight(target as Element, () => {
      if (lastIndex > 0) sheet.current?.snapToIndex(lastIndex);
    });
  },
});
