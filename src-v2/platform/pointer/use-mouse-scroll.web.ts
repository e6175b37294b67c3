/*
 * Pressing the main mouse button on the row notes where pointer and row stand, moves anywhere in
 * the window scroll from there, and a release or cancel ends it.
 */
import { type RefObject, useEffect } from 'react';
import type { ScrollView } from 'react-native';

/**
 * A mouse can't swipe: it pulls a row of cards along instead. `keepDragsFromPressing`
 * sees to it that nothing opens.
 */
export function useMouseScroll(row: RefObject<ScrollView | null>) {
  useEffect(() => {
    const element = row.current?.getScrollableNode() as HTMLElement | undefined;
    if (!element) return undefined;
    let pull: { fromX: number; fromLeft: number } | undefined;
    const begin = ({ pointerType, button, clientX }: PointerEvent) => {
      if (pointerType === 'mouse' && button === 0) pull = { fromX: clientX, fromLeft: element.scrollLeft };
    };
    const move = ({ clientX }: PointerEvent) => {
      // Pressed at x 300 with the row at 100, a mouse now at 250 gives 100 + 300 - 250 = 150.
      if (pull) element.scrollLeft = pull.fromLeft + pull.fromX - clientX;
    };
    const end = () => {
      pull = undefined;
    };
    const listening = new AbortController();
    const { signal } = listening;
    element.addEventListener('pointerdown', begin, { signal });
    // On the window, so that a pull goes on and ends outside the row too.
    window.addEventListener('pointermove', move, { signal });
    window.addEventListener('pointerup', end, { signal });
    window.addEventListener('pointercancel', end, { signal });
    return () => listening.abort();
  }, [row]);
}
