/*
 * Checks the offsets that a row of cards scrolls to as buses are selected, pass or burst, with a
 * fake scrollTo that records the calls.
 */
import { renderHook } from '@testing-library/react-native';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { useGhostAnchoredScroll } from './use-ghost-anchored-scroll';

const look = { resetKey: '', cardWidth: 84, cardGap: 12, visibleGhosts: 1, peekOffset: 0 };
const opened = { ghostCount: 1, itemCount: 9, selectedIndex: 3 };

// A card and its gap take 96. Opening on index 3 with one ghost in view hides two cards, hence
// 192. Two passed buses hide one, hence 96.
test.each([
  ['another bus is selected', { selectedIndex: 2 }, false, [192]],
  ['more buses have passed', { ghostCount: 2 }, false, [192, 96]],
  ['cards before the selected one burst', { itemCount: 7, selectedIndex: 1 }, false, [192, 0]],
  ['they burst in a row that was dragged', { itemCount: 7, selectedIndex: 1 }, true, [192]],
])('a row opens on its selected bus, and then %s', (_, change, isDragged, offsets) => {
  const { result, rerender } = renderHook(
    (row: typeof opened) => useGhostAnchoredScroll({ ...look, ...row }),
    {
      initialProps: opened,
    },
  );
  const scrollTo = jest.fn();
  result.current.ref.current = { scrollTo } as unknown as ScrollView;
  // Nothing scrolls until both widths are known.
  result.current.onLayout({ nativeEvent: { layout: { width: 400 } } } as LayoutChangeEvent);
  result.current.onContentSizeChange(900);
  if (isDragged) result.current.onScrollBeginDrag();
  rerender({ ...opened, ...change });
  expect(scrollTo.mock.calls.map(([{ x }]) => x)).toEqual(offsets);
});
