/*
 * Checks, mostly with tables of examples, how address text and typed components become headings,
 * address parts and short place names, and how a trip's cities decide whether it is intercity. The
 * expected strings are exact, down to commas and spaces.
 */
import { checkForInterCityLegacy, getPlaceAddress, getPlaceArea } from './location-transforms';
import { getAddressFromComponents, getAddressFromComponentsV1 } from './parse-address';
import { getLocationHeadings, stripPlusCode } from './plus-codes';

const component = (longName: string, ...types: string[]) => ({ longName, shortName: longName, types });

// The second row shows that a heading ends at a comma, not at a space: with no comma left, the
// whole text is the heading and there is no subheading. Empty text gives an empty heading.
it.each([
  ['7JVW+2Q, MG Road, Bengaluru', 'MG Road, Bengaluru', 'MG Road', 'Bengaluru'],
  ['MG Road 7JVW+2Q Bengaluru', 'MG Road Bengaluru', 'MG Road Bengaluru', undefined],
  ['', '', '', undefined],
])('reads %p without its plus code', (text, stripped, heading, subHeading) => {
  expect(stripPlusCode(text)).toBe(stripped);
  expect(getLocationHeadings(text)).toEqual({ heading, subHeading });
});

const flat = 'Flat 3, Sunrise Apartments, 5th Cross, Koramangala, Bengaluru, Karnataka, India';
// Parts are expected by their place counted from the end: country, state, city, area, then street
// and building. Whatever remains in front belongs to the door, so "Tower B" joins "Flat 3" once
// the plus code is gone. The ward strings keep their trailing comma, and in the street-only row
// the space too.
it.each([
  [
    flat,
    {
      door: 'Flat 3',
      building: 'Sunrise Apartments',
      street: '5th Cross',
      area: 'Koramangala',
      city: 'Bengaluru',
      state: 'Karnataka',
      country: 'India',
      ward: 'Koramangala, 5th Cross, Sunrise Apartments',
      areaCode: '',
    },
  ],
  [`7JVW+2Q, Tower B, ${flat}`, { door: 'Tower B, Flat 3', building: 'Sunrise Apartments' }],
  [
    'MG Road, Koramangala, Bengaluru, Karnataka, India',
    { street: 'MG Road', ward: 'Koramangala, MG Road, ' },
  ],
  [
    'Koramangala, Bengaluru, Karnataka, India',
    { area: 'Koramangala', ward: 'Koramangala,', street: undefined, door: undefined },
  ],
])('takes %p apart by position', (text, parts) => {
  expect(getAddressFromComponentsV1(text)).toMatchObject(parts);
});

it('lets components say what the text only suggests', () => {
  // The sublocalities are listed in reverse on purpose: ordered by level, Koramangala (1) comes
  // before 4th Block (2). The blank route is no real name, so the street is expected from the text
  // instead.
  const components = [
    component('4th Block', 'sublocality', 'sublocality_level_2'),
    component('Koramangala', 'sublocality', 'sublocality_level_1'),
    component('560034', 'postal_code'),
    component(' ', 'route'),
  ];
  const address = getAddressFromComponents(flat, 'id', components, 'Sunrise');
  expect(address).toMatchObject({
    area: 'Koramangala, 4th Block',
    areaCode: '560034',
    street: '5th Cross',
    title: 'Sunrise',
    placeId: 'id',
  });
});

// In the second row the area itself becomes the name, so just the city remains below it. In the
// third the area already ends with the city, which must not appear twice.
it.each([
  [{ street: 'MG Road', area: 'Ashok Nagar', city: 'Bangalore' }, 'MG Road', 'Ashok Nagar, Bangalore'],
  [{ area: 'Koramangala, 4th Block', city: 'Bangalore' }, 'Koramangala, 4th Block', 'Bangalore'],
  [{ title: 'Lake', area: 'Hebbal, Bangalore', city: 'Bangalore' }, 'Lake', 'Hebbal, Bangalore'],
])('names a place by its first part and repeats nothing below it: %j', (address, name, rest) => {
  expect([getPlaceArea(address), getPlaceAddress(address)]).toEqual([name, rest]);
});

// One stop in another city is enough for an intercity trip, even when an earlier stop is in the
// city of origin. A stop without a city gives "Unknown" rather than a guess.
it.each([
  ['std:080', ['std:080'], 'WithinCity'],
  ['std:080', ['std:080', 'std:044'], 'Intercity'],
  ['std:080', [undefined], 'Unknown'],
])('a trip from %s to %j is %s', (from, to, verdict) => {
  const stops = to.map(serviceabilityCity => ({ serviceabilityCity }));
  expect(checkForInterCityLegacy({ serviceabilityCity: from }, stops)).toBe(verdict);
});
