/*
 * Checks that ridesBetweenStations replaces platforms by their stations and then drops duplicates.
 */
import { ridesBetweenStations } from './repeat-rides';

const ride = (fromStopCode: string, toStopCode: string) => ({
  fromStopCode,
  toStopCode,
  price: 30,
  fromStopName: `Station ${fromStopCode}`,
  toStopName: `Station ${toStopCode}`,
});

test('rides from several platforms of a station are one, and those in another city are left out', () => {
  const stops = [
    { code: 'A' },
    { code: 'A1', parentStopCode: 'A' },
    { code: 'A2', parentStopCode: 'A' },
    { code: 'B1', parentStopCode: 'gone' },
  ];
  // A1, A2 and A all become A, which leaves one ride. B1 keeps its code because its parent is not
  // among the stops, and "elsewhere" is no known stop.
  const rides = ['A1', 'A2', 'A', 'elsewhere'].map(code => ride(code, 'B1'));
  expect(ridesBetweenStations(rides, stops)).toMatchObject([{ fromStopCode: 'A', toStopCode: 'B1' }]);
});
