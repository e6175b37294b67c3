/*
 * Makes the houses of an area that spans several blocks and looks for middles that lie too close
 * together. The clashing middles themselves are compared with an empty list, so a failure prints
 * where they are.
 */
import { centroid, distanceMetres } from '../geometry/spherical-geometry';
import { createBuildings } from './buildings';
import { loadCity } from './city-data';

it('puts houses beside one another, also where two blocks meet', async () => {
  const houses = createBuildings(await loadCity())({ lat: 12.97, lon: 77.6 }, { lat: 12.98, lon: 77.61 });
  expect(houses.length).toBeGreaterThan(500);
  const middles = houses.map(centroid);
  // Every house is at least ten metres wide and deep.
  const clashes = middles.filter((middle, i) =>
    middles.some((other, j) => i !== j && distanceMetres(middle, other) < 9),
  );
  expect(clashes).toEqual([]);
});
