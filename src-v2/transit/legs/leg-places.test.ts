/*
 * Checks the text for both ends of a leg: each table row is wrapped in a minimal leg and asked for
 * its origin, then its destination.
 */
import { getTransitLocation } from './leg-places';

type Leg = Parameters<typeof getTransitLocation>[0];
const leg = (tag: string, contents: object) => ({ legExtraInfo: { tag, contents } }) as unknown as Leg;
const stop = (name: string) => ({ code: name, name });
/**
 * The lines meet at MG Road, which must not appear: the leg runs from the first line's origin to
 * the last line's destination.
 */
const lines = {
  routeInfo: [
    { originStop: stop('Majestic'), destinationStop: stop('MG Road') },
    { originStop: stop('MG Road'), destinationStop: stop('Whitefield') },
  ],
};
const walk = { origin: { address: { area: 'Ulsoor' } }, destination: { address: { area: 'Indiranagar' } } };

// The stop B12 has only a code, so the code serves as its name.
test.each([
  ['Metro', lines, 'Majestic', 'Whitefield'],
  ['Subway', lines, 'Majestic', 'Whitefield'],
  ['Metro', { routeInfo: [] }, '', ''],
  ['Bus', { originStop: stop('Depot'), destinationStop: { code: 'B12' } }, 'Depot', 'B12'],
  ['Walk', walk, 'Ulsoor', 'Indiranagar'],
  ['Rocket', {}, '', ''],
])('a leg by %s begins and ends', (tag, contents, origin, destination) => {
  expect(getTransitLocation(leg(tag, contents), true)).toBe(origin);
  expect(getTransitLocation(leg(tag, contents), false)).toBe(destination);
  expect(getTransitLocation(null, false)).toBe('');
});
