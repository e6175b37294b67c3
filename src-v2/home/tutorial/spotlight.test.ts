/*
 * Checks the tutorial's geometry with plain numbers, without rendering: first the hole, its path,
 * the tooltip's place and the scroll sums one by one, then the whole layout that `tutorialLayout`
 * builds from them.
 */
import {
  focusTopFor,
  scrollOffsetToFocus,
  spotlightHoleFor,
  spotlightPath,
  tooltipPlacementFor,
} from './spotlight';
import { tutorialLayout } from './use-nearby-buses-tutorial';

const edges = { sideInset: 10, topPadding: 4, bottomPadding: 6 };

// The target over both sides ends at 495, which is cut to 390, so 380 remain from 10 on. The last
// one ends at 8, left of the inset, and its width stops at 0 instead of -2.
test.each([
  ['in the middle', { x: 20, width: 100 }, { x: 20, width: 100 }],
  ['near the left side', { x: 0, width: 100 }, { x: 10, width: 90 }],
  ['over both sides', { x: -5, width: 500 }, { x: 10, width: 380 }],
  ['within the inset', { x: 0, width: 8 }, { x: 10, width: 0 }],
])('the hole of a target %s keeps its distance from the sides', (_, target, hole) => {
  expect(spotlightHoleFor({ ...target, y: 50, height: 30 }, { width: 400 }, edges)).toEqual({
    ...hole,
    y: 46,
    height: 40,
  });
});

test('the corners of a low hole are half as high as the hole', () => {
  expect(spotlightPath({ width: 100, height: 200 }, { x: 10, y: 20, width: 60, height: 30 }, 20)).toBe(
    'M0 0H100V200H0ZM25 20H55A15 15 0 0 1 70 35V35A15 15 0 0 1 55 50H25A15 15 0 0 1 10 35V35A15 15 0 0 1 25 20Z',
  );
});

// At 300 the tooltip would start at 300 - 12 - 120 = 168, below the top edge of 40. At 60 there is
// no such room, so it starts under the hole at 60 + 100 + 12 = 172.
test.each([
  [300, { kind: 'above', bottom: 512 }],
  [60, { kind: 'below', top: 172 }],
])('the tooltip of a hole at %d finds room', (y, placement) => {
  const room = { screenHeight: 800, tooltipHeight: 120, gap: 12, topEdge: 40, bottomEdge: 80 };
  expect(tooltipPlacementFor({ hole: { x: 0, y, width: 9, height: 100 }, ...room })).toEqual(placement);
  // A hole this tall leaves no room on either side, so the tooltip falls back to the bottom edge.
  const tall = { x: 0, y, width: 9, height: 700 };
  expect(tooltipPlacementFor({ hole: { ...tall, y: 60 }, ...room })).toEqual({ kind: 'pinned', bottom: 80 });
});

test('a block rests on the bottom edge, unless the tooltip needs the room', () => {
  const room = { screenHeight: 800, topEdge: 40, bottomEdge: 100, tooltipSpace: 150 };
  // The taller block would start at 100, but the tooltip needs everything down to 40 + 150 = 190.
  expect([200, 600].map(blockHeight => focusTopFor({ blockHeight, ...room }))).toEqual([500, 190]);
  expect([scrollOffsetToFocus(10, 20.5, 20), scrollOffsetToFocus(10, 0, 20)]).toEqual([11, 0]);
});

test('the hole ends above the tab bar, and the arrow stays on the tooltip', () => {
  const layoutAt = (x: number, y: number) =>
    tutorialLayout(
      { target: { x, y, width: 400, height: 300 }, bounds: { width: 400, height: 800 } },
      { top: 0, bottom: 80 },
    );
  const low = layoutAt(0, 500);
  expect(low).toMatchObject({ hole: { x: 12, y: 512, width: 376, height: 196 }, arrowLeft: 173 });
  expect(low.placement).toEqual({ kind: 'above', bottom: 302 });
  // Targets mostly off the screen would put the arrow at -11 and 357, so it stops 24 from the
  // tooltip's ends.
  expect([layoutAt(-380, 0).arrowLeft, layoutAt(380, 0).arrowLeft]).toEqual([24, 322]);
  expect(layoutAt(0, 790).hole.height).toBe(0);
});
