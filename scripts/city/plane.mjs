// A flat map of the city in metres, and the little mathematics its makers share.

const CENTRE = [12.99, 77.61];
const PER_LAT = 111320;
const PER_LON = PER_LAT * Math.cos((CENTRE[0] * Math.PI) / 180);

export const toPlane = ([lat, lon]) => [(lon - CENTRE[1]) * PER_LON, (lat - CENTRE[0]) * PER_LAT];
export const toDegrees = ([x, y]) => [CENTRE[0] + y / PER_LAT, CENTRE[1] + x / PER_LON];

export const BOUNDS = { west: -17500, east: 19000, south: -21500, north: 28500 };

/** Random numbers that are the same on every run. */
export function randomFrom(seed) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

const corner = (x, y, seed) =>
  randomFrom((Math.imul(x, 73856093) ^ Math.imul(y, 19349663) ^ seed) | 0)() * 2 - 1;
const ease = t => t * t * (3 - 2 * t);

/** Soft noise between -1 and 1 whose hills are about `size` metres wide. */
export function noise(x, y, size, seed) {
  const [u, v] = [x / size, y / size];
  const [i, j] = [Math.floor(u), Math.floor(v)];
  const [a, b] = [ease(u - i), ease(v - j)];
  const top = corner(i, j, seed) * (1 - a) + corner(i + 1, j, seed) * a;
  const bottom = corner(i, j + 1, seed) * (1 - a) + corner(i + 1, j + 1, seed) * a;
  return top * (1 - b) + bottom * b;
}

/** A smooth curve through all the points, with a vertex every `step` metres. */
export function smooth(points, step, isClosed = false) {
  const at = i =>
    isClosed
      ? points[(i + points.length) % points.length]
      : points[Math.min(Math.max(i, 0), points.length - 1)];
  const curve = [];
  const spans = isClosed ? points.length : points.length - 1;
  for (let i = 0; i < spans; i++) {
    const [p0, p1, p2, p3] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    const pieces = Math.max(1, Math.round(Math.hypot(p2[0] - p1[0], p2[1] - p1[1]) / step));
    for (let k = 0; k < pieces; k++) {
      const t = k / pieces;
      const along = axis =>
        0.5 *
        (2 * p1[axis] +
          (p2[axis] - p0[axis]) * t +
          (2 * p0[axis] - 5 * p1[axis] + 4 * p2[axis] - p3[axis]) * t * t +
          (3 * p1[axis] - p0[axis] - 3 * p2[axis] + p3[axis]) * t * t * t);
      curve.push([along(0), along(1)]);
    }
  }
  if (!isClosed) curve.push(points.at(-1));
  return curve;
}

/** Where two segments cross, as the shares of their lengths; nothing when they don't. */
export function crossing([ax, ay], [bx, by], [cx, cy], [dx, dy]) {
  const [ux, uy, vx, vy] = [bx - ax, by - ay, dx - cx, dy - cy];
  const turn = ux * vy - uy * vx;
  if (Math.abs(turn) < 1e-9) return undefined;
  const t = ((cx - ax) * vy - (cy - ay) * vx) / turn;
  const s = ((cx - ax) * uy - (cy - ay) * ux) / turn;
  return t >= 0 && t <= 1 && s >= 0 && s <= 1 ? [t, s] : undefined;
}

export function contains(polygon, [x, y]) {
  let isInside = false;
  for (let i = 0, j = polygon.length - 1; i < polygon.length; j = i++) {
    const [[ax, ay], [bx, by]] = [polygon[i], polygon[j]];
    if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) isInside = !isInside;
  }
  return isInside;
}

/** Finds what lies near a point without looking at everything. */
export class Buckets {
  constructor(size) {
    this.size = size;
    this.cells = new Map();
  }
  key(x, y) {
    return Math.floor(x / this.size) * 100003 + Math.floor(y / this.size);
  }
  add([x, y], item) {
    const key = this.key(x, y);
    const cell = this.cells.get(key);
    if (cell) cell.push(item);
    else this.cells.set(key, [item]);
  }
  *near([x, y], reach) {
    for (let i = Math.floor((x - reach) / this.size); i <= Math.floor((x + reach) / this.size); i++) {
      for (let j = Math.floor((y - reach) / this.size); j <= Math.floor((y + reach) / this.size); j++) {
        yield* this.cells.get(i * 100003 + j) ?? [];
      }
    }
  }
}
