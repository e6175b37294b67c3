import type { MovingSheet, openWithoutFinger as onPhones } from './open-without-finger';

/** Longer than a sheet moves, and than the wheel runs on after a push. */
const REST_MS = 500;
/** A sheet that is still arriving, or whose contents grow, ignores the first calls or covers again what it has shown. */
const LOOKS = 10;
const movedAt = new WeakMap<MovingSheet, number>();

function isInSight(element: Element) {
  const { left, top, width, height } = element.getBoundingClientRect();
  const front = document.elementFromPoint(left + width / 2, top + height / 2);
  return front !== null && element.contains(front);
}

/**
 * The sheet's kit only knows drags, and holds the content still until the sheet is open. So the wheel first opens the
 * sheet, then scrolls, and at the content's top closes it again. The sheet also opens for what the Tab key has reached
 * below the screen's edge.
 */
export const openWithoutFinger: typeof onPhones = (sheet, lastIndex) => ({
  // Without it browsers show a bar beside the content.
  showsHorizontalScrollIndicator: false,
  onWheel({ deltaY, currentTarget }: WheelEvent) {
    if (!deltaY || lastIndex < 1 || Date.now() - (movedAt.get(sheet) ?? 0) < REST_MS) return;
    if (deltaY < 0 && (currentTarget as Element).scrollTop > 0) return;
    movedAt.set(sheet, Date.now());
    sheet.current?.snapToIndex(deltaY > 0 ? lastIndex : lastIndex - 1);
  },
  onFocus({ target }: FocusEvent) {
    const element = target as Element;
    // For a tap the sheet stays where it is.
    const show = (looksLeft: number) => {
      if (looksLeft === 0 || !element.matches(':focus-visible')) return;
      const isHidden = !isInSight(element);
      if (isHidden && lastIndex > 0) sheet.current?.snapToIndex(lastIndex);
      setTimeout(() => {
        // At the edge it could lie under what stands over the sheet.
        if (isHidden && element.matches(':focus-visible') && !isInSight(element))
          element.scrollIntoView({ block: 'center' });
        show(looksLeft - 1);
      }, REST_MS);
    };
    show(LOOKS);
  },
});
