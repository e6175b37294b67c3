/*
 * Checks the camera sums with worked places near 13° north: the frame around a few points, the
 * choice of whether a bus belongs in it, and the blend between two cameras during a drag.
 */
import { cardCameraFor, cardSceneCamera, dragCameraAt, pointBelowTarget } from './scene-camera';

const rider = { lat: 13, lon: 80 };

// The top inset is 32 points larger than the bottom one, so the camera sits 16 points north of a
// lone point. Of 360 points in width 288 are free: 0.004° fills them at zoom 16.63, but 0.01°
// would need about 15.31, below the least zoom of 15.5.
test.each([
  ['one point', [], { lat: 13.000146, lon: 80, zoom: 17.2, fits: true }],
  ['two that fit', [{ lat: 13, lon: 80.004 }], { lon: 80.002, zoom: 16.63, fits: true }],
  ['two too far apart', [{ lat: 13, lon: 80.01 }], { lat: 13.000473, lon: 80.005, zoom: 15.5, fits: false }],
])('a frame around %s', (_, others, expected) => {
  const camera = cardCameraFor([rider, ...others], 360, 300);
  for (const [name, value] of Object.entries(expected)) {
    if (typeof value === 'boolean') expect(camera).toHaveProperty(name, value);
    else expect(camera?.[name as 'lat']).toBeCloseTo(value, name === 'zoom' ? 1 : 5);
  }
});

test('without points there is no camera', () => expect(cardCameraFor([], 360, 300)).toBeUndefined());

test('a bus is in the frame when it is near and fits', () => {
  const stop = { lat: 13.0005, lon: 80 };
  const framesBus = (bus?: typeof rider, width = 1200) =>
    cardSceneCamera(rider, stop, bus, width, 600).framesBus;
  // At this latitude 0.006° of longitude is about 650 metres and 0.0066° about 715, on either side
  // of the limit of 700.
  expect([framesBus(), framesBus({ lat: 13, lon: 80.006 }), framesBus({ lat: 13, lon: 80.0066 })]).toEqual([
    ...[false, true, false],
  ]);
  // A width of 200 leaves 128 points, and 650 metres would then need a zoom of about 14.9, so the
  // bus is dropped although it is near.
  expect(framesBus({ lat: 13, lon: 80.006 }, 200)).toBe(false);
  expect(cardSceneCamera(rider, undefined, stop, 360, 300)).toMatchObject({ ...rider, zoom: 17.2 });
});

test('a dragged camera leads from one place to the other, each at its height on the screen', () => {
  const [card, open] = [
    { ...rider, zoom: 17.2 },
    { lat: 13.002, lon: 80.003, zoom: 16.2 },
  ];
  const at = (t: number, viewOffset = 300) => dragCameraAt(card, 300, open, 100, viewOffset, t);
  // At the end the place should stand 100 points above the middle. A map that still shows it at
  // 300 needs a centre 200 points farther north, hence -200; once the map shows it at 100, the
  // camera is `open` itself.
  const expected = [card, { ...pointBelowTarget(open, -200), zoom: 16.2 }, open];
  [at(0), at(1), at(1, 100)].forEach((camera, i) => {
    expect(camera.lat).toBeCloseTo(expected[i]?.lat ?? 0, 6);
    expect(camera.lon).toBeCloseTo(expected[i]?.lon ?? 0, 6);
    expect(camera.zoom).toBeCloseTo(expected[i]?.zoom ?? 0, 6);
  });
});
