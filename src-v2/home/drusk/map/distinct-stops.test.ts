/*
 * Checks the thinning of stops by name, by distance and by count.
 */
import { pickDistinctStops } from './distinct-stops';

/**
 * Puts a stop so many metres north of 13° latitude, with 111,195 metres to a degree.
 */
const stop = (name: string, metresNorth: number) => ({ name, lat: 13 + metresNorth / 111_195, lon: 80 });

test('stops of one name, or close to each other, share a pin', () => {
  const stops = [
    stop('central', 0),
    stop(' Central ', 300),
    stop('Market', 10),
    stop('Park', 60),
    stop('Zoo', 200),
  ];
  // The second Central falls out by its name, though 300 metres off, and Market by its 10 metres;
  // Park at 60 stays.
  expect(pickDistinctStops(stops, 3, 50).map(({ name }) => name)).toEqual(['central', 'Park', 'Zoo']);
  expect(pickDistinctStops(stops, 1, 50)).toHaveLength(1);
});
