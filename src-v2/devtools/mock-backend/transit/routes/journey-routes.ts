/*
 * Plans journeys for a search and serves them again by id. A search body is first read into a
 * wish, which the planner turns into journeys, and the first of these is marked as initiated while
 * the answer is built. Later requests find a journey in the shared store, where its status is
 * kept. The rider's saved preferences are also read and replaced here, and the brief options plan
 * with them.
 */
import { fieldsOf, type JsonObject } from '@/api/codec/decoder';
import {
  decodeMultimodalUserPreferences,
  type MultimodalSearchResp,
  type ViaRouteDetails,
} from '@/api/entities/transit/journey-search';
import { mockClock } from '../../mock-clock';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { railwaySecrets } from '../../tickets/railway-secrets';
import { durationOf, journeyDataOf, journeyInfoOf } from '../answers/journey-answers';
import { findJourneys, type JourneyWish, savedPreferences } from '../journeys/find-journeys';
import type { Place } from '../journeys/legs';
import { type StoredJourney, storedJourneys } from '../journeys/stored-journeys';
import { planJourneys } from '../planner/plan-journeys';
import { alightingStop, boardingStop, metresOf, wayId, waysBetween } from '../planner/rides';
import { transitFare } from '../service/fares';
import type { World } from '../world';
import { notFound, worldRoute } from './world-route';

const SEARCH_MS = 15 * 60_000;

/**
 * Takes the first part of the address that isn't empty, so a blank title falls through to the
 * building, then the street, then the area, and last to the given fallback. Without a readable
 * point there is no place at all.
 */
function placeIn(value: unknown, untitled: string): Place | undefined {
  const { gps, address } = fieldsOf(value);
  const { title, building, street, area } = fieldsOf(address);
  const point = pointIn(gps);
  return point && { ...point, title: String(title || building || street || area || untitled) };
}

/**
 * Gives nothing unless both ends have a point, which callers treat as a search that can't be made.
 */
export function wishIn(wanted: JsonObject): JourneyWish | undefined {
  const [origin, destination] = [placeIn(wanted.origin, 'Start'), placeIn(wanted.destination, 'Destination')];
  if (!origin || !destination) return undefined;
  const {
    originStopCode: fromCode,
    destinationStopCode: toCode,
    routeCode,
    userPreferredServiceTier: tier,
  } = wanted;
  // The stops count only as a pair. If either code is missing, the route and the tier are dropped
  // too, and the wish is simply from door to door.
  if (typeof fromCode !== 'string' || typeof toCode !== 'string') return { origin, destination };
  return {
    origin,
    destination,
    stops: { fromCode, toCode, routeCode, tier, isStopToStop: wanted.firstMileRemoved === true },
  };
}

/** The ways that the train leg of a journey could take. */
function viaRoutesOf({ network }: World, journey: StoredJourney | undefined): ViaRouteDetails[] {
  // Only the first train leg is looked at. The check after it covers a journey without one and
  // also narrows the type, so that the tier and stops can be read.
  const leg = journey?.legs.find(({ mode }) => mode === 'Subway');
  if (leg?.mode !== 'Subway') return [];
  // The class stays that of the leg while the distance is each way's own, so a longer way can show
  // another fare.
  return waysBetween(network, leg.from.stopCode ?? '', leg.to.stopCode ?? '').map(rides => ({
    distance: metresOf(rides),
    fare: transitFare(leg.tier, metresOf(rides)),
    routeCode: wayId(rides),
    viaPoints: rides.map(ride => [boardingStop(ride).code, alightingStop(ride).code]),
  }));
}

/**
 * Only a new journey moves on. Repeating the call, or making it for a journey that is further
 * along, returns it unchanged and never sets its status back.
 */
const initiate = (journey: StoredJourney) =>
  journey.status === 'NEW' ? storedJourneys.save({ ...journey, status: 'INITIATED' }) : journey;

async function search(world: World, { body }: MockRequest) {
  const wish = wishIn(fieldsOf(body.contents));
  if (!wish) return refused(400, 'INVALID_REQUEST', 'The search lacks its origin or its destination');
  const { journeys, warning } = await findJourneys(world, wish);
  // The rank is the position in the planner's order, so the options must be built before anything
  // reorders the list.
  const options = journeys.map((journey, rank) => journeyDataOf(world.network, journey, rank));
  // Only the first journey is initiated, since its full details go out with the search. The others
  // wait for their own initiate request. When nothing was found, the first journey and its details
  // stay undefined, and the search id falls back to the current time.
  const [first] = journeys;
  return {
    crisSdkToken: railwaySecrets.accessToken,
    firstJourney: options[0],
    firstJourneyInfo: first && journeyInfoOf(world.network, initiate(first)),
    journeys: options,
    multimodalWarning: warning,
    searchExpiry: mockClock.iso(SEARCH_MS),
    searchId: `mock-journey-search-${first?.id ?? world.now}`,
    showMultimodalWarning: warning !== undefined,
    viaRoutes: viaRoutesOf(world, first),
  } satisfies MultimodalSearchResp;
}

/**
 * One handler both reads and advances a journey. The step runs before the answer is built, so the
 * answer shows its result, and the default step returns the journey as it is.
 */
const answerJourney =
  (step = (journey: StoredJourney) => journey) =>
  ({ network }: World, { params }: MockRequest) => {
    const journey = storedJourneys.get(params.journeyId);
    return journey ? journeyInfoOf(network, step(journey)) : notFound('journey');
  };

/**
 * Sends only durations and modes, without journey ids, so an option can't be opened from this
 * answer. The titles are blank because the answer doesn't show them.
 */
async function briefOptions(world: World, { body }: MockRequest) {
  const [from, to] = [pointIn(body.sourceLatLong), pointIn(body.destLatLong)];
  if (!from || !to) return refused(400, 'INVALID_REQUEST', 'The trip lacks one of its ends');
  const journeys = await planJourneys(
    world,
    { ...from, title: '' },
    { ...to, title: '' },
    savedPreferences.get(),
  );
  return {
    options: journeys.map(legs => ({
      duration: durationOf(legs, world.now),
      travelModes: legs.map(leg => leg.mode),
    })),
  };
}

function savePreferences({ body }: MockRequest) {
  // Decoding comes before saving, so a body that is refused leaves the earlier preferences in
  // place.
  const preferences = decodeMultimodalUserPreferences(body);
  if (!preferences.ok) return refused(400, 'INVALID_REQUEST', preferences.reason);
  savedPreferences.set(preferences.value);
  return { result: 'Success' };
}

export const journeyRoutes = [
  worldRoute('POST', '/multimodalSearch', search),
  worldRoute('POST', '/multimodal/:journeyId/initiate', answerJourney(initiate)),
  worldRoute('GET', '/multimodal/:journeyId/booking/info', answerJourney()),
  worldRoute('POST', '/multimodal/transitOptions/lite', briefOptions),
  createRoute('GET', '/multimodal/user/preferences', savedPreferences.get),
  createRoute('POST', '/multimodal/user/preferences', savePreferences),
];
