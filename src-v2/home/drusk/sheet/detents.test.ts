/*
 * Checks the arithmetic of the sheet's rests, where progress 1 is raised and the header detent is
 * lowered: where it rests, how a drag moves it, which rest it settles at and how its content
 * fades.
 */
import {
  contentOpacityAt,
  detentFor,
  detentProgress,
  draggedProgress,
  sheetRestFor,
  zoneOf,
} from './detents';

const detents = { header: 0.4 };

test('the lowered sheet keeps its block in view, and leaves the map two fifths of the screen', () => {
  const tall = sheetRestFor(1000, 150, 30);
  expect(tall).toMatchObject({ translateY: 668, clipHeight: 804 });
  // This is 1 - 668 / 1000, the share of the height that the sheet isn't pushed down.
  expect(tall.progress).toBeCloseTo(0.332);
  expect(sheetRestFor(500, 300, 0).clipHeight).toBe(200);
});

test.each([
  ['up from the raised sheet', 1, -200, 1],
  ['down', 1, 300, 0.7],
  ['100 points below the lower rest, at a fifth of the way', 0.4, 100, 0.38],
])('a drag %s', (_, start, translationY, progress) => {
  // Within the rests 300 of 1000 points take off 0.3. Below the lower one only a fifth counts: 0.4
  // - 0.1 × 0.2 = 0.38.
  expect(draggedProgress(start, translationY, 1000, detents)).toBeCloseTo(progress);
});

test.each([
  [0.7, 0, 'card'],
  [0.699, 0, 'header'],
  [1, -1, 'card'],
  [1, -2.1, 'header'],
  [0.4, 2.1, 'card'],
] as const)('let go at %d with the velocity %d, the sheet settles as %s', (progress, velocity, mode) => {
  // At no speed the midpoint of 0.4 and 1 decides, and 0.7 itself still goes up. A speed of 2.1
  // overrules the position, one of 1 doesn't.
  expect(detentFor(progress, velocity, detents)).toBe(mode);
});

test('zones and rests', () => {
  expect([zoneOf(0.4, detents), zoneOf(0.39, detents)]).toEqual([1, 0]);
  expect([detentProgress('card', detents), detentProgress('header', detents)]).toEqual([1, 0.4]);
});

test('what lies under the search fades out over the last quarter of the way down', () => {
  // The way down is 0.6 long, so its last quarter runs from 0.55 to 0.4, with 0.475 halfway.
  const shown = [1, 0.55, 0.475, 0.4, 0.3].map(progress => contentOpacityAt(progress, detents));
  expect(shown.map(opacity => Number(opacity.toFixed(2)))).toEqual([1, 1, 0.5, 0, 0]);
});
