/*
 * Finds a drive between two arbitrary points by moving each onto its nearest piece of road and
 * searching the graph between the ends of those pieces. The time from the moved point to either
 * end goes into the search, so it can choose in which direction to leave and to arrive.
 */
import type { LatLong } from '@/app/session/places';
import { type City, loadCity } from '@/maps/city/city-data';
import { projectOntoSegment } from '@/maps/geometry/route-position';
import { METRES_PER_DEGREE, toRadians } from '@/maps/geometry/spherical-geometry';
import { makeRoadGraph, quickestWay, type RoadEnd, type RoadGraph, type RoadPiece } from './road-graph';

interface PlaceOnRoad {
  piece: RoadPiece;
  point: LatLong;
  /** Both ends of the piece. */
  ends: RoadEnd[];
}

/**
 * One graph for each loaded city object. The weak key lets a city that is no longer used be freed
 * along with its graph.
 */
const graphs = new WeakMap<City, RoadGraph>();

async function loadRoads(): Promise<RoadGraph> {
  const city = await loadCity();
  const roads = graphs.get(city) ?? makeRoadGraph(city);
  graphs.set(city, roads);
  return roads;
}

/**
 * The path of the quickest drive along the drawn city's roads. It starts and ends on the
 * roads nearest to the two points.
 */
export async function routeAlongRoads(from: LatLong, to: LatLong): Promise<LatLong[]> {
  const roads = await loadRoads();
  const start = nearestRoad(roads, from);
  const end = from.lat === to.lat && from.lon === to.lon ? start : nearestRoad(roads, to);
  if (!start || !end) return [from, to];
  // Both pieces come from the same graph, so comparing the objects is enough. Without this the
  // path would run out to an end of the piece and back.
  if (start.piece === end.piece) return [start.point, end.point];
  const way = quickestWay(roads, start.ends, end.ends).flatMap(vertex => roads.vertices[vertex] ?? []);
  // A moved point can coincide with a vertex, which would give the same point twice in a row.
  return [start.point, ...way, end.point].filter((point, i, path) => {
    const previous = path[i - 1];
    return !previous || previous.lat !== point.lat || previous.lon !== point.lon;
  });
}

/** Both ends lie farther than `reach` on the same side. */
const isBeyond = (from: number, a: number, b: number, reach: number) =>
  (a - from > reach && b - from > reach) || (from - a > reach && from - b > reach);

function nearestRoad({ vertices, pieces, metres }: RoadGraph, place: LatLong): PlaceOnRoad | undefined {
  let nearest: PlaceOnRoad | undefined;
  let least = Number.POSITIVE_INFINITY;
  const degreesPerLat = 1 / METRES_PER_DEGREE;
  const degreesPerLon = degreesPerLat / Math.cos(toRadians(place.lat));
  for (const piece of pieces) {
    const a = vertices[piece.from];
    const b = vertices[piece.to];
    if (!a || !b) continue;
    // Skips a piece whose bounding box is already farther than the best distance, before the
    // costlier projection. While `least` is Infinity, nothing is skipped.
    const isFar =
      isBeyond(place.lat, a.lat, b.lat, least * degreesPerLat) ||
      isBeyond(place.lon, a.lon, b.lon, least * degreesPerLon);
    if (isFar) continue;
    const { point } = projectOntoSegment(a, b, place);
    const distance = metres(point, place);
    if (distance >= least) continue;
    least = distance;
    const ends = [
      { vertex: piece.from, seconds: metres(a, point) / piece.speed },
      { vertex: piece.to, seconds: metres(b, point) / piece.speed },
    ];
    nearest = { piece, point, ends };
  }
  return nearest;
}
