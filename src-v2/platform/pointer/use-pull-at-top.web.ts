import { type RefObject, useEffect } from 'react';
import type { ScrollView } from 'react-native';

/**
 * A browser that scrolls keeps the touch to itself. At the top of the list, a finger that moves down has
 * nothing to scroll: it is left to the gestures around the list.
 */
export function usePullAtTop(list: RefObject<ScrollView | null>, isScrollable: boolean) {
  useEffect(() => {
    const element = list.current?.getScrollableNode() as HTMLElement | undefined;
    if (!element) return undefined;
    const follow = () => {
      const scrolls = element.scrollTop <= 0 ? 'pan-x pan-down' : 'pan-x pan-y';
      element.style.touchAction = isScrollable ? scrolls : 'pan-x';
    };
    follow();
    element.addEventListener('scroll', follow, { passive: true });
    return () => element.removeEventListener('scroll', follow);
  }, [list, isScrollable]);
}
