/*
 * Checks that rides between platforms merge into one ride between stations, and that a ride which
 * ended at the rider's station is offered in reverse.
 */
import { ridesBetweenStations, ridesFrom } from './repeat-rides';

const ride = (fromStopCode: string, toStopCode: string) => ({
  fromStopCode,
  toStopCode,
  price: 30,
  fromStopName: `Station ${fromStopCode}`,
  toStopName: `Station ${toStopCode}`,
});

test('rides from several platforms of a station are one, and those in another city are left out', () => {
  // `A1` and `A2` resolve to `A`. The parent of `B1` isn't in the list, so `B1` stands for itself.
  const stops = [
    { code: 'A' },
    { code: 'A1', parentStopCode: 'A' },
    { code: 'A2', parentStopCode: 'A' },
    { code: 'B1', parentStopCode: 'gone' },
  ];
  // The first three all become A → B1, of which one is kept; `elsewhere` matches no stop and is
  // dropped.
  const rides = ['A1', 'A2', 'A', 'elsewhere'].map(code => ride(code, 'B1'));
  expect(ridesBetweenStations(rides, stops)).toMatchObject([{ fromStopCode: 'A', toStopCode: 'B1' }]);
});

test.each([
  ['the ride there is offered as the way back', [ride('MGR', 'MAJ')], ['MAJ → MGR']],
  ['after both ways, one card is left', [ride('MGR', 'MAJ'), ride('MAJ', 'MGR')], ['MAJ → MGR']],
  ['a ride between two other stations isn’t', [ride('MGR', 'WHF'), ride('MAJ', 'WHF')], ['MAJ → WHF']],
])('from the station where the rider is, %s', (_, rides, offered) => {
  const found = ridesFrom('MAJ', rides);
  expect(found.map(each => `${each.fromStopCode} → ${each.toStopCode}`)).toEqual(offered);
  // A destination that no given ride has must come from turning a ride round, so its price is 0
  // instead of 30.
  const isWayBack = (each: (typeof found)[0]) =>
    !rides.some(({ toStopCode }) => toStopCode === each.toStopCode);
  expect(found.map(each => each.price)).toEqual(found.map(each => (isWayBack(each) ? 0 : 30)));
  expect(found.every(each => each.fromStopName === `Station ${each.fromStopCode}`)).toBe(true);
});
