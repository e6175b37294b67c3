// Makes one network of many lines: joins them where they cross, drops loose
// ends, and cuts it into roads again.
import { Buckets, crossing, randomFrom, toDegrees } from './plane.mjs';

/** Coordinates are whole numbers: a hundred-thousandth of a degree is about a metre. */
export const UNITS_PER_DEGREE = 1e5;

/**
 * Rounding makes points that differ by less than a unit fall on one vertex, mostly, and that is
 * what ties lines together. A vertex is [latitude, longitude]: 12.99 degrees becomes 1299000.
 */
const snap = point => toDegrees(point).map(degrees => Math.round(degrees * UNITS_PER_DEGREE));

/** roads: {kind, name, points}. The result is a map from a vertex to the edges that leave it. */
export function joinRoads(roads) {
  const segments = [];
  const buckets = new Buckets(150);
  for (const road of roads) {
    for (let i = 1; i < road.points.length; i++) {
      const [a, b] = [road.points[i - 1], road.points[i]];
      const segment = { road, a, b, cuts: [0, 1], order: segments.length };
      segments.push(segment);
      // Steps of at most 75 m, half a bucket, enter a long segment in the cells along its way and
      // not just at its ends.
      const pieces = Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / 75);
      const cells = new Set();
      for (let t = 0; t <= pieces; t++) {
        const at = [a[0] + ((b[0] - a[0]) * t) / pieces, a[1] + ((b[1] - a[1]) * t) / pieces];
        const cell = buckets.key(...at);
        if (!cells.has(cell)) buckets.add(at, segment);
        cells.add(cell);
      }
    }
  }
  for (const cell of buckets.cells.values()) {
    for (let i = 0; i < cell.length; i++) {
      for (let j = i + 1; j < cell.length; j++) {
        const [one, other] = [cell[i], cell[j]];
        // Neighbouring segments of one road already share an end, so a crossing there would add no
        // new cut.
        if (one.road === other.road && Math.abs(one.order - other.order) < 2) continue;
        const hit = crossing(one.a, one.b, other.a, other.b);
        if (!hit) continue;
        one.cuts.push(hit[0]);
        other.cuts.push(hit[1]);
      }
    }
  }
  const network = new Map();
  const edgesOf = vertex => {
    const key = vertex.join();
    if (!network.has(key)) network.set(key, { vertex, edges: [] });
    return network.get(key).edges;
  };
  const known = new Set();
  for (const { road, a, b, cuts } of segments) {
    // Two segments that share several cells are compared in each, so equal cuts repeat and the set
    // drops them. A 100 m segment with cuts 0, 1 and 0.4 becomes pieces of 40 m and 60 m.
    const stops = [...new Set(cuts)].sort((s, t) => s - t);
    const vertices = stops.map(t => snap([a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t]));
    for (let i = 1; i < vertices.length; i++) {
      const [from, to] = [vertices[i - 1], vertices[i]];
      const [one, other] = [from.join(), to.join()];
      // Skips pieces whose ends round to one vertex, and pieces already there in either direction.
      // Where two roads overlap, the one given first keeps its kind and name.
      if (one === other || known.has(`${one} ${other}`) || known.has(`${other} ${one}`)) continue;
      known.add(`${one} ${other}`);
      // Both vertices hold this same object. Removing edges and marking them as used compare by
      // identity, so it must not be copied.
      const edge = { kind: road.kind, name: road.name, ends: [one, other] };
      edgesOf(from).push(edge);
      edgesOf(to).push(edge);
    }
  }
  return network;
}

const otherEnd = (edge, key) => (edge.ends[0] === key ? edge.ends[1] : edge.ends[0]);
/**
 * One unit is about 1.11 m northward and 1.08 m eastward here, so 100 units count as 110 m.
 */
const lengthOf = (network, { ends }) => {
  const [a, b] = ends.map(key => network.get(key).vertex);
  return Math.hypot(a[0] - b[0], a[1] - b[1]) * 1.1;
};

/**
 * A vertex goes with its last edge, so callers that walk a copy of the network must check that a
 * key still exists.
 */
function removeEdge(network, edge) {
  for (const key of edge.ends) {
    const node = network.get(key);
    node.edges = node.edges.filter(other => other !== edge);
    if (node.edges.length === 0) network.delete(key);
  }
}

/** The edges from a junction to the next one, or to where the kind of road changes. */
function stretch(network, key, first) {
  const edges = [first];
  let at = otherEnd(first, key);
  // The second condition ends a ring that comes back to its start.
  while (network.get(at).edges.length === 2 && at !== key) {
    const next = network.get(at).edges.find(edge => edge !== edges.at(-1));
    if (next.kind !== first.kind) break;
    edges.push(next);
    at = otherEnd(next, at);
  }
  return { edges, end: at, length: edges.reduce((sum, edge) => sum + lengthOf(network, edge), 0) };
}

/** Takes off the ends that lead nowhere, unless they are long enough to be a real cul-de-sac. */
export function trimLooseEnds(network, shortest) {
  // A tail stops where the kind changes, which can leave a new loose end for the next round. Of
  // two 40 m arms on one junction, with 60 as the shortest, the first goes; the second then runs
  // on through the former junction and is measured with what follows.
  for (let round = 0; round < 3; round++) {
    for (const [key, node] of [...network]) {
      if (!network.has(key) || node.edges.length !== 1 || node.edges[0].kind < 3) continue;
      const tail = stretch(network, key, node.edges[0]);
      if (tail.length < shortest) for (const edge of tail.edges) removeEdge(network, edge);
    }
  }
}

/** Takes out some streets between two junctions: blocks of many sizes are what tells a city from a grid. */
export function mergeBlocks(network, share, seed) {
  const random = randomFrom(seed);
  for (const [key, node] of [...network]) {
    if (!network.has(key) || node.edges.length < 4) continue;
    for (const edge of [...node.edges]) {
      // A stretch that qualifies at both ends is drawn once from each, so a share of 0.3 can
      // remove it with a chance of 0.51. Needing four edges at both ends leaves a junction behind.
      if (edge.kind !== 4 || node.edges.length < 4 || random() > share) continue;
      const piece = stretch(network, key, edge);
      if (piece.edges.some(({ kind }) => kind !== 4) || (network.get(piece.end)?.edges.length ?? 0) < 4)
        continue;
      for (const part of piece.edges) removeEdge(network, part);
    }
  }
}

/** Keeps the part of the network in which every place can be reached from every other. */
export function keepLargestPart(network) {
  const part = new Map();
  let largest = { size: 0 };
  for (const start of network.keys()) {
    if (part.has(start)) continue;
    const found = { size: 0 };
    const open = [start];
    part.set(start, found);
    while (open.length > 0) {
      const key = open.pop();
      found.size++;
      for (const edge of network.get(key).edges) {
        const next = otherEnd(edge, key);
        if (part.has(next)) continue;
        part.set(next, found);
        open.push(next);
      }
    }
    // Size counts vertices, not length; the first part found wins a tie.
    if (found.size > largest.size) largest = found;
  }
  // Whole vertices can go without touching edges, since no edge leads from one part to another.
  for (const [key, found] of part) if (found !== largest) network.delete(key);
}

/** Cuts the network into long roads that go straight on at junctions. */
export function toRoads(network, tolerance) {
  // Each edge is listed at both its vertices; the set holds it once.
  const left = new Set([...network.values()].flatMap(({ edges }) => edges));
  const roads = [];
  const goOn = (path, edge) => {
    const [previous, at] = path.slice(-2);
    const [a, b] = [network.get(previous).vertex, network.get(at).vertex];
    let best;
    // The cosine of 60 degrees: a bend of 45 degrees (0.71) goes on, a right angle (0) ends the
    // road.
    let straightest = 0.5;
    for (const next of network.get(at).edges) {
      if (!left.has(next) || next.kind !== edge.kind || next.name !== edge.name) continue;
      const c = network.get(otherEnd(next, at)).vertex;
      const [ux, uy, vx, vy] = [b[0] - a[0], b[1] - a[1], c[0] - b[0], c[1] - b[1]];
      const straight = (ux * vx + uy * vy) / (Math.hypot(ux, uy) * Math.hypot(vx, vy));
      if (straight > straightest) [best, straightest] = [next, straight];
    }
    return best;
  };
  // Edges deleted along the way are not visited later, so each one lands in a single road.
  for (const first of left) {
    let path = [...first.ends];
    left.delete(first);
    for (let side = 0; side < 2; side++) {
      for (let edge = goOn(path, first); edge; edge = goOn(path, first)) {
        left.delete(edge);
        path.push(otherEnd(edge, path.at(-1)));
      }
      // Turning the path lets the same loop extend its other end; the second turn restores the
      // direction.
      path = path.reverse();
    }
    const vertices = path.map(key => network.get(key).vertex);
    // Junctions survive the thinning, so roads that meet there still share a vertex.
    const isJunction = path.map(key => network.get(key).edges.length !== 2);
    roads.push({ kind: first.kind, name: first.name, vertices: simplify(vertices, isJunction, tolerance) });
  }
  return roads;
}

function simplify(vertices, isKept, tolerance) {
  const kept = vertices.map((_, i) => isKept[i] || i === 0 || i === vertices.length - 1);
  const thin = (start, end) => {
    const [[ax, ay], [bx, by]] = [vertices[start], vertices[end]];
    const length = Math.hypot(bx - ax, by - ay);
    // Starting at the tolerance means only points farther off count. With 3, the middle of (0,0),
    // (5,2), (10,0) is dropped, while (5,4) would stay and split the line in two.
    let [farthest, most] = [-1, tolerance];
    for (let i = start + 1; i < end; i++) {
      const [x, y] = vertices[i];
      // The ends of a loop are one point.
      const off = length
        ? Math.abs((bx - ax) * (ay - y) - (ax - x) * (by - ay)) / length
        : Math.hypot(x - ax, y - ay);
      if (off > most) [farthest, most] = [i, off];
    }
    if (farthest < 0) return;
    kept[farthest] = true;
    thin(start, farthest);
    thin(farthest, end);
  };
  let start = 0;
  for (let i = 1; i < vertices.length; i++) {
    if (!kept[i]) continue;
    // Thinning marks only vertices before i, so the stops still ahead are unchanged.
    thin(start, i);
    start = i;
  }
  return vertices.filter((_, i) => kept[i]);
}
