/*
 * Invents house outlines along the roads of a `City` for the area between two corners.
 * `createBuildings` first lays roads and grounds on a flat plane in metres and files the road
 * pieces by block. The function it returns walks the blocks that the area touches, makes each on
 * first demand and keeps it in `made`. Chance is seeded by a block's row and column and houses
 * stay inside their block, so the order in which blocks are made changes nothing.
 */
import type { LatLong } from '@/app/session/places';
import { METRES_PER_DEGREE, toRadians } from '../geometry/spherical-geometry';
import type { City, RoadKind } from './city-data';

/** Buildings are made block by block, when the map comes near enough to show them. */
const BLOCK_DEGREES = 0.004;
/** Metres from the middle of a road to the houses along it. */
const SETBACKS: Record<RoadKind, number> = { motorway: 26, trunk: 20, primary: 17, secondary: 13, street: 9 };
/**
 * Metres between neighbours in a row.
 */
const GAP = 3;
/**
 * Metres added when searching for roads nearby. Houses are under 28 by 24 metres, so beside a
 * motorway a far corner stays within 26 + 24 + 3 = 53 metres of the road's middle.
 */
const WIDEST_PLOT = 70;

/**
 * Metres east and north.
 */
type Point = readonly [x: number, y: number];

/**
 * A straight stretch of road between two vertices.
 */
interface Piece {
  a: Point;
  b: Point;
  setback: number;
}

interface House {
  middle: Point;
  /** From the middle to a corner. */
  reach: number;
  /**
   * They run counterclockwise, which `overlaps` relies on to tell the outside of a side.
   */
  corners: Point[];
}

/** Evenly spread numbers between 0 and 1, the same each time for the same seed. */
function randomFrom(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) | 0;
    // Drops the eight lowest bits, which repeat soonest in such a generator, and divides the other
    // 24 by 2 to the power of 24, so 1 is never reached.
    return (state >>> 8) / 16777216;
  };
}

function distanceToPiece([x, y]: Point, { a, b }: Piece): number {
  const [ux, uy] = [b[0] - a[0], b[1] - a[1]];
  // The share of the piece at which the point lies, held between 0 and 1 so that beyond an end the
  // distance is to that end. From (0, 0) to (10, 0) the point (13, 4) gives 1.3, held to 1, and a
  // distance of 5. For a piece without length, `|| 1` avoids dividing by zero.
  const along = ((x - a[0]) * ux + (y - a[1]) * uy) / (ux * ux + uy * uy || 1);
  const share = Math.min(1, Math.max(0, along));
  return Math.hypot(x - a[0] - ux * share, y - a[1] - uy * share);
}

/** Puts houses along the city's roads. The drawing knows where roads run, not what stands beside them. */
export function createBuildings({ roads, lakes, parks, airfields }: City) {
  // One scale serves the whole city, so that `toPoint` exactly reverses `toPlane`.
  const perLon = METRES_PER_DEGREE * Math.cos(toRadians(roads[0]?.path[0]?.lat ?? 0));
  const toPlane = ({ lat, lon }: LatLong): Point => [lon * perLon, lat * METRES_PER_DEGREE];
  const toPoint = ([x, y]: Point): LatLong => ({ lat: y / METRES_PER_DEGREE, lon: x / perLon });
  const blockOf = ({ lat, lon }: LatLong) =>
    `${Math.floor(lat / BLOCK_DEGREES)},${Math.floor(lon / BLOCK_DEGREES)}`;
  const pieces = new Map<string, Piece[]>();
  for (const { kind, path } of roads) {
    path.forEach((to, i) => {
      const from = path[i - 1];
      if (!from) return;
      const piece = { a: toPlane(from), b: toPlane(to), setback: SETBACKS[kind] };
      // A piece is filed only where it starts, which is why `make` also looks in the eight blocks
      // around its own.
      const there = pieces.get(blockOf(from));
      if (there) there.push(piece);
      else pieces.set(blockOf(from), [piece]);
    });
  }
  const grounds = [...lakes, ...parks, ...airfields].map(({ outline }) => outline.map(toPlane));
  const made = new Map<string, LatLong[][]>();

  const make = (row: number, column: number): LatLong[][] => {
    const around = [-1, 0, 1].flatMap(i =>
      [-1, 0, 1].flatMap(j => pieces.get(`${row + i},${column + j}`) ?? []),
    );
    const [left, bottom] = toPlane({ lat: row * BLOCK_DEGREES, lon: column * BLOCK_DEGREES });
    const [right, top] = toPlane({ lat: (row + 1) * BLOCK_DEGREES, lon: (column + 1) * BLOCK_DEGREES });
    const centre: Point = [(left + right) / 2, (bottom + top) / 2];
    // The centre is tested too, because a ground that swallows the block may have all its vertices
    // far away.
    const groundsNear = grounds.filter(
      outline =>
        contains(outline, centre) || outline.some(([x, y]) => Math.hypot(x - centre[0], y - centre[1]) < 700),
    );
    const random = randomFrom(row * 7919 + column);
    const houses: House[] = [];
    // A house's front stands at least `setback` from its own road, and the metre less keeps
    // rounding from ruling it out. Grounds are tested with the middle only, so a corner may reach
    // over a shore.
    const isFree = (house: House, roadsNear: Piece[]) =>
      roadsNear.every(piece =>
        [house.middle, ...house.corners].every(point => distanceToPiece(point, piece) > piece.setback - 1),
      ) &&
      !houses.some(other => overlaps(house, other)) &&
      !groundsNear.some(outline => contains(outline, house.middle));

    /** Houses across the edge would stand in those of the next block. */
    const isWithin = ({ corners }: House) =>
      corners.every(([x, y]) => x > left && x < right && y > bottom && y < top);
    // Half the diagonal covers the block from its centre.
    const reach = Math.hypot(right - left, top - bottom) / 2 + WIDEST_PLOT;
    const close = around.filter(piece => distanceToPiece(centre, piece) < reach);

    for (const { a, b, setback } of close) {
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
      // A piece without length gives NaN here, but then the loop over plots never starts.
      const [ux, uy] = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
      const half: Point = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
      const roadsNear = close.filter(piece => distanceToPiece(half, piece) < length / 2 + WIDEST_PLOT);
      for (const side of [-1, 1]) {
        // Leaves both ends free for the crossing roads: on a street 100 metres long, plots begin
        // from 9 up to 91 metres.
        for (let at = setback; at < length - setback; ) {
          const [width, depth] = [11 + random() * 17, 10 + random() * 14];
          // With a setback of 9, a depth of 12 and a draw of 0.5 the middle lies 9 + 6 + 1.5 =
          // 16.5 metres from the road's middle.
          const away = side * (setback + depth / 2 + random() * 3);
          const along = at + width / 2;
          // Moves on before the plot can be skipped, so that a skipped one leaves a hole in the
          // row.
          at += width + GAP;
          if (random() < 0.12) continue;
          const middle: Point = [a[0] + ux * along - uy * away, a[1] + uy * along + ux * away];
          const corner = (w: number, d: number): Point => [
            middle[0] + (ux * w * width - uy * d * depth) / 2,
            middle[1] + (uy * w * width + ux * d * depth) / 2,
          ];
          const house = {
            middle,
            reach: Math.hypot(width, depth) / 2,
            corners: [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)],
          };
          // Earlier houses keep their place, and a later one that clashes is dropped.
          if (isWithin(house) && isFree(house, roadsNear)) houses.push(house);
        }
      }
    }
    return houses.map(({ corners }) => corners.map(toPoint));
  };

  /** The outlines of all buildings between two corners of the map. */
  return (southWest: LatLong, northEast: LatLong): LatLong[][] => {
    const outlines: LatLong[][] = [];
    // Blocks come whole, so houses may lie outside the area: latitude 12.97 falls in row 3242,
    // which starts at 12.968.
    for (let row = Math.floor(southWest.lat / BLOCK_DEGREES); row * BLOCK_DEGREES < northEast.lat; row++) {
      for (
        let column = Math.floor(southWest.lon / BLOCK_DEGREES);
        column * BLOCK_DEGREES < northEast.lon;
        column++
      ) {
        const key = `${row},${column}`;
        const block = made.get(key) ?? make(row, column);
        made.set(key, block);
        outlines.push(...block);
      }
    }
    return outlines;
  };
}

/** Whether two houses stand in one another: no side of either has the other wholly beyond it. */
function overlaps(one: House, other: House): boolean {
  const apart = Math.hypot(one.middle[0] - other.middle[0], one.middle[1] - other.middle[1]);
  // Circles round the houses that do not meet settle most pairs cheaply.
  if (apart > one.reach + other.reach) return false;
  const isBeyondSide = (house: House, neighbour: House) =>
    house.corners.some(([ax, ay], i) => {
      const [bx, by] = house.corners.at(i - 1) ?? [ax, ay];
      // Positive means outside the side that runs from the previous corner to this one. Merely
      // touching does not count as beyond.
      return neighbour.corners.every(([x, y]) => (bx - ax) * (y - ay) - (by - ay) * (x - ax) > 0);
    });
  return !isBeyondSide(one, other) && !isBeyondSide(other, one);
}

/**
 * Counts the sides that a line from the point towards greater x crosses; an odd number means
 * inside.
 */
function contains(outline: Point[], [x, y]: Point): boolean {
  let isInside = false;
  outline.forEach(([ax, ay], i) => {
    const [bx, by] = outline.at(i - 1) ?? [ax, ay];
    // The first condition skips level sides, for which the division would be by zero.
    if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) isInside = !isInside;
  });
  return isInside;
}
