/*
 * Supplies the places that riders can search for, and finds them by position or id. Listed places
 * of the drawn city work out their names and positions on each read, so they follow the city that
 * the drawing lies over; the other places are fixed. The quarters, parks and lakes of the map join
 * them once the city is loaded, unless a listed place is already close by. Which places a rider
 * gets depends on the served city at the rider's position.
 */
import type { LatLong } from '@/app/session/places';
import { loadCity } from '@/maps/city/city-data';
import { localName, nameOnMap } from '@/maps/city/city-names';
import { cityPlace, laid } from '@/maps/city/city-place';
import { centroid, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { cityAt, isDrawn, type ServedCity, servedCities } from './served-cities';

export interface MockPlace extends LatLong {
  /**
   * What `placeById` looks for. Both makers of places put `mock_place_` before the id they are
   * given.
   */
  placeId: string;
  name: string;
  /** Where the place is: its road and its part of town, as far as they aren't its name. */
  area: string;
  /**
   * Empty where no code is known; addresses then leave it out.
   */
  areaCode: string;
  types: string[];
  /** Its name belongs to another country than the one that the drawn city lies in. */
  soundsForeign?: boolean;
}

const place = (
  id: string,
  name: string,
  area: string,
  areaCode: string,
  lat: number,
  lon: number,
  ...types: string[]
): MockPlace => ({ placeId: `mock_place_${id}`, name, area, areaCode, lat, lon, types });

/** A place of the drawn city. Its names and position follow the city that the drawing lies over. */
const drawnPlace = (
  ...[id, name, area, areaCode, lat, lon, ...types]: Parameters<typeof place>
): MockPlace => ({
  // Nothing is spread into it: in tests that would turn the getters into fixed values.
  placeId: `mock_place_${id}`,
  types,
  get name() {
    return localName(name);
  },
  // May come out empty for another city, and `addressOf` then skips it.
  get area() {
    return nameOnMap(area);
  },
  // The listed codes hold only while `cityPlace` names no city. Over another city they would be
  // wrong, so there is none.
  get areaCode() {
    return cityPlace.get().city ? '' : areaCode;
  },
  // An empty answer from `nameOnMap` is the sign. Such a place is kept out of the search by
  // `placesNear`, but `nearestPlace` and `placeById` still find it.
  get soundsForeign() {
    return nameOnMap(name) === '';
  },
  // Worked out anew on each read, so whoever copies the number keeps the old position after the
  // city has changed.
  get lat() {
    return laid({ lat, lon }).lat;
  },
  get lon() {
    return laid({ lat, lon }).lon;
  },
});

export const MG_ROAD = drawnPlace('mg_road', 'MG Road', '', '560001', 12.9716, 77.6197, 'route');
export const KORAMANGALA = drawnPlace(
  'koramangala',
  'Koramangala',
  '',
  '560034',
  12.9352,
  77.6245,
  'sublocality',
);
export const WHITEFIELD = drawnPlace('whitefield', 'Whitefield', '', '560066', 12.9698, 77.75, 'sublocality');
export const MAJESTIC = drawnPlace('majestic', 'Majestic', '', '560009', 12.9767, 77.5713, 'sublocality');
/**
 * The airport zone takes its centre, its gates and its outline from this place, so they move along
 * with it.
 */
export const AIRPORT = drawnPlace(
  'airport',
  'Kempegowda International Airport',
  'Devanahalli',
  '560300',
  13.1986,
  77.7066,
  'airport',
);

export const CUBBON_PARK = drawnPlace(
  'cubbon_park',
  'Cubbon Park',
  'Kasturba Road',
  '560001',
  12.9763,
  77.5929,
  'park',
);

export const AIRPORT_CITY = drawnPlace(
  'airport_city',
  'Aero City Mall',
  'Devanahalli',
  '560300',
  13.1875,
  77.6925,
  'shopping_mall',
);
/**
 * In Bangalore this is about 1.6 km from AIRPORT, outside the 1,400 m of `isAtAirport`, so a
 * pickup here gets ordinary fares without gates or a queue.
 */
export const CARGO_VILLAGE = drawnPlace(
  'cargo_village',
  'Cargo Village',
  'Devanahalli',
  '560300',
  13.1875,
  77.697,
  'office',
);

/** Places that the rider can search for. */
const mockPlaces: MockPlace[] = [
  MG_ROAD,
  KORAMANGALA,
  drawnPlace('indiranagar', 'Indiranagar', '', '560038', 12.9784, 77.6408, 'sublocality'),
  WHITEFIELD,
  drawnPlace('jayanagar', 'Jayanagar', '', '560041', 12.9308, 77.5838, 'sublocality'),
  drawnPlace('electronic_city', 'Electronic City', '', '560100', 12.8399, 77.677, 'sublocality'),
  drawnPlace('hsr_layout', 'HSR Layout', '', '560102', 12.9116, 77.6474, 'sublocality'),
  MAJESTIC,
  AIRPORT,
  drawnPlace('city_station', 'City Railway Station', 'Majestic', '560023', 12.9781, 77.5697, 'train_station'),
  CUBBON_PARK,
  AIRPORT_CITY,
  CARGO_VILLAGE,
  drawnPlace('terminal_2', 'Airport Terminal 2', 'Devanahalli', '560300', 13.2016, 77.7107, 'airport'),
  drawnPlace('old_airport_road', 'Old Airport Road', 'Murugeshpalya', '560017', 12.9588, 77.6551, 'route'),
  drawnPlace('lalbagh', 'Lalbagh Botanical Garden', 'Mavalli', '560004', 12.9507, 77.5848, 'park'),
  drawnPlace('vidhana_soudha', 'Vidhana Soudha', 'Ambedkar Veedhi', '560001', 12.9797, 77.5907, 'landmark'),
  drawnPlace('palace', 'Bangalore Palace', 'Vasanth Nagar', '560052', 12.9988, 77.592, 'landmark'),
  drawnPlace('ulsoor_lake', 'Ulsoor Lake', 'Ulsoor', '560008', 12.9817, 77.6193, 'park'),
  drawnPlace('town_hall', 'Town Hall', 'JC Road', '560002', 12.9636, 77.5855, 'landmark'),
  drawnPlace('city_market', 'City Market', 'Chickpet', '560053', 12.9634, 77.5772, 'market'),
  drawnPlace('commercial_street', 'Commercial Street', 'Tasker Town', '560001', 12.9822, 77.6083, 'route'),
  drawnPlace('brigade_road', 'Brigade Road', 'Ashok Nagar', '560025', 12.9719, 77.6071, 'route'),
  drawnPlace('church_street', 'Church Street', 'Ashok Nagar', '560001', 12.975, 77.6055, 'route'),
  drawnPlace('silk_board', 'Silk Board Junction', 'BTM Layout', '560068', 12.9172, 77.6228, 'landmark'),
  drawnPlace('iisc', 'Indian Institute of Science', 'Malleshwaram', '560012', 13.0219, 77.5671, 'university'),
  drawnPlace('tech_park', 'International Tech Park', 'Whitefield', '560066', 12.9859, 77.7369, 'office'),
  drawnPlace('marathahalli', 'Marathahalli Bridge', 'Outer Ring Road', '560037', 12.9563, 77.701, 'landmark'),
  drawnPlace('hebbal', 'Hebbal Flyover', 'Bellary Road', '560024', 13.0358, 77.597, 'landmark'),
  drawnPlace('stadium', 'Cricket Stadium', 'Queens Road', '560001', 12.9788, 77.5996, 'stadium'),
  drawnPlace(
    'general_hospital',
    'General Hospital',
    'Jayanagar 4th Block',
    '560041',
    12.9256,
    77.5934,
    'hospital',
  ),
];

/** Every other city has the same few places around its centre. */
const usualPlaces: [id: string, name: string, north: number, east: number, type: string][] = [
  ['central_station', 'Central Station', 0.011, 0.004, 'train_station'],
  ['museum_square', 'Museum Square', -0.009, -0.019, 'landmark'],
  ['city_park', 'City Park', -0.012, 0.021, 'park'],
  ['university', 'University', 0.019, -0.026, 'university'],
  ['harbour', 'Harbour', 0.024, 0.031, 'landmark'],
  ['general_hospital', 'General Hospital', -0.027, 0.012, 'hospital'],
];

/** Where riders from Bangalore go for a day. */
const MYSORE_PALACE = place(
  'mysore_palace',
  'Mysore Palace',
  'Agrahara',
  '570001',
  12.3052,
  76.6552,
  'landmark',
);
/**
 * Made with `place`, not `drawnPlace`: they keep their names and positions whatever city the
 * drawing lies over.
 */
const mysorePlaces = [
  MYSORE_PALACE,
  place('mysore_zoo', 'Mysore Zoo', 'Indiranagar', '570010', 12.3018, 76.6693, 'park'),
  place('mysore_station', 'Mysore Junction', 'Medar Block', '570001', 12.3164, 76.6454, 'train_station'),
  place('chamundi_hill', 'Chamundi Hill', 'Mysore', '570010', 12.2725, 76.6706, 'landmark'),
];

/**
 * The city's code goes into each id, since the same usual places come back in every city and
 * `general_hospital` is also among the listed ones. The offsets are in degrees: 0.011 north of a
 * centre at 52.0 gives 52.011.
 */
const placesAround = ({ code, name, centre }: ServedCity) => [
  ...(name === 'Mysore' ? mysorePlaces : []),
  ...usualPlaces.map(([id, title, north, east, type]) =>
    place(`${code}_${id}`, title, `${name} Centre`, '', centre.lat + north, centre.lon + east, type),
  ),
];

/** A quarter, park or lake on the map that is this near to a listed place is left out as the same place. */
const SAME_PLACE_METRES = 400;

/**
 * Turns “Ulsoor Lake” into `ulsoor_lake`. A run of other characters becomes a single underscore,
 * and `\W` counts accented letters among them.
 */
const idOf = (name: string) => name.toLowerCase().replace(/\W+/g, '_');

/** The quarters, parks and lakes that the map shows can be searched for as well. */
async function drawnPlaces(): Promise<MockPlace[]> {
  const { quarters, parks, lakes } = await loadCity();
  // Quarters come with a centre; parks and lakes have only an outline, so theirs is computed.
  // Lakes are listed as parks.
  const drawn = [
    ...quarters.map(({ name, centre }) => ({ name, centre, type: 'sublocality' })),
    ...[...parks, ...lakes].map(({ name, outline }) => ({ name, centre: centroid(outline), type: 'park' })),
  ];
  return drawn.flatMap(({ name, centre: { lat, lon }, type }) => {
    // Compares with the listed places only, so two drawn places close to each other both stay. The
    // neighbour also lends its area code, as the map has none.
    const neighbour = nearestPlace({ lat, lon });
    const isKnown = distanceMetres(neighbour, { lat, lon }) < SAME_PLACE_METRES;
    // flatMap drops the empty arrays, and with them the places that are nameless or already
    // listed. One at 250 m from a listed place goes, one at exactly 400 m stays.
    return name && !isKnown ? place(idOf(name), name, '', neighbour.areaCode, lat, lon, type) : [];
  });
}

/** The places that a rider at `point` can search for. */
export async function placesNear(point: LatLong): Promise<MockPlace[]> {
  const city = cityAt(point);
  // Only a served city other than the drawn one has just its own places. A point outside all
  // served cities gets the places of the drawn city. Day trips to Mysore are offered from
  // Bangalore alone.
  return city && !isDrawn(city)
    ? placesAround(city)
    : [
        ...mockPlaces.filter(place => !place.soundsForeign),
        ...(await drawnPlaces()),
        ...(city?.name === 'Bangalore' ? mysorePlaces : []),
      ];
}

export async function placeById(placeId: unknown): Promise<MockPlace | undefined> {
  // Looks through every city, wherever the rider is, and through the foreign-sounding places too,
  // so an id still leads to its place after the rider has moved. Where ids are equal, the listed
  // place comes first and wins.
  const places = [...mockPlaces, ...(await drawnPlaces()), ...servedCities.flatMap(placesAround)];
  return places.find(place => place.placeId === placeId);
}

export function addressOf(place: MockPlace): string {
  const city = cityAt(place);
  // Empty parts are filtered out, so a place without an area leaves no double comma, and trimming
  // leaves the state alone when there is no area code.
  return [place.name, place.area, city?.name, `${city?.state} ${place.areaCode}`.trim()]
    .filter(Boolean)
    .join(', ');
}

/**
 * Answers with a listed place however far away it is, so callers have to check the distance
 * themselves, as `addressAt` and `drawnPlaces` do. Between equally near places the earlier one
 * wins. The reduce has no starting value, so the list mustn't be empty.
 */
export const nearestPlace = (point: LatLong): MockPlace =>
  mockPlaces.reduce((nearest, other) =>
    distanceMetres(other, point) < distanceMetres(nearest, point) ? other : nearest,
  );
