/*
 * Checks routes on the real drawn city rather than on a made-up graph. One set of cases drives to
 * known places and limits the detour, the distance from the goal and the points a route may use.
 * Another takes a single piece out of a found route and drives along part of it.
 */
import { loadCity } from '@/maps/city/city-data';
import { isCoordinateOnPath } from '@/maps/geometry/path-proximity';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres, toLatLng } from '@/maps/geometry/spherical-geometry';
import { routeAlongRoads } from './road-route';

const at = (lat: number, lon: number) => ({ lat, lon });
const places = {
  'MG Road': at(12.9716, 77.6197),
  Koramangala: at(12.9352, 77.6245),
  Indiranagar: at(12.9784, 77.6408),
  Whitefield: at(12.9698, 77.75),
  Jayanagar: at(12.9308, 77.5838),
  'Electronic City': at(12.8399, 77.677),
  'HSR Layout': at(12.9116, 77.6474),
  Majestic: at(12.9767, 77.5713),
  Airport: at(13.1986, 77.7066),
};
const majestic = places.Majestic;

describe('routes along the drawn roads', () => {
  it.each(Object.entries(places))('reach %s without great detours, only on roads', async (name, place) => {
    // Majestic cannot be reached from itself, so that case starts in Whitefield.
    const start = name === 'Majestic' ? places.Whitefield : majestic;
    const route = await routeAlongRoads(start, place);
    const end = route.at(-1) ?? start;
    expect(distanceMetres(end, place)).toBeLessThan(30);
    expect(pathLengthMetres(route) / distanceMetres(start, place)).toBeLessThan(1.6);
    const { roads } = await loadCity();
    // The two outer points may lie in the middle of a piece, but all others must be corners of the
    // drawn roads, with exactly equal coordinates.
    const corners = new Set(roads.flatMap(({ path }) => path.map(({ lat, lon }) => `${lat},${lon}`)));
    expect(route.slice(1, -1).filter(({ lat, lon }) => !corners.has(`${lat},${lon}`))).toEqual([]);
  });

  it('stays on one piece of road when both ends lie on it', async () => {
    // Points 5 and 6 are neighbours on the route.
    const [a, b] = (await routeAlongRoads(majestic, places.Whitefield)).slice(5, 7);
    if (!a || !b) throw new Error('route too short');
    const between = (share: number) => at(a.lat + (b.lat - a.lat) * share, a.lon + (b.lon - a.lon) * share);
    // Runs against the direction of a to b and covers 0.7 - 0.3 = 0.4 of the piece.
    const route = await routeAlongRoads(between(0.7), between(0.3));
    expect(route).toHaveLength(2);
    expect(isCoordinateOnPath([a, b].map(toLatLng), toLatLng(between(0.7)), 2)).toBe(0);
    expect(pathLengthMetres(route)).toBeCloseTo(distanceMetres(a, b) * 0.4, 0);
  });
});
