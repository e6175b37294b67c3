// Draws the streets between the main roads. They follow a field of directions that lines up with the main
// roads around it and bends a little everywhere, as streets in grown cities do.
import { BOUNDS, Buckets, crossing, noise, randomFrom } from './plane.mjs';

const STEP = 18;
const FIELD_CELL = 100;
const SECTOR_CELL = 25;

/**
 * The direction of streets anywhere in the city, in radians. Streets cross at right
 * angles, so four turns are one.
 */
export function makeField(roads) {
  const columns = Math.ceil((BOUNDS.east - BOUNDS.west) / FIELD_CELL);
  const rows = Math.ceil((BOUNDS.north - BOUNDS.south) / FIELD_CELL);
  const [cos, sin] = [new Float64Array(columns * rows), new Float64Array(columns * rows)];
  const reach = 14;
  for (const { points } of roads) {
    for (let k = 1; k < points.length; k++) {
      const [a, b] = [points[k - 1], points[k]];
      const angle = 4 * Math.atan2(b[1] - a[1], b[0] - a[0]);
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
      const [ci, cj] = [
        Math.floor((a[0] - BOUNDS.west) / FIELD_CELL),
        Math.floor((a[1] - BOUNDS.south) / FIELD_CELL),
      ];
      for (let i = Math.max(0, ci - reach); i <= Math.min(columns - 1, ci + reach); i++) {
        for (let j = Math.max(0, cj - reach); j <= Math.min(rows - 1, cj + reach); j++) {
          const weight = length * Math.exp(-((i - ci) ** 2 + (j - cj) ** 2) / 16);
          cos[j * columns + i] += weight * Math.cos(angle);
          sin[j * columns + i] += weight * Math.sin(angle);
        }
      }
    }
  }
  return ([x, y]) => {
    const u = Math.min(Math.max((x - BOUNDS.west) / FIELD_CELL - 0.5, 0), columns - 1.01);
    const v = Math.min(Math.max((y - BOUNDS.south) / FIELD_CELL - 0.5, 0), rows - 1.01);
    const [i, j] = [Math.floor(u), Math.floor(v)];
    const mix = field => {
      const at = j * columns + i;
      const low = field[at] * (1 - u + i) + field[at + 1] * (u - i);
      const high = field[at + columns] * (1 - u + i) + field[at + columns + 1] * (u - i);
      return low * (1 - v + j) + high * (v - j);
    };
    // Far from every road the noise alone decides.
    const drift = 2.5 * noise(x, y, 3800, 5);
    return Math.atan2(mix(sin) + 0.4 * Math.sin(drift), mix(cos) + 0.4 * Math.cos(drift)) / 4;
  };
}

/** Numbers the areas that the given roads enclose. Each gets a street pattern of its own. */
export function makeSectors(roads) {
  const columns = Math.ceil((BOUNDS.east - BOUNDS.west) / SECTOR_CELL);
  const rows = Math.ceil((BOUNDS.north - BOUNDS.south) / SECTOR_CELL);
  const sector = new Int32Array(columns * rows);
  const indexOf = ([x, y]) => {
    const [i, j] = [
      Math.floor((x - BOUNDS.west) / SECTOR_CELL),
      Math.floor((y - BOUNDS.south) / SECTOR_CELL),
    ];
    return i < 0 || j < 0 || i >= columns || j >= rows ? -1 : j * columns + i;
  };
  for (const { points } of roads) {
    for (let k = 1; k < points.length; k++) {
      const [a, b] = [points[k - 1], points[k]];
      const pieces = Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / 8);
      for (let t = 0; t <= pieces; t++) {
        const index = indexOf([a[0] + ((b[0] - a[0]) * t) / pieces, a[1] + ((b[1] - a[1]) * t) / pieces]);
        if (index >= 0) sector[index] = -1;
      }
    }
  }
  let count = 0;
  for (let start = 0; start < sector.length; start++) {
    if (sector[start] !== 0) continue;
    count++;
    const open = [start];
    sector[start] = count;
    while (open.length > 0) {
      const at = open.pop();
      const column = at % columns;
      const around = [
        column > 0 ? at - 1 : at,
        column < columns - 1 ? at + 1 : at,
        at - columns,
        at + columns,
      ];
      for (const next of around) {
        if (sector[next] !== 0) continue;
        sector[next] = count;
        open.push(next);
      }
    }
  }
  return point => sector[indexOf(point)] ?? -1;
}

/**
 * Traces lines along a field, evenly spaced. `spacing(point, family)` gives the room between the lines of a
 * family (0 runs along the field, 1 across it), or 0 where there are none; `mayGo(point, start)` ends a line.
 */
export function traceLines({ field, spacing, mayGo, borders, seedStep, seed }) {
  const random = randomFrom(seed);
  const lines = [];
  const taken = new Buckets(120);
  const occupy = points => {
    for (let i = 1; i < points.length; i++) {
      const [a, b] = [points[i - 1], points[i]];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
      const direction = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
      for (let at = 0; at < length; at += 40) {
        const point = [a[0] + direction[0] * at, a[1] + direction[1] * at];
        taken.add(point, { point, direction });
      }
    }
  };
  /** Whether no line that runs the same way is closer than `room`. */
  const isFree = (point, angle, room) => {
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    for (const { point: other, direction } of taken.near(point, room)) {
      if ((other[0] - point[0]) ** 2 + (other[1] - point[1]) ** 2 > room * room) continue;
      if (Math.abs(direction[0] * cos + direction[1] * sin) > 0.72) return false;
    }
    return true;
  };
  for (const { points } of borders) occupy(points);

  const walk = (start, family, sense) => {
    const points = [];
    let point = start;
    let heading = field(start) + (family * Math.PI) / 2 + (sense < 0 ? Math.PI : 0);
    for (let step = 0; step < 900; step++) {
      const angle = field(point) + (family * Math.PI) / 2;
      // Of the four directions that the field allows, the one that goes on as before.
      heading = angle + Math.round((heading - angle) / (Math.PI / 2)) * (Math.PI / 2);
      const next = [point[0] + Math.cos(heading) * STEP, point[1] + Math.sin(heading) * STEP];
      const room = spacing(next, family);
      if (room === 0) break;
      points.push(next);
      if (!mayGo(next, start) || !isFree(next, heading, room * 0.5)) break;
      point = next;
    }
    return points;
  };
  for (let x = BOUNDS.west; x < BOUNDS.east; x += seedStep) {
    for (let y = BOUNDS.south; y < BOUNDS.north; y += seedStep) {
      const start = [x + random() * seedStep, y + random() * seedStep];
      for (const family of [0, 1]) {
        const room = spacing(start, family);
        const angle = field(start) + (family * Math.PI) / 2;
        if (room === 0 || !mayGo(start, start) || !isFree(start, angle, room * 0.92)) continue;
        const line = [...walk(start, family, -1).reverse(), start, ...walk(start, family, 1)];
        if (line.length < 4) continue;
        occupy(line);
        lines.push(line);
      }
    }
  }
  return lines;
}

/** Leads the ends of lines straight on to the next line, when there is one within `reach`. */
export function reachNextLine(lines, others, reach, isBlocked) {
  const segments = new Buckets(100);
  for (const points of [...lines, ...others]) {
    for (let i = 1; i < points.length; i++) segments.add(points[i], [points[i - 1], points[i]]);
  }
  const onward = (before, end) => {
    const length = Math.hypot(end[0] - before[0], end[1] - before[1]);
    const unit = [(end[0] - before[0]) / length, (end[1] - before[1]) / length];
    const at = distance => [end[0] + unit[0] * distance, end[1] + unit[1] * distance];
    let nearest = reach;
    for (const [a, b] of segments.near(at(reach / 2), reach / 2 + 100)) {
      const hit = crossing(at(1), at(reach), a, b);
      if (hit) nearest = Math.min(nearest, 1 + hit[0] * (reach - 1));
    }
    if (nearest === reach) return [];
    for (let distance = 0; distance < nearest; distance += 30) if (isBlocked(at(distance))) return [];
    return [at(nearest + 4)];
  };
  return lines.map(points => [
    ...onward(points[1], points[0]),
    ...points,
    ...onward(points.at(-2), points.at(-1)),
  ]);
}
