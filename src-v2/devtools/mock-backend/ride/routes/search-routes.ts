import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { onRoad } from '../../city/roads';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { scenarioEngine } from '../../scenario-engine';
import { journeysForRideSearch, tripOfTaxiLeg } from '../../transit/ride-search';
import { estimatesOf, later } from '../estimates';
import { fixedQuotesOf } from '../fixed-quotes';
import { type MockTrip, mockTrip, type TripKind, type TripPlace, tripRoad } from '../mock-trip';
import { keepFinishedRide } from '../past-rides';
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
  const trip = tripOf(body);
  if (!trip) return refused(400, 'INVALID_REQUEST', 'The search has no pickup');
  await keepFinishedRide();
  mockTrip.forget();
  mockTrip.update({ ...trip, journeys: await journeysForRideSearch(fieldsOf(body.contents)) });
  scenarioEngine.setState('SEARCHING');
  return {
    searchId: scenarioEngine.getState().searchId,
    routeInfo: routeInfoOf(await tripRoad()),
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

async function resultsOf({ state, params }: MockRequest) {
  const legTrip = tripOfTaxiLeg(params.searchId);
  if (!legTrip && state.currentPhase === 'SEARCHING') scenarioEngine.advance();
  const trip = legTrip ?? mockTrip.get();
  const isFixed = trip.kind !== 'ONE_WAY';
  const found = { ...scenarioEngine.getState(), ...(legTrip && { estimateId: params.searchId }) };
  return {
    allJourneysLoaded: true,
    estimates: isFixed ? [] : await estimatesOf(trip, found),
    quotes: isFixed ? await fixedQuotesOf(trip, found) : [],
    fromLocation: trip.pickup,
    stops: trip.stops,
    toLocation: trip.drop,
    journey: trip.journeys ?? [],
    paymentMethods: [cash],
  };
}

/** The same ride from or to a point around the corner. */
async function suggestedFareOf({ body, state }: MockRequest) {
  const isPickupAsked = body.suggestedPickup != null;
  const isDropAsked = body.suggestedDrop != null;
  const trip = mockTrip.get();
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
  return {
    searchId: state.searchId ?? 'mock-search',
    estimates: await estimatesOf(walked, state),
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
