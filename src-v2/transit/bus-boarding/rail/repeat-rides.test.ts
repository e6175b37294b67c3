import { ridesBetweenStations } from './repeat-rides';

test('rides from several platforms of a station are one, and those in another city are left out', () => {
  const stops = [
    { code: 'A' },
    { code: 'A1', parentStopCode: 'A' },
    { code: 'A2', parentStopCode: 'A' },
    { code: 'B1', parentStopCode: 'gone' },
  ];
  const rides = ['A1', 'A2', 'A', 'elsewhere'].map(fromStopCode => ({ fromStopCode, toStopCode: 'B1' }));
  expect(ridesBetweenStations(rides, stops)).toEqual([{ fromStopCode: 'A', toStopCode: 'B1' }]);
});
