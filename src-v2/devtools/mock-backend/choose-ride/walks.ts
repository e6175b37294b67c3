/*
 * Suggests rides that cost the rider a short walk at the pickup, the drop or both. Each walk is
 * the parent trip with its ends moved to a corner, added as a search of its own, so it has its own
 * estimates and route. Walks come either as alternates to a search, spread over two answers, or
 * one at a time for points that the app names.
 */
import type { LatLong } from '@/app/session/places';
import { bearingDegrees, destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { addressAt } from '../city/address-at';
import { isAtAirport } from '../city/airport-zone';
import { onRoad } from '../city/roads';
import { type MockRequest, refused } from '../mock-routes';
import { pointIn } from '../point-in';
import { estimatesOf } from '../ride/estimates';
import { mockSearches } from '../ride/mock-searches';
import { type MockTrip, type TripPlace, tripRoad } from '../ride/mock-trip';
import { suggestsWalks, walkPricingFails } from '../ride/ride-switches';
import { routeInfoOf } from '../ride/route-info';
import type { ScenarioName } from '../scenarios';

/**
 * The length aimed for. `onRoad` settles the final point, so the distances sent to the app are
 * measured afresh.
 */
const WALK_METRES = 230;

/**
 * A trip that already has walked ends gets no further walks, so walks don't pile up on walks.
 */
export const hasWalks = (trip: MockTrip) =>
  suggestsWalks.get() &&
  trip.kind === 'ONE_WAY' &&
  !!trip.drop &&
  !trip.walkedEnds &&
  !isAtAirport(trip.pickup);

const cornerNear = (place: LatLong, towards: LatLong) =>
  onRoad(destinationPoint(place, bearingDegrees(place, towards), WALK_METRES));

/**
 * An end without a corner stays as it is. A moved end is titled with the first part of its new
 * address, such as “4th Cross Road”, and has no title outside the served cities.
 */
const movedTo = async (place: TripPlace, corner?: LatLong) =>
  corner ? { ...place, ...corner, title: (await addressAt(corner))?.parts[0]?.[0] } : place;

/** The same ride from or to a point around the corner, as a search of its own. */
async function walkOf(
  parentId: string,
  trip: MockTrip,
  name: ScenarioName,
  pickup?: LatLong,
  drop?: LatLong,
) {
  const kind = pickup && drop ? 'BOTH' : pickup ? 'PICKUP' : 'DROP';
  const walked: MockTrip = {
    ...trip,
    walkedEnds: kind === 'BOTH' ? 2 : 1,
    pickup: await movedTo(trip.pickup, pickup),
    drop: trip.drop && (await movedTo(trip.drop, drop)),
  };
  // The second argument depends only on the kind and the parent, as in `walk-BOTH-s1`, so it is
  // the same whenever this walk is asked for again.
  const { searchId, estimateId } = mockSearches.add(walked, `walk-${kind}-${parentId}`);
  return {
    searchId,
    kind,
    estimates: await estimatesOf(walked, { name, estimateId }),
    routeInfo: routeInfoOf(await tripRoad(walked)),
    suggestedPickup: pickup,
    walkDistanceToPickup: pickup && Math.round(distanceMetres(trip.pickup, pickup)),
    suggestedDrop: drop,
    walkDistanceFromDrop: drop && trip.drop && Math.round(distanceMetres(trip.drop, drop)),
  };
}

/**
 * Searches that have had their first answer. Nothing is taken out, so from the second answer on a
 * search has all its walks.
 */
const answered = new Set<string>();

/** The first answer has the walk to a pickup only; the other walks come late. */
export async function alternatesOf(searchId: string, trip: MockTrip, name: ScenarioName) {
  const end = trip.drop ?? trip.pickup;
  // Each corner lies from its own end towards the other end of the trip.
  const [pickup, drop] = await Promise.all([cornerNear(trip.pickup, end), cornerNear(end, trip.pickup)]);
  // Has to be read before the id is added, or the first answer would already count as complete.
  const allLoaded = answered.has(searchId);
  answered.add(searchId);
  const first = { ...(await walkOf(searchId, trip, name, pickup)), isDefault: true };
  const late = allLoaded
    ? [walkOf(searchId, trip, name, undefined, drop), walkOf(searchId, trip, name, pickup, drop)]
    : [];
  return { allLoaded, alternates: [first, ...(await Promise.all(late))] };
}

/**
 * Prices a walk to points that the app chose, where `alternatesOf` finds the corners itself. The
 * ride's other details come from the parent search.
 */
export async function suggestedFareOf({ body, state }: MockRequest) {
  if (walkPricingFails.get()) return refused(400, 'INVALID_REQUEST', 'No fare for this walk');
  const { searchId, trip } = mockSearches.find(body.parentSearchId);
  return walkOf(searchId, trip, state.name, pointIn(body.suggestedPickup), pointIn(body.suggestedDrop));
}
