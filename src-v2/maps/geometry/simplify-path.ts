/*
 * Picks the vertices of a path to draw, as ascending indices, and leaves the path itself
 * untouched. Long paths are projected to flat metres, stripped of near duplicates and thinned by
 * Douglas-Peucker, with a tolerance that grows while too many vertices remain. The path's ends and
 * the vertices around colour changes survive each of these steps. Results are cached per path
 * array, and the indices can be shifted when points are cut from the front.
 */
import type { LatLngV2 } from '@/app/session/places';
import { DUPLICATE_POINT_METRES, METRES_PER_DEGREE, toRadians } from './spherical-geometry';

const SMALL_PATH_POINTS = 500;
const TOLERANCE_DIVISOR = 4000;
const MAX_TOLERANCE_METRES = 20;
/** No drawn line has more vertices than this. */
const MAX_RENDER_POINTS = 1200;
const LAST_ATTEMPT = 6;

type Path = readonly LatLngV2[];
type Colors = readonly string[];

interface FlatPath {
  x: Float64Array;
  y: Float64Array;
}

const cache = new WeakMap<Path, { colors: Colors | undefined; indices: readonly number[] }>();

/**
 * Which vertices of a path to draw: all of a short one, and of a long one as few as show its
 * shape and every change of colour.
 */
export function simplifyPath(path: Path, colors?: Colors): readonly number[] {
  // Path and colours are compared by identity, so an array changed in place gets its old indices
  // back. Each path holds one entry, which other colours replace.
  const known = cache.get(path);
  if (known && known.colors === colors) return known.indices;
  const indices = path.length <= SMALL_PATH_POINTS ? path.map((_, i) => i) : thinned(path, colors);
  cache.set(path, { colors, indices });
  return indices;
}

/** The drawn vertices of a path that has lost its first `cut` points. */
export const sliceRenderIndices = (indices: readonly number[], cut: number): number[] => [
  0,
  ...indices.filter(index => index > cut).map(index => index - cut),
];

function thinned(path: Path, colors?: Colors): number[] {
  const flat = flatten(path);
  const kept = colorChanges(path, colors);
  const candidates = withoutNearDuplicates(flat, kept);
  const span = (values: Float64Array) => {
    let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
    for (const value of values) {
      low = Math.min(low, value);
      high = Math.max(high, value);
    }
    return high - low;
  };
  // The diagonal of the path's bounding box sets the first tolerance: 10 km gives 10000 / 4000 =
  // 2.5 m, and from 80 km on it is 20 m.
  let tolerance = Math.min(Math.hypot(span(flat.x), span(flat.y)) / TOLERANCE_DIVISOR, MAX_TOLERANCE_METRES);
  let result = douglasPeucker(flat, candidates, kept, tolerance);
  for (let attempt = 0; result.length > MAX_RENDER_POINTS && attempt < LAST_ATTEMPT; attempt++) {
    // The floor of 1 m matters for tiny tolerances: 0.1 goes to 1 instead of 0.2, and 0 would
    // never grow by doubling.
    tolerance = Math.max(2 * tolerance, 1);
    result = douglasPeucker(flat, candidates, kept, tolerance);
  }
  return result;
}

function flatten(path: Path): FlatPath {
  // The first vertex's latitude scales every longitude: at 60 degrees, one degree counts as 55,660
  // m.
  const perLon = Math.cos(toRadians(path[0]?.latitude ?? 0)) * METRES_PER_DEGREE;
  return {
    x: Float64Array.from(path, point => point.longitude * perLon),
    y: Float64Array.from(path, point => point.latitude * METRES_PER_DEGREE),
  };
}

/** The ends of a path and the vertices around each change of colour. */
function colorChanges(path: Path, colors?: Colors): Set<number> {
  const last = path.length - 1;
  const kept = new Set([0, last]);
  // Colours count only when there is one per vertex. A change at vertex 5 then keeps 4, 5 and 6.
  if (colors?.length !== path.length) return kept;
  for (let i = 1; i <= last; i++) {
    if (colors[i] === colors[i - 1]) continue;
    for (const near of [i - 1, i, Math.min(i + 1, last)]) kept.add(near);
  }
  return kept;
}

function withoutNearDuplicates({ x, y }: FlatPath, kept: Set<number>): number[] {
  const candidates: number[] = [];
  for (let i = 0; i < x.length; i++) {
    const previous = candidates.at(-1);
    // Measured from the last candidate, so small steps add up: of points at 0, 0.3 and 0.6 m, the
    // third stays. Kept vertices must pass, because the thinning finds its anchors among the
    // candidates.
    if (previous === undefined || kept.has(i) || distance(x, y, i, previous) > DUPLICATE_POINT_METRES) {
      candidates.push(i);
    }
  }
  return candidates;
}

const distance = (x: Float64Array, y: Float64Array, a: number, b: number) =>
  Math.hypot((x[a] ?? 0) - (x[b] ?? 0), (y[a] ?? 0) - (y[b] ?? 0));

function douglasPeucker({ x, y }: FlatPath, candidates: number[], kept: Set<number>, tolerance: number) {
  // Marks, anchors and segments hold positions in `candidates`, not path indices; the last filter
  // translates them back.
  const marked = Uint8Array.from(candidates, index => (kept.has(index) ? 1 : 0));
  const anchors = [...marked.keys()].filter(i => marked[i]);
  const segments = anchors.slice(1).map((end, i): [number, number] => [anchors[i] ?? 0, end]);
  const xs = Float64Array.from(candidates, index => x[index] ?? 0);
  const ys = Float64Array.from(candidates, index => y[index] ?? 0);
  // An explicit stack replaces recursion, so call depth does not grow with the path. Each split
  // point lies strictly inside its segment, so the work ends.
  for (let segment = segments.pop(); segment; segment = segments.pop()) {
    const farthest = farthestFromSegment(xs, ys, segment[0], segment[1], tolerance);
    if (farthest < 0) continue;
    marked[farthest] = 1;
    segments.push([segment[0], farthest], [farthest, segment[1]]);
  }
  return candidates.filter((_, i) => marked[i]);
}

/**
 * The point between `start` and `end` that lies farthest from the line between them; -1 when all are close.
 */
function farthestFromSegment(
  xs: Float64Array,
  ys: Float64Array,
  start: number,
  end: number,
  tolerance: number,
) {
  const ax = xs[start] ?? 0;
  const ay = ys[start] ?? 0;
  const ux = (xs[end] ?? 0) - ax;
  const uy = (ys[end] ?? 0) - ay;
  const square = ux * ux + uy * uy;
  let farthest = -1;
  // Starting from the squared tolerance means that only a point beyond it can replace the -1.
  let most = tolerance * tolerance;
  for (let i = start + 1; i < end; i++) {
    const vx = (xs[i] ?? 0) - ax;
    const vy = (ys[i] ?? 0) - ay;
    // Clamping measures to the segment, not to its endless line: from (0,0)-(10,0), the point
    // (14,3) is 5 m away, not 3. When both ends coincide, distance is taken from the start.
    const along = square === 0 ? 0 : Math.min(1, Math.max(0, (vx * ux + vy * uy) / square));
    const offX = vx - ux * along;
    const offY = vy - uy * along;
    const off = offX * offX + offY * offY;
    if (off > most) {
      farthest = i;
      most = off;
    }
  }
  return farthest;
}
