/*
 * Turns a city's roads into a graph and searches it for the quickest way between two sets of
 * vertices. Building comes first: equal coordinates become one vertex, and each step along a road
 * becomes a piece with that road's speed. The search then runs on vertex indexes, taking the most
 * promising vertex from a binary heap, and returns indexes into the graph's `vertices`.
 */
import type { LatLong } from '@/app/session/places';
import type { City, RoadKind } from '@/maps/city/city-data';
import { METRES_PER_DEGREE, toRadians } from '@/maps/geometry/spherical-geometry';

/** Metres a second on each kind of road, with its lights and its traffic. */
const SPEEDS: Record<RoadKind, number> = { motorway: 19, trunk: 12, primary: 9, secondary: 7, street: 4.5 };
/**
 * No piece is faster than this, so a straight line at this speed never takes longer than the roads
 * to the same vertex.
 */
const TOP_SPEED = Math.max(...Object.values(SPEEDS));

/** A piece of road between two vertices. */
export interface RoadPiece {
  from: number;
  to: number;
  speed: number;
}

/**
 * Everything refers to everything else by index: `from` and `to` point into `vertices`, and the
 * numbers in `piecesAt` point into `pieces`. Reordering or removing entries would break these
 * links.
 */
export interface RoadGraph {
  vertices: LatLong[];
  pieces: RoadPiece[];
  /** The pieces at each vertex. */
  piecesAt: number[][];
  /** Metres between two points, on a flat map of the city. */
  metres(a: LatLong, b: LatLong): number;
}

export function makeRoadGraph({ roads }: City): RoadGraph {
  const vertices: LatLong[] = [];
  const pieces: RoadPiece[] = [];
  const piecesAt: number[][] = [];
  const known = new Map<string, number>();
  // Roads join only where their paths hold exactly the same coordinates. Two lines that cross
  // without a common point stay unconnected.
  const vertexAt = (point: LatLong) => {
    const key = `${point.lat},${point.lon}`;
    const vertex = known.get(key) ?? vertices.length;
    if (vertex === vertices.length) {
      known.set(key, vertex);
      vertices.push(point);
      piecesAt.push([]);
    }
    return vertex;
  };
  for (const { kind, path } of roads) {
    path.map(vertexAt).forEach((to, i, all) => {
      const from = all[i - 1];
      if (from === undefined) return;
      // `pieces.length` is the index that the new piece is about to get, so both ends must be
      // noted before the push.
      piecesAt[from]?.push(pieces.length);
      piecesAt[to]?.push(pieces.length);
      pieces.push({ from, to, speed: SPEEDS[kind] });
    });
  }
  // One scale for all longitudes, taken at the first vertex's latitude. That is close enough
  // across a city and saves a cosine for each distance.
  const perLon = METRES_PER_DEGREE * Math.cos(toRadians(vertices[0]?.lat ?? 0));
  const metres = (a: LatLong, b: LatLong) =>
    Math.hypot((a.lon - b.lon) * perLon, (a.lat - b.lat) * METRES_PER_DEGREE);
  return { vertices, pieces, piecesAt, metres };
}

/** A vertex to start from or to arrive at, with the seconds it takes to get there. */
export interface RoadEnd {
  vertex: number;
  seconds: number;
}

/** The vertices of the quickest way from one of `starts` to one of `ends`. */
export function quickestWay(graph: RoadGraph, starts: RoadEnd[], ends: RoadEnd[]): number[] {
  const { vertices, pieces, piecesAt, metres } = graph;
  const target = vertices[ends[0]?.vertex ?? 0];
  // Infinity means not reached yet, so the first visit to a vertex is accepted.
  const seconds = new Float64Array(vertices.length).fill(Number.POSITIVE_INFINITY);
  const previous = new Int32Array(vertices.length).fill(-1);
  const secondsAfter = new Map(ends.map(end => [end.vertex, end.seconds]));
  const queue = new VertexQueue();
  // Records a way to a vertex only if it is strictly quicker than the known one. The vertex is
  // then queued again and its older entry stays in the heap; when that one is popped, it offers
  // its neighbours nothing quicker and changes nothing.
  const visit = (vertex: number, after: number, from: number) => {
    const point = vertices[vertex];
    if (!point || !target || after >= (seconds[vertex] ?? 0)) return;
    seconds[vertex] = after;
    previous[vertex] = from;
    queue.push(vertex, after + metres(point, target) / TOP_SPEED);
  };
  for (const start of starts) visit(start.vertex, start.seconds, -1);
  let best = { vertex: -1, seconds: Number.POSITIVE_INFINITY };
  // Arriving at an end is not enough to stop, because the last seconds from there to the place
  // count too. The loop goes on while a queued vertex still promises less than the best total.
  for (let next = queue.pop(); next && next.priority < best.seconds; next = queue.pop()) {
    const { vertex } = next;
    const so = seconds[vertex] ?? 0;
    const total = so + (secondsAfter.get(vertex) ?? Number.POSITIVE_INFINITY);
    if (total < best.seconds) best = { vertex, seconds: total };
    for (const index of piecesAt[vertex] ?? []) {
      const piece = pieces[index];
      const [a, b] = [vertices[piece?.from ?? -1], vertices[piece?.to ?? -1]];
      // A piece may be driven in both directions. Its time is length over speed: 190 metres of
      // motorway take 10 seconds, as do 45 metres of street.
      if (piece && a && b)
        visit(piece.from === vertex ? piece.to : piece.from, so + metres(a, b) / piece.speed, vertex);
    }
  }
  const way: number[] = [];
  // Follows the links back from the end to a start, whose link is -1. If no end was reached,
  // `best.vertex` is still -1 and the way is empty.
  for (let vertex = best.vertex; vertex >= 0; vertex = previous[vertex] ?? -1) way.push(vertex);
  return way.reverse();
}

/** Gives back the vertex with the lowest priority first. */
class VertexQueue {
  /**
   * A binary heap: the children of slot i are at 2i + 1 and 2i + 2, and no child has a lower
   * priority than its parent.
   */
  private heap: { vertex: number; priority: number }[] = [];

  push(vertex: number, priority: number) {
    const { heap } = this;
    const entry = { vertex, priority };
    let at = heap.length;
    while (at > 0) {
      // Slots 5 and 6 both lead to slot 2. Larger parents slide down, and the entry is written
      // once at the end.
      const above = (at - 1) >> 1;
      const parent = heap[above];
      if (!parent || parent.priority <= priority) break;
      heap[at] = parent;
      at = above;
    }
    heap[at] = entry;
  }

  pop() {
    const { heap } = this;
    const first = heap[0];
    // The last entry refills the gap at the top, sinking below smaller children. If it was the
    // only one, it is `first` itself and nothing needs moving.
    const last = heap.pop();
    if (!last || heap.length === 0) return first;
    let at = 0;
    for (;;) {
      const [left, right] = [heap[2 * at + 1], heap[2 * at + 2]];
      const isRight = !!left && !!right && right.priority < left.priority;
      const child = isRight ? right : left;
      if (!child || child.priority >= last.priority) break;
      heap[at] = child;
      at = 2 * at + (isRight ? 2 : 1);
    }
    heap[at] = last;
    return first;
  }
}
