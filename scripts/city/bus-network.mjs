// Lays the bus corridors along the drawn roads and gives them stops.
import { UNITS_PER_DEGREE } from './network.mjs';
import { toPlane } from './plane.mjs';

/** What a metre of each kind of road costs a bus. It doesn't fit into the narrowest. */
const ROAD_COSTS = [1, 1, 1.1, 2.2];
const STEP_METRES = 110;
const STOP_SPACING_METRES = 760;
/** A hub stands at a main road when there is one this near. */
const MAIN_ROAD_REACH_METRES = 900;

// biome-ignore format: a list of words
const LANDMARKS = [
  'Circle', 'Post Office', 'Market', 'Police Station', 'Water Tank', 'Temple', 'High School', 'Library', 'Depot', 'Gate',
  'Park', 'Hospital', 'Bridge', 'College', 'Church', 'Colony', 'Check Post', 'Playground', 'Telephone Exchange', 'Bakery',
  '1st Stage', '2nd Stage', '3rd Block', '4th Block', '5th Main', '6th Cross', '7th Cross', '8th Main', '9th Block', '10th Cross',
];

const metres = (a, b) => Math.hypot(a[0] - b[0], a[1] - b[1]);
const nearest = (items, point) =>
  items.reduce((a, b) => (metres(b.point, point) < metres(a.point, point) ? b : a));

/** The roads as nodes that lie close enough together for a stop to stand at any of them. */
function makeNodes(roads) {
  const nodes = new Map();
  const nodeAt = (vertex, { kind, name }) => {
    const key = vertex.join();
    const point = toPlane(vertex.map(units => units / UNITS_PER_DEGREE));
    if (!nodes.has(key)) nodes.set(key, { vertex, point, links: [], kind, road: name });
    return nodes.get(key);
  };
  for (const road of roads.filter(({ kind }) => kind < ROAD_COSTS.length).sort((a, b) => a.kind - b.kind)) {
    let last = nodeAt(road.vertices[0], road);
    for (const vertex of road.vertices.slice(1)) {
      const [from, to] = [last, nodeAt(vertex, road)];
      const steps = Math.ceil(metres(from.point, to.point) / STEP_METRES);
      for (let i = 1; i <= steps; i++) {
        const node = nodeAt(
          from.vertex.map((start, axis) => Math.round(start + ((vertex[axis] - start) * i) / steps)),
          road,
        );
        const cost = metres(last.point, node.point) * ROAD_COSTS[road.kind];
        last.links.push([node, cost]);
        node.links.push([last, cost]);
        last = node;
      }
    }
  }
  return [...nodes.values()];
}

/**
 * The cheapest way between two nodes. Nodes in `avoided` cost more, so that a corridor doesn't double back.
 */
function wayBetween(start, end, avoided) {
  const reached = new Map([[start, { cost: 0 }]]);
  const open = new Set([start]);
  while (open.size > 0) {
    const node = [...open].reduce((a, b) => (reached.get(b).cost < reached.get(a).cost ? b : a));
    if (node === end) break;
    open.delete(node);
    for (const [next, price] of node.links) {
      const cost = reached.get(node).cost + price * (avoided.has(next) ? 20 : 1);
      if (cost >= (reached.get(next)?.cost ?? Number.POSITIVE_INFINITY)) continue;
      reached.set(next, { cost, from: node });
      open.add(next);
    }
  }
  const way = [];
  for (let node = end; node; node = reached.get(node).from) way.unshift(node);
  return way;
}

/** Marks nodes of the path as stops wherever those that it has lie too far apart. */
function fillWithStops(path, stops) {
  let gap = [];
  for (const node of path) {
    gap.push(node);
    if (!stops.has(node)) continue;
    const length = gap.slice(1).reduce((sum, next, i) => sum + metres(gap[i].point, next.point), 0);
    const parts = Math.round(length / STOP_SPACING_METRES);
    for (let i = 1; i < parts; i++) stops.set(gap[Math.round((i * (gap.length - 1)) / parts)], {});
    gap = [node];
  }
}

function nameStops(stops, quarters) {
  const taken = new Set([...stops.values()].map(({ name }) => name));
  for (const [node, stop] of stops) {
    const quarter = nearest(quarters, node.point).name;
    stop.address = node.road && node.road !== quarter ? `${node.road}, ${quarter}` : quarter;
    const turn = taken.size % LANDMARKS.length;
    const landmarks = [...LANDMARKS.slice(turn), ...LANDMARKS.slice(0, turn)];
    const names = [
      node.road,
      ...[quarter, node.road].flatMap(area => landmarks.map(landmark => area && `${area} ${landmark}`)),
    ];
    stop.name ??= names.find(name => name && !taken.has(name));
    taken.add(stop.name);
  }
}

/**
 * Gives the stops, and for each corridor the numbers of its stops with the vertices from each to the next.
 */
export function makeBusNetwork({ roads, quarters, hubs, corridors }) {
  const nodes = makeNodes(roads);
  const mainNodes = nodes.filter(({ road }) => road);
  const located = places => places.map(([name, lat, lon]) => ({ name, point: toPlane([lat, lon]) }));
  const hubNodes = new Map(
    located([...quarters, ...hubs]).map(({ name, point }) => {
      const atMainRoad = nearest(mainNodes, point);
      return [
        name,
        metres(atMainRoad.point, point) < MAIN_ROAD_REACH_METRES ? atMainRoad : nearest(nodes, point),
      ];
    }),
  );

  const paths = corridors.map(([through]) => {
    const [first, ...others] = through.split(', ').map(name => hubNodes.get(name));
    const path = [first];
    for (const hub of others) path.push(...wayBetween(path.at(-1), hub, new Set(path)).slice(1));
    return path;
  });

  const served = new Set(paths.flat());
  const stops = new Map(
    [...hubNodes].filter(([, node]) => served.has(node)).map(([name, node]) => [node, { name, isHub: true }]),
  );
  for (const path of paths) fillWithStops(path, stops);
  nameStops(stops, located(quarters));

  const stopNodes = [...stops.keys()];
  return {
    stops: [...stops.values()],
    corridors: paths.map((path, i) => {
      // A corridor that passes a stop twice calls there once.
      const calls = path.flatMap((node, at) => (stops.has(node) && path.indexOf(node) === at ? [at] : []));
      return {
        routes: corridors[i][1],
        stops: calls.map(at => stopNodes.indexOf(path[at])),
        hops: calls.slice(1).map((at, hop) => path.slice(calls[hop], at + 1).map(({ vertex }) => vertex)),
      };
    }),
  };
}
