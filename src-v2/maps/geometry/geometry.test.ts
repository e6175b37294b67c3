/*
 * Checks the geometry helpers and the route matcher on small shapes whose answers can be worked
 * out by hand. Most lie on or near the equator, where a hundredth of a degree is about 1112 metres
 * both ways. The sphere and route functions take points as lat and lon, the path, matching and
 * simplifying ones as latitude and longitude, hence the two point makers. Where a case compares
 * with toBe, it expects the very same object back, so a remembered result and not just an equal
 * one.
 */
import {
  calculateVehicleRotation,
  findNearestPointOnRoute,
  findNearestWaypoint,
} from '../spare/route-matcher';
import { adjacentGeohash, type Direction, decodeGeoHash, encodeGeoHash, geohashNeighbours } from './geohash';
import { getClosestPointOnPath, isCoordinateOnPath, mergeCoordinates } from './path-proximity';
import {
  advanceAlongRoute,
  cutRoute,
  nearestPositionOnRoute,
  remainingRouteDistance,
} from './route-position';
import { simplifyPath, sliceRenderIndices } from './simplify-path';
import { bearingDegrees, destinationPoint, distanceMetres } from './spherical-geometry';

const at = (lat: number, lon: number) => ({ lat, lon });
const onMap = (latitude: number, longitude: number) => ({ latitude, longitude });
/** Points on the equator, `step` degrees apart. */
const eastward = (count: number, step: number) => Array.from({ length: count }, (_, i) => onMap(0, i * step));

describe('spheres', () => {
  it('measures distances and bearings, also across the antimeridian', () => {
    // One degree of a great circle on a sphere with a radius of 6371 kilometres.
    expect(distanceMetres(at(0, 0), at(0, 1))).toBeCloseTo(111194.9, 0);
    // North, east, south, west: bearings run clockwise from 0, so west is 270 and not -90.
    expect([at(1, 0), at(0, 1), at(-1, 0), at(0, -1)].map(to => bearingDegrees(at(0, 0), to))).toEqual([
      0, 90, 180, 270,
    ]);
    const start = at(12.97, 77.59);
    const end = destinationPoint(start, 37, 2500);
    expect(distanceMetres(start, end)).toBeCloseTo(2500, 3);
    expect(bearingDegrees(start, end)).toBeCloseTo(37, 3);
    // 22239 metres are 0.2 degrees here, and 179.9 plus 0.2 has to come out as -179.9 instead of
    // 180.1.
    expect(destinationPoint(at(0, 179.9), 90, 22239).lon).toBeCloseTo(-179.9, 3);
  });
});

describe('routes', () => {
  // One leg east and one leg north, equally long, with the corner at index 1.
  const route = [at(0, 0), at(0, 0.01), at(0.01, 0.01)];
  const side = distanceMetres(at(0, 0), at(0, 0.01));

  it('finds the earliest nearest position', () => {
    expect(nearestPositionOnRoute(route, at(0.001, 0.005))).toMatchObject({ index: 0, fraction: 0.5 });
    // Out and back over the same line, both legs are equally near, and the first must win.
    expect(nearestPositionOnRoute([at(0, 0), at(0, 1), at(0, 0)], at(0.1, 0.5))?.index).toBe(0);
    // A single point has no segment to lie on.
    expect(nearestPositionOnRoute([at(0, 0)], at(0, 0))).toBeUndefined();
  });

  // After the name come the starting index and the metres to go, then the expected index,
  // latitude, longitude and whether the end is reached. One and a half sides use up the first leg
  // and half of the second, which gives 0.005, 0.01. From the last index there is nothing left to
  // travel, and the point passed in comes back.
  it.each([
    ['part of a segment', 0, side / 4, 0, 0, 0.0025, false],
    ['round the corner', 0, side * 1.5, 1, 0.005, 0.01, false],
    ['past the end', 0, side * 3, 2, 0.01, 0.01, true],
    ['nowhere', 2, 0, 2, 0, 0, true],
  ])('advances %s', (_, from, distance, index, lat, lon, reachedEnd) => {
    const advance = advanceAlongRoute(route, from, at(0, 0), distance);
    expect(advance).toMatchObject({ index, reachedEnd });
    expect(advance.point.lat).toBeCloseTo(lat, 5);
    expect(advance.point.lon).toBeCloseTo(lon, 5);
  });

  it('tells how far it is to the end', () => {
    // With a point, the rest of its segment counts too: half a side plus a whole one. Without it,
    // only what follows segment 0 counts, and an index past the end leaves 0.
    expect(remainingRouteDistance(route, 0, at(0, 0.005))).toBeCloseTo(side * 1.5, 0);
    expect(remainingRouteDistance(route, 0)).toBeCloseTo(side, 0);
    expect(remainingRouteDistance(route, 9, at(0, 0))).toBe(0);
  });

  it('cuts a route where a ride joins and leaves', () => {
    // Both points lie slightly off the route and are moved onto it; the corner between them stays
    // in the ride.
    const cut = cutRoute(route, at(0.0001, 0.005), at(0.005, 0.0101));
    expect(cut?.ride).toEqual([at(0, 0.005), at(0, 0.01), at(expect.closeTo(0.005) as never, 0.01)]);
    expect(cut?.skippedStart).toEqual([at(0, 0), at(0, 0.005)]);
    expect(cut?.skippedEnd).toHaveLength(2);
    expect(cutRoute(route, undefined, at(0, 0.005))?.skippedStart).toEqual([]);
    // Leaving before joining gives no ride, and neither does a call without both points.
    expect(cutRoute(route, at(0, 0.008), at(0, 0.002))).toBeUndefined();
    expect(cutRoute(route)).toBeUndefined();
  });
});

describe('points near a path', () => {
  const path = eastward(3, 0.01);

  it('finds the closest point and the vertex that was reached', () => {
    expect(getClosestPointOnPath(onMap(0.001, 0.015), path)).toMatchObject({ segmentIndex: 1 });
    expect(getClosestPointOnPath(onMap(0, 0), [])).toEqual({ segmentIndex: -1, distance: -1 });
    // The result is the last vertex reached, so half way along the first segment it is still 0. A
    // point 0.001 degrees off is about 111 metres away, beyond the 50 allowed, and gives -1.
    const reached = [0, 0.005, 0.01, 0.02].map(lon => isCoordinateOnPath(path, onMap(0, lon), 50));
    expect(reached).toEqual([0, 0, 1, 2]);
    expect(isCoordinateOnPath(path, onMap(0.001, 0.005), 50)).toBe(-1);
  });

  it('joins drawn legs', () => {
    const [a, b, c] = path;
    if (!a || !b || !c) throw new Error('path too short');
    const first = { coordinates: [a, b], color: 'red' };
    // With true the first leg loses its first point, and its other properties, such as the colour,
    // are kept.
    expect(mergeCoordinates(first, { coordinates: [c] }, true)).toEqual({
      coordinates: [b, c],
      color: 'red',
    });
    expect(mergeCoordinates(first, { coordinates: [c] }, false)?.coordinates).toEqual([a, b, c]);
    expect(mergeCoordinates(first, null, true)).toBeUndefined();
  });

  it('matches a vehicle to short and long routes, and remembers the match', () => {
    for (const count of [20, 400]) {
      const route = eastward(count, 0.002);
      const match = findNearestPointOnRoute(onMap(0.0001, 0.0311), route);
      expect(match.distance).toBeLessThan(0.05);
      expect(match.point.longitude).toBeCloseTo(0.0311, 3);
      // The point is a new object with equal coordinates, so the match must be remembered by
      // value.
      expect(findNearestPointOnRoute(onMap(0.0001, 0.0311), route)).toBe(match);
    }
    const distant = findNearestPointOnRoute(onMap(1, 0.3), eastward(400, 0.002));
    // Longitude 0.3 is vertex 150, which is both the end of segment 149 and the start of 150; the
    // earlier one is expected.
    expect(distant).toMatchObject({ segmentIndex: 149, segmentProgress: 1 });
    expect(findNearestWaypoint(onMap(1, 0.1), eastward(150, 0.002))?.index).toBe(50);
    expect(findNearestWaypoint(onMap(1, 0.1), [])).toBeUndefined();
  });

  it('turns a vehicle into the next segment just before the corner', () => {
    // East, then north: at 0.97 of the first leg the heading is already the 0 of the second.
    const corner = [onMap(0, 0), onMap(0, 1), onMap(1, 1)];
    const heading = (segmentIndex: number, segmentProgress: number) =>
      Math.round(calculateVehicleRotation({ segmentIndex, segmentProgress }, corner));
    expect([heading(0, 0.5), heading(0, 0.97), heading(1, 0.02), heading(1, 0.97)]).toEqual([90, 0, 90, 0]);
  });
});

describe('simplified paths', () => {
  it('draws short paths whole and long ones by their shape', () => {
    expect(simplifyPath(eastward(500, 0.0001))).toHaveLength(500);
    // On a straight line only the two ends matter to the shape.
    expect(simplifyPath(eastward(1000, 0.0001))).toEqual([0, 999]);
  });

  it('keeps each change of colour', () => {
    const path = eastward(1000, 0.0001);
    const colors = path.map((_, i) => (i < 11 ? 'blue' : 'red'));
    // The colour changes at index 11. The points around the change survive although the line is
    // straight.
    expect(simplifyPath(path, colors)).toEqual([0, 10, 11, 12, 999]);
    expect(simplifyPath(path, colors)).toBe(simplifyPath(path, colors));
    // A colour list that doesn't match the path in length adds no points.
    expect(simplifyPath(path, ['blue'])).toEqual([0, 999]);
  });

  it('keeps even a wild path within the budget', () => {
    // Swings up to 22 metres to either side while moving on by about 1.1 metres a point, so there
    // is little straightness to save on.
    const wild = Array.from({ length: 5000 }, (_, i) => onMap(Math.sin(i * 2.4) * 0.0002, i * 0.00001));
    const indices = simplifyPath(wild);
    expect(indices.length).toBeLessThanOrEqual(1200);
    expect([indices[0], indices.at(-1)]).toEqual([0, 4999]);
  });

  it('shifts the drawn vertices when the head is cut off', () => {
    // Three points are cut off, so the indices drop by three: 3, 7 and 10 become 0, 4 and 7, and
    // the old 0 is gone.
    expect(sliceRenderIndices([0, 3, 7, 10], 3)).toEqual([0, 4, 7]);
    expect(sliceRenderIndices([0, 3, 7, 10], 0)).toEqual([0, 3, 7, 10]);
  });
});

describe('geohash cells', () => {
  it('names a point and finds it again', () => {
    expect(encodeGeoHash(57.64911, 10.40744, 11)).toBe('u4pruydqqvj');
    // A value right on the middle goes to the upper half. The first bits are 1 and 1, then zeros,
    // and 11000 is 24, the letter s.
    expect(encodeGeoHash(0, 0, 5)).toBe('s0000');
    expect(encodeGeoHash(1, 1, 0)).toBe('');
    // Capitals are accepted when decoding.
    const centre = decodeGeoHash('U4PRUYDQQVJ');
    expect(centre.latitude).toBeCloseTo(57.64911, 5);
    expect(centre.longitude).toBeCloseTo(10.40744, 5);
  });

  it('finds the cells around one, also over the edge of the world', () => {
    expect(geohashNeighbours('gbsuv').join()).toBe('gbsvj,gbsut,gbsuy,gbsuu,gbsvn,gbsuw,gbsus,gbsvh');
    // Both cells touch the antimeridian, in the same southern row, so each is the other's
    // neighbour across it.
    expect([adjacentGeohash('0', 'w'), adjacentGeohash('p', 'e')]).toEqual(['p', '0']);
    expect(() => adjacentGeohash('', 'n')).toThrow('Invalid geohash or direction');
    // The cast gets a direction past the type, to reach the check at run time.
    expect(() => adjacentGeohash('gbsuv', 'up' as Direction)).toThrow('Invalid geohash or direction');
  });
});
