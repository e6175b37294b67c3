import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { withAirportFares } from '../../choose-ride/airport-fares';
import { onRoad } from '../../city/roads';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { scenarioEngine } from '../../scenario-engine';
import { journeysForRideSearch, tripOfTaxiLeg } from '../../transit/ride-search';
import { estimatesOf, later } from '../estimates';
import { fixedQuotesOf } from '../fixed-quotes';
import { mockBookings } from '../mock-bookings';
import { mockSearches } from '../mock-searches';
import { type MockTrip, mockTrip, type TripKind, type TripPlace, tripRoad } from '../mock-trip';
import { routeInfoOf } from '../route-info';

const SEARCH_MS = 15 * 60_000;
const WALK_METRES = 230;

function tripPlaceOf(value: unknown, id: string): TripPlace | undefined {
  const { gps, address } = fieldsOf(value);
  const point = pointIn(gps);
  // The whole answer of a map service travels in `placeResponse`; a booking doesn't hold it.
  const { placeResponse: _, ...parts } = fieldsOf(address);
  return point && { ...parts, ...point, id };
}

function tripOf({ contents, fareProductType }: Record<string, unknown>): MockTrip | undefined {
  const wanted = fieldsOf(contents);
  const pickup = tripPlaceOf(wanted.origin, 'mock-from-loc');
  if (!pickup) return undefined;
  const stops = itemsOf(wanted.stops).flatMap((stop, i) => tripPlaceOf(stop, `mock-stop-loc-${i + 1}`) ?? []);
  const drop = tripPlaceOf(wanted.destination, 'mock-to-loc') ?? stops.pop();
  return {
    kind: fareProductType as TripKind,
    ...{ pickup, stops, drop, tip: 0, tierTypes: [] },
    startTime: typeof wanted.startTime === 'string' ? wanted.startTime : undefined,
    isRoundTrip: wanted.roundTrip === true,
  };
}

async function searchRide({ body }: MockRequest) {
  const wanted = tripOf(body);
  if (!wanted) return refused(400, 'INVALID_REQUEST', 'The search has no pickup');
  const trip = { ...wanted, journeys: await journeysForRideSearch(fieldsOf(body.contents)) };
  const { searchId } = mockSearches.add(trip);
  // A look at other fares leaves a running ride as it is.
  if (!mockBookings.isRideUnderWay()) {
    mockBookings.keepFinished();
    mockTrip.set(trip);
    scenarioEngine.setState('SEARCHING', { searchId });
  }
  return {
    searchId,
    routeInfo: routeInfoOf(await tripRoad(trip)),
    searchExpiry: later(SEARCH_MS),
    hasAlternates: false,
  };
}

const cash = {
  collectedBy: 'BPP',
  id: 'payment-cash',
  paymentInstrument: { instrumentType: 'Cash' },
  paymentType: 'ON_FULFILLMENT',
};

async function resultsOf({ params, state }: MockRequest) {
  const legTrip = tripOfTaxiLeg(params.searchId);
  // A journey's taxi leg brings its own id, and is booked like any other search.
  if (legTrip) mockSearches.add(legTrip, params.searchId);
  const { searchId, estimateId, trip } = mockSearches.find(params.searchId);
  if (state.currentPhase === 'SEARCHING' && state.searchId === searchId) {
    scenarioEngine.setState('ESTIMATES_READY', { estimateId });
  }
  const isFixed = trip.kind !== 'ONE_WAY';
  const found = { name: state.name, estimateId };
  return {
    allJourneysLoaded: true,
    ...(isFixed
      ? { estimates: [], quotes: fixedQuotesOf(trip, found) }
      : withAirportFares(trip, await estimatesOf(trip, found))),
    fromLocation: trip.pickup,
    stops: trip.stops,
    toLocation: trip.drop,
    journey: trip.journeys ?? [],
    paymentMethods: [cash],
  };
}

/** The same ride from or to a point around the corner, as a search of its own. */
async function suggestedFareOf({ body, state }: MockRequest) {
  const isPickupAsked = body.suggestedPickup != null;
  const isDropAsked = body.suggestedDrop != null;
  const { trip } = mockSearches.find(body.parentSearchId);
  const walkTo = async (place: TripPlace, given: unknown) => {
    const point = pointIn(given) ?? (await onRoad(destinationPoint(place, 150, WALK_METRES)));
    return { point, metres: Math.round(distanceMetres(place, point)) };
  };
  const pickup = isPickupAsked ? await walkTo(trip.pickup, body.suggestedPickup) : undefined;
  const drop = isDropAsked && trip.drop ? await walkTo(trip.drop, body.suggestedDrop) : undefined;
  const walked: MockTrip = {
    ...trip,
    pickup: { ...trip.pickup, ...pickup?.point },
    drop: trip.drop && { ...trip.drop, ...drop?.point },
  };
  const { searchId, estimateId } = mockSearches.add(walked);
  return {
    searchId,
    estimates: await estimatesOf(walked, { name: state.name, estimateId }),
    kind: isPickupAsked && isDropAsked ? 'BOTH' : isPickupAsked ? 'PICKUP' : 'DROP',
    suggestedPickup: pickup?.point,
    walkDistanceToPickup: pickup?.metres,
    suggestedDrop: drop?.point,
    walkDistanceFromDrop: drop?.metres,
    alternatives: [],
  };
}

export const getSearchRoutes = () => [
  createRoute('POST', '/rideSearch', searchRide),
  createRoute('GET', '/rideSearch/:searchId/results', resultsOf),
  createRoute('POST', '/rideSearch/suggestedFare', suggestedFareOf),
];
