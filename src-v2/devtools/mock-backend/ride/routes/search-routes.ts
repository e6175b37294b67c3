/*
 * Turns a search request into a trip, files it under a search id and later answers with its fares.
 * Searching makes the trip the engine's current one unless a ride or a request to drivers is
 * running; asking for the results then moves that search from SEARCHING to ESTIMATES_READY. The
 * trip must be filed before the results are asked for, because they are found by the search id
 * alone. With synchronous search both steps happen in one request.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { withAirportFares } from '../../choose-ride/airport-fares';
import { mixedFaresOf } from '../../choose-ride/mixed-fares';
import { alternatesOf, hasWalks, suggestedFareOf } from '../../choose-ride/walks';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { scenarioEngine } from '../../scenario-engine';
import { journeysForRideSearch, tripOfTaxiLeg } from '../../transit/ride-search';
import { estimatesOf, later } from '../estimates';
import { fixedQuotesOf } from '../fixed-quotes';
import { mockBookings, startsLater, statusesOf } from '../mock-bookings';
import { mockSearches } from '../mock-searches';
import { type MockTrip, mockTrip, type TripKind, type TripPlace, tripRoad } from '../mock-trip';
import { firstFaresCome, hasMixedFares, laterIsOffered } from '../ride-switches';
import { routeInfoOf } from '../route-info';

const SEARCH_MS = 15 * 60_000;

/**
 * Gives undefined for a place without a readable point, and the callers leave such a place out.
 */
function tripPlaceOf(value: unknown, id: string): TripPlace | undefined {
  const { gps, address } = fieldsOf(value);
  const point = pointIn(gps);
  // The whole answer of a map service travels in `placeResponse`; a booking doesn't hold it.
  const { placeResponse: _, ...parts } = fieldsOf(address);
  // The point comes after the address parts, so its coordinates win over fields of the same name.
  return point && { ...parts, ...point, id };
}

function tripOf({ contents, fareProductType }: Record<string, unknown>): MockTrip | undefined {
  const wanted = fieldsOf(contents);
  const pickup = tripPlaceOf(wanted.origin, 'mock-from-loc');
  // The pickup is the one place a trip can't do without; the search is refused for lack of it.
  if (!pickup) return undefined;
  // The ids count the places as sent: if the second of three can't be read, the others are still 1
  // and 3.
  const stops = itemsOf(wanted.stops).flatMap((stop, i) => tripPlaceOf(stop, `mock-stop-loc-${i + 1}`) ?? []);
  // Without a destination the last stop becomes the drop. `pop` also takes it out of `stops`, so
  // it isn't visited twice.
  const drop = tripPlaceOf(wanted.destination, 'mock-to-loc') ?? stops.pop();
  // A rental without readable numbers gets one hour and 10 km.
  return {
    kind: fareProductType as TripKind,
    pickup,
    stops,
    drop,
    tip: 0,
    tierTypes: [],
    startTime: typeof wanted.startTime === 'string' ? wanted.startTime : undefined,
    isRoundTrip: wanted.roundTrip === true,
    returnTime: typeof wanted.returnTime === 'string' ? wanted.returnTime : undefined,
    rental:
      fareProductType === 'RENTAL'
        ? {
            duration: Number(wanted.estimatedRentalDuration) || 3600,
            distance: Number(wanted.estimatedRentalDistance) || 10_000,
          }
        : undefined,
  };
}

async function searchRide({ body, query }: MockRequest) {
  const wanted = tripOf(body);
  if (!wanted) return refused(400, 'INVALID_REQUEST', 'The search has no pickup');
  const trip = { ...wanted, journeys: await journeysForRideSearch(fieldsOf(body.contents)) };
  // Filed in any case, so that the results can be asked for also when the engine stays with
  // another ride.
  const { searchId } = mockSearches.add(trip);
  // A look at other fares leaves a running ride as it is. Drivers are asked until they are called off.
  if (!['ACTIVE_BOOKINGS', 'WAITING_FOR_DRIVER'].includes(statusesOf(mockBookings.current()).flow)) {
    // Puts a finished booking away before the new trip takes its place.
    mockBookings.keepFinished();
    mockTrip.set(trip);
    scenarioEngine.setState('SEARCHING', { searchId });
  }
  // Built after the phase was set, as the results that may come along move it on to
  // ESTIMATES_READY.
  return {
    searchId,
    routeInfo: routeInfoOf(await tripRoad(trip)),
    searchExpiry: later(SEARCH_MS),
    hasAlternates: hasWalks(trip),
    results:
      firstFaresCome.get() && query.get('enableSyncSearch') === 'true'
        ? await firstResultsOf(searchId)
        : undefined,
  };
}

const cash = {
  collectedBy: 'BPP',
  id: 'payment-cash',
  paymentInstrument: { instrumentType: 'Cash' },
  paymentType: 'ON_FULFILLMENT',
};

async function resultsOf({ params, state }: Pick<MockRequest, 'params' | 'state'>) {
  // The leg's trip has to be filed before the lookup below, which would otherwise not have it
  // under this id.
  const legTrip = tripOfTaxiLeg(params.searchId);
  // A journey's taxi leg brings its own id, and is booked like any other search.
  if (legTrip) mockSearches.add(legTrip, params.searchId);
  const { searchId, estimateId, trip } = mockSearches.find(params.searchId);
  // Results of a search that isn't current are given without touching the phase, so a look at
  // other fares can't disturb a ride.
  if (state.currentPhase === 'SEARCHING' && state.searchId === searchId) {
    scenarioEngine.setState('ESTIMATES_READY', { estimateId });
  }
  // Round trips, rentals and other kinds have fixed quotes instead of estimates, and so does a
  // one-way trip for later while rides for later aren't offered.
  const isFixed = trip.kind !== 'ONE_WAY' || (startsLater(trip) && !laterIsOffered.get());
  const found = { name: state.name, estimateId };
  const fares = isFixed
    ? { estimates: [], quotes: await fixedQuotesOf(trip, found) }
    : withAirportFares(trip, await estimatesOf(trip, found));
  // Added to the quotes of a one-way trip, whether its own fares are fixed or estimates.
  const others = hasMixedFares.get() && trip.kind === 'ONE_WAY' ? await mixedFaresOf(trip, found) : [];
  // `quotes` stands after the spread on purpose: it replaces the list of `fares` with the joined
  // one.
  return {
    allJourneysLoaded: true,
    ...fares,
    quotes: [...fares.quotes, ...others],
    alternateSuggestions: hasWalks(trip) ? await alternatesOf(searchId, trip, state.name) : undefined,
    fromLocation: trip.pickup,
    stops: trip.stops,
    toLocation: trip.drop,
    journey: trip.journeys ?? [],
    paymentMethods: [cash],
  };
}

/** What comes with the search itself: suggestions to walk a little take longer. */
async function firstResultsOf(searchId: string) {
  // Takes the engine's state anew, since the one of the request is from before the search and
  // would not match its id.
  const results = await resultsOf({ params: { searchId }, state: scenarioEngine.getState() });
  // The suggestions are left out here; the app gets them when it asks for the results by the
  // search id.
  return { ...results, alternateSuggestions: undefined };
}

export const getSearchRoutes = () => [
  createRoute('POST', '/rideSearch', searchRide),
  createRoute('GET', '/rideSearch/:searchId/results', resultsOf),
  createRoute('POST', '/rideSearch/suggestedFare', suggestedFareOf),
];
