/*
 * Answers the map requests for suggestions, place details, the name of a point and destinations at
 * a point, from the mock city's places and addresses. Searches rank the places around an origin,
 * while the other routes turn a place or an address into the shape their answer needs. A place or
 * point that can't be made out falls back to MG Road, so most of these routes answer even then.
 */
import { fieldsOf } from '@/api/codec/decoder';
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { boundedEditDistance } from '@/transit/network/search/edit-distance';
import { addressAt, addressOfPlace, type MockAddress } from '../city/address-at';
import { addressOf, MG_ROAD, type MockPlace, placeById, placesNear } from '../city/mock-places';
import { createRoute } from '../mock-routes';
import { pointIn } from '../point-in';
import { metres } from '../ride/route-info';

const SHOWN_PREDICTIONS = 12;
/**
 * In shorter texts one wrong letter would match too many places.
 */
const FORGIVING_FROM_LETTERS = 6;

const prediction = (place: MockPlace, origin: LatLong) => {
  // Rounded once, so that the number and its text with a unit agree.
  const distance = Math.round(distanceMetres(place, origin));
  return {
    description: addressOf(place),
    distance,
    distanceWithUnit: metres(distance),
    placeId: place.placeId,
    types: place.types,
  };
};

type Prediction = ReturnType<typeof prediction>;

/** The places that the text could mean. When there are none, a made-up address and two real places. */
async function predictionsFor(text: string, origin: LatLong) {
  const all = (await placesNear(origin)).map(place => prediction(place, origin));
  const wanted = text.trim().toLowerCase();
  // Looks only at the part before the first comma, which is the place's own name.
  const isNamedSo = ({ description }: Prediction) =>
    description.split(',')[0]?.toLowerCase().includes(wanted);
  const isThere = ({ description }: Prediction) => description.toLowerCase().includes(wanted);
  // Allows one mistake against the beginning of the description: "whitfield" still finds one that
  // starts with "Whitefield".
  const isMisspelt = ({ description }: Prediction) =>
    wanted.length >= FORGIVING_FROM_LETTERS &&
    boundedEditDistance(wanted, description.toLowerCase(), 1, { swaps: true, asPrefix: true }) <= 1;
  // The first list with anything in it wins, and the lists are not mixed: a match by name hides
  // places that merely have the text in their address. An empty text is contained in every name,
  // so it finds all places.
  const found = [all.filter(isNamedSo), all.filter(isThere), all.filter(isMisspelt)].find(
    places => places.length > 0,
  );
  // Nearest first, and cut only after sorting, so that the twelve shown are the closest ones.
  if (found) return found.sort((a, b) => a.distance - b.distance).slice(0, SHOWN_PREDICTIONS);
  const [first, second] = all;
  // Keeps the second place's id under the typed text, so that asking for the details of the
  // made-up address leads to a real place.
  const madeUp = { ...second, description: text, types: ['street_address', 'geocode'] };
  return [{ ...madeUp, distance: 2000, distanceWithUnit: metres(2000) }, first, second];
}

/**
 * The first entry of a part is its name and the rest are its types: ['MG Road', 'route'] gives
 * that name, long and short, with the types ['route'].
 */
const componentsOf = ({ parts }: MockAddress) =>
  parts.map(([name, ...types]) => ({ longName: name, shortName: name, types }));

const placeNameOf = (address: MockAddress, location: LatLong) => ({
  addressComponents: componentsOf(address),
  formattedAddress: address.formattedAddress,
  location,
  placeId: address.placeId,
});

const detailsOf = (place: MockPlace) =>
  placeNameOf(addressOfPlace(place), { lat: place.lat, lon: place.lon });

async function placeNamesAt(point: LatLong) {
  const address = await addressAt(point);
  // A point without an address gives an empty list, not an error.
  return address ? [placeNameOf(address, point)] : [];
}

async function destinationsAt(point: LatLong) {
  const address = await addressAt(point);
  if (!address) return { destinations: [] };
  const location = { latitude: point.lat, longitude: point.lon };
  // Needs an id even where the address has none, so one is made from the coordinates: 12.9 and
  // 77.6 give places/mock_point_12.9_77.6.
  const primary = {
    addressComponents: address.parts.map(([name, ...types]) => ({ longText: name, shortText: name, types })),
    displayName: { languageCode: 'en', text: address.parts[0]?.[0] },
    formattedAddress: address.formattedAddress,
    location,
    place: `places/${address.placeId ?? `mock_point_${point.lat}_${point.lon}`}`,
  };
  // The navigation point is the asked point itself, so a driver is led exactly there.
  return { destinations: [{ primary, navigationPoints: [{ location, travelModes: ['DRIVE'] }] }] };
}

export const getAutoCompleteRoutes = () => [
  createRoute('POST', '/maps/autoComplete', async ({ body }) => ({
    predictions: await predictionsFor(
      typeof body.input === 'string' ? body.input : '',
      pointIn(body.origin) ?? MG_ROAD,
    ),
  })),
  createRoute('POST', '/maps/getPlaceDetails', async ({ body }) => ({
    ...detailsOf((await placeById(body.placeId)) ?? MG_ROAD),
    placeId: body.placeId,
  })),
  createRoute('POST', '/maps/getPlaceName', async ({ body }) => {
    // The request says by its tag what it holds: ByPlaceId comes with an id, and any other tag is
    // read as a point.
    const { tag, contents } = fieldsOf(body.getBy);
    if (tag === 'ByPlaceId') return [detailsOf((await placeById(contents)) ?? MG_ROAD)];
    // Copies just the coordinates, since the point is returned as the location and MG Road has
    // more fields than that.
    return placeNamesAt(pointIn(contents) ?? { lat: MG_ROAD.lat, lon: MG_ROAD.lon });
  }),
  createRoute('POST', '/maps/searchDestinations', ({ body }) =>
    destinationsAt(pointIn(fieldsOf(body.searchBy).contents) ?? MG_ROAD),
  ),
];
