import type { MovingSheet, wheelOpensSheet as onPhones } from './wheel-opens-sheet';

/** Longer than a sheet moves, and than the wheel runs on after a push. */
const REST_MS = 500;
const movedAt = new WeakMap<MovingSheet, number>();

/**
 * The sheet's kit only knows drags, and holds the content still until the sheet is open. So the wheel first opens the
 * sheet, then scrolls, and at the content's top closes it again.
 */
export const wheelOpensSheet: typeof onPhones = (sheet, lastIndex) => ({
  // Without it browsers show a bar beside the content.
  showsHorizontalScrollIndicator: false,
  onWheel({ deltaY, currentTarget }: WheelEvent) {
    if (!deltaY || lastIndex < 1 || Date.now() - (movedAt.get(sheet) ?? 0) < REST_MS) return;
    if (deltaY < 0 && (currentTarget as Element).scrollTop > 0) return;
    movedAt.set(sheet, Date.now());
    sheet.current?.snapToIndex(deltaY > 0 ? lastIndex : lastIndex - 1);
  },
});
