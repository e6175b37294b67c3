/*
 * Answers a search by trying ever wider plans until one yields journeys: rides between the stops
 * that the rider chose, then a plan within the saved preferences, then one with any transit, and
 * last a single street leg. The planners give bare lists of legs, which `keep` turns into stored
 * journeys with ids. The switch for the search outcome can leave steps out or force a warning. The
 * estimates of a ride search take the preference step alone, so they get an empty list where a
 * full search would go on.
 */
import type { MultimodalUserPreferences } from '@/api/entities/transit/journey-search';
import type { ApiEnum } from '@/api/enums/api-enums';
import { cityAt, isDrawn } from '../../city/served-cities';
import { storedRecord } from '../../stored-record';
import { serviceTiers } from '../network/service-tiers';
import { earliestArrivals } from '../planner/earliest-arrival';
import { ANY_TRANSIT, journeysAlong, MOST_JOURNEYS, planJourneys } from '../planner/plan-journeys';
import { type Ride, waysBetween } from '../planner/rides';
import { streetModeFor } from '../planner/street-travel';
import { transitSwitches } from '../transit-switches';
import type { World } from '../world';
import { arrivalOf, type Ends, schedule } from './itinerary';
import { isTransit, type Leg, type Place, ridesOf, streetLeg } from './legs';
import { type StoredJourney, storedJourneys } from './stored-journeys';

export const savedPreferences = storedRecord<MultimodalUserPreferences>('transit_preferences', {
  allowedTransitModes: ['Bus', 'Metro', 'Subway', 'Walk', 'Taxi'],
  busTransitTypes: [],
  journeyOptionsSortingType: 'MOST_RELEVANT',
  subwayTransitTypes: [],
});

/** The stops that the rider chose, and perhaps a route or a tier between them. */
interface WantedStops {
  fromCode: string;
  toCode: string;
  routeCode?: unknown;
  tier?: unknown;
  /** Only the ride is wanted, not the way to its stop. */
  isStopToStop: boolean;
}

export interface JourneyWish {
  origin: Place;
  destination: Place;
  stops?: WantedStops;
}

export interface Found {
  journeys: StoredJourney[];
  warning?: ApiEnum<'MultimodalWarning'>;
}

/** Journeys of one mode between the chosen stops: the chosen route or tier first, then by arrival. */
async function betweenStops(
  world: World,
  { fromCode, toCode, routeCode, tier }: WantedStops,
  ends: Ends,
): Promise<Leg[][]> {
  const { network } = world;
  // Judges a way by its first ride alone: 2 for the chosen route and 1 for the chosen tier. A
  // match of both gives 3, and a route match outweighs a tier match.
  const wishesMet = ([first]: Ride[]) =>
    2 * Number(first?.route.code === routeCode) + Number(first?.route.tier === tier);
  // Ways with a ride on a reserved tier are dropped, unless the first ride meets a wish. A rider
  // who asks for such a route or tier by name still gets it.
  const ways = waysBetween(network, fromCode, toCode).filter(
    rides => wishesMet(rides) > 0 || !rides.some(({ route }) => serviceTiers[route.tier].isReserved),
  );
  // No way joins the two places, so the general planner looks for one with changes. Every stop of
  // either place goes in with the same 0, so none is favoured over another.
  if (ways.length === 0) {
    const stopsAt = (code: string) => new Map(network.stopsOfPlace(code).map(stop => [stop, 0]));
    // The first stop at the start decides the one mode of the whole search. If the code has no
    // stops this is undefined, which no route's vehicle type equals, so nothing is found.
    const vehicleType = network.stopsOfPlace(fromCode)[0]?.vehicleType;
    ways.push(
      ...earliestArrivals(world, {
        starts: stopsAt(fromCode),
        ends: stopsAt(toCode),
        mayUse: route => route.vehicleType === vehicleType && !serviceTiers[route.tier].isReserved,
      }),
    );
  }
  // The journeys come back as legs, so their rides are looked up again to score them by the same
  // rule as the ways.
  const score = (legs: Leg[]) => wishesMet(legs.filter(isTransit).flatMap(leg => ridesOf(network, leg)));
  const journeys = await journeysAlong(world, ways, ends, savedPreferences.get());
  // The score decides and arrival only breaks ties: a journey on the chosen route that arrives at
  // 10:20 stands before one without a match at 10:05. The list is cut after sorting, so that a
  // late but chosen route isn't lost.
  return journeys.sort((a, b) => score(b) - score(a) || arrivalOf(a) - arrivalOf(b)).slice(0, MOST_JOURNEYS);
}

/**
 * Stores the plans with the world's present time as their start. The callers must hand on what
 * this returns, since only the stored journeys have ids.
 */
const keep = ({ now }: World, journeys: Leg[][], ends: Ends, isPreferred = true) =>
  storedJourneys.add(journeys.map(legs => ({ ...ends, legs, startsAt: now, isPreferred })));

/** Journeys within the rider's preferences, as they stand among the estimates of a ride search. */
export async function preferredJourneys(
  world: World,
  { origin, destination }: JourneyWish,
): Promise<StoredJourney[]> {
  if (transitSwitches.searchOutcome.get() === 'nothing') return [];
  return keep(world, await planJourneys(world, origin, destination, savedPreferences.get()), {
    origin,
    destination,
  });
}

/** What comes closest to the wish, with a warning where that isn't what was asked for. */
export async function findJourneys(
  world: World,
  { origin, destination, stops }: JourneyWish,
): Promise<Found> {
  const outcome = transitSwitches.searchOutcome.get();
  // An end outside the drawn cities gives an empty answer without a warning, and not even a street
  // leg is tried.
  if (outcome === 'nothing' || [origin, destination].some(place => !isDrawn(cityAt(place))))
    return { journeys: [] };
  const ends = { origin, destination };

  if (stops && outcome === 'journeys') {
    // Without ends no walk or taxi is joined on, and the journey is stored without an origin,
    // which marks it as a ticket from stop to stop.
    const ownEnds = stops.isStopToStop ? {} : ends;
    const journeys = await betweenStops(world, stops, ownEnds);
    if (journeys.length > 0) return { journeys: keep(world, journeys, ownEnds) };
  }
  // This forced outcome skips both transit plans, so the search falls through to the street leg
  // and its warning.
  if (outcome !== 'NoPublicTransportRoutes') {
    const preferred = await planJourneys(world, origin, destination, savedPreferences.get());
    // A forced outcome is itself the warning. Otherwise, a rider who chose stops gets here only
    // when nothing was found between them, and is told so; without chosen stops there is no
    // warning.
    const warning = outcome !== 'journeys' ? outcome : stops && 'NoSingleModeRoutes';
    if (preferred.length > 0) return { journeys: keep(world, preferred, ends), warning };

    const others = await planJourneys(world, origin, destination, ANY_TRANSIT);
    // These break the saved preferences, so they are stored with `isPreferred` false as well as
    // being announced by the warning.
    if (others.length > 0)
      return { journeys: keep(world, others, ends, false), warning: 'NoUserPreferredFirstJourney' };
  }
  // `schedule` gives undefined only for a transit leg that finds no trip, so this lone street leg
  // always gets its times.
  const byStreet = await schedule(world, [
    streetLeg(streetModeFor(origin, destination), origin, destination),
  ]);
  return { journeys: keep(world, byStreet ? [byStreet] : [], ends), warning: 'NoPublicTransportRoutes' };
}
