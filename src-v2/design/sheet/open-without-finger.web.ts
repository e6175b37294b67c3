import type { MovingSheet, openWithoutFinger as onPhones } from './open-without-finger';

/** Longer than a sheet takes to move, and than wheel events go on after one push. */
const REST_MS = 500;
/**
 * How often to check that the focused element can be seen. A sheet that is still arriving ignores the first
 * calls, and contents that still grow may cover the element again.
 */
const LOOKS = 10;
const movedAt = new WeakMap<MovingSheet, number>();

function isInSight(element: Element) {
  const { left, top, width, height } = element.getBoundingClientRect();
  const front = document.elementFromPoint(left + width / 2, top + height / 2);
  return front !== null && element.contains(front);
}

/**
 * Lets the mouse wheel and the Tab key open a sheet: its kit only knows drags, and holds the content still
 * until the sheet is open. So the wheel first opens the sheet, then scrolls, and at the content's top closes
 * the sheet again. The Tab key opens the sheet when it reaches something below the screen's edge.
 */
export const openWithoutFinger: typeof onPhones = (sheet, lastIndex) => ({
  // Otherwise browsers show a scroll bar beside the content.
  showsHorizontalScrollIndicator: false,
  onWheel({ deltaY, currentTarget }: WheelEvent) {
    if (!deltaY || lastIndex < 1 || Date.now() - (movedAt.get(sheet) ?? 0) < REST_MS) return;
    if (deltaY < 0 && (currentTarget as Element).scrollTop > 0) return;
    movedAt.set(sheet, Date.now());
    sheet.current?.snapToIndex(deltaY > 0 ? lastIndex : lastIndex - 1);
  },
  onFocus({ target }: FocusEvent) {
    const element = target as Element;
    // Only for the keyboard: when an element gets the focus by a tap, the sheet stays where it is.
    const show = (looksLeft: number) => {
      if (looksLeft === 0 || !element.matches(':focus-visible')) return;
      const isHidden = !isInSight(element);
      if (isHidden && lastIndex > 0) sheet.current?.snapToIndex(lastIndex);
      setTimeout(() => {
        // In the middle, since at the edge something that floats over the sheet could cover the element.
        if (isHidden && element.matches(':focus-visible') && !isInSight(element))
          element.scrollIntoView({ block: 'center' });
        show(looksLeft - 1);
      }, REST_MS);
    };
    show(LOOKS);
  },
});
