/*
 * Changes one leg of a stored journey, or lists what it could be changed to. Every change takes
 * the same path: the leg is found, a change function gives its replacement, the neighbours are
 * connected to it, the whole is scheduled from now, and only then is the journey saved. Change
 * functions refuse by returning undefined and leave the saving to that path. The lists send out
 * ids made from tiers and ways, and the changes compare against ids made the same way, so both
 * sides must keep building them alike.
 */
import type { JsonObject } from '@/api/codec/decoder';
import type { AvailableRoutesByTier, JourneyLegOption } from '@/api/entities/transit/leg-options';
import { addressAt } from '../../city/address-at';
import { type MockRequest, refused } from '../../mock-routes';
import { tierOfEstimate } from '../../ride/estimates';
import { arrivalAndDeparture, secondsUntil } from '../answers/clock-text';
import { journeyInfoOf } from '../answers/journey-answers';
import { inMetres, quoteIdOf, secondsOf, viaOf } from '../answers/leg-info';
import { connect, schedule, scheduleTransitLeg } from '../journeys/itinerary';
import { isTransit, type Leg, type Place, ridesOf, type TransitLeg, transitLeg } from '../journeys/legs';
import { legIdOf, type StoredJourney, storedJourneys } from '../journeys/stored-journeys';
import { bookingOfLeg } from '../live/taxi-leg';
import { groupBy, known, type Network } from '../network/network';
import { apiTierOf, serviceTiers, type TierType, TRAIN_CLASSES } from '../network/service-tiers';
import { alightingStop, boardingStop, metresOf, type Ride, wayId, waysBetween } from '../planner/rides';
import { transitFare, transitPrice } from '../service/fares';
import { sourceOf } from '../service/vehicles';
import { transitSwitches } from '../transit-switches';
import type { World } from '../world';
import { nextArrivals } from './departure-routes';
import { notFound, worldRoute } from './world-route';

const LEG = '/multimodal/:journeyId/order/:legOrder';

/** The journey and the leg's order stand in the address or in the body. */
function legOf({ params, body }: MockRequest) {
  // The address wins over the body where both name the journey or the leg. The order is an index
  // from zero into the legs, and one that is missing or out of range finds no leg.
  const journey = storedJourneys.get(params.journeyId ?? body.journeyId);
  const leg = journey?.legs[Number(params.legOrder ?? body.legOrder)];
  return journey && leg && { journey, leg };
}

const waysOf = (network: Network, { from, to }: TransitLeg) =>
  waysBetween(network, from.stopCode ?? '', to.stopCode ?? '');
/**
 * Relies on a way having at least one ride. A way with several rides is represented by its first,
 * which is the one the rider boards next.
 */
const firstRide = (rides: Ride[]) => known(rides[0]);
const arrivalsFor = (world: World, { route, from }: Ride) => nextArrivals(world, { route, at: from });

/** The leg along the first of its ways that fits. */
function rerouted(network: Network, leg: Leg, fits: (rides: Ride[]) => boolean): Leg | undefined {
  // Searches between the leg's present stops, so rerouting never moves its ends. A street leg has
  // no ways and gives undefined, which ends up as a refusal.
  const rides = isTransit(leg) ? waysOf(network, leg).find(fits) : undefined;
  return rides && transitLeg(rides, isTransit(leg) ? leg.tier : undefined);
}

/** Gives the leg as the request wants it; nothing when it can't be so. */
type Change = (
  leg: Leg,
  body: JsonObject,
  network: Network,
  legId: string,
) => Leg | undefined | Promise<Leg | undefined>;

/**
 * The title is the first piece of the address found at the point, or blank when no address is
 * found.
 */
async function placeOfRider({ lat, lon }: JsonObject): Promise<Place> {
  const point = { lat: Number(lat), lon: Number(lon) };
  return { ...point, title: (await addressAt(point))?.parts[0]?.[0] ?? '' };
}

/**
 * Swaps walking and taking a taxi, so a transit leg or any other mode is refused. The search count
 * goes up each time, from none to 1 and then to 2. Tracking is cleared because it belonged to the
 * previous way of travelling. The id of a booking the leg has now is kept as forgotten, and
 * without one the earlier forgotten id stays.
 */
const switchMode: Change = async (leg, { newMode, startLocation }, _, legId) =>
  !isTransit(leg) && (newMode === 'Walk' || newMode === 'Taxi')
    ? {
        ...leg,
        mode: newMode,
        isSkipped: false,
        searches: (leg.searches ?? 0) + 1,
        startsFrom: startLocation ? await placeOfRider(startLocation as JsonObject) : leg.startsFrom,
        tracking: undefined,
        forgottenBookingId: bookingOfLeg(leg, legId)?.state.bookingId ?? leg.forgottenBookingId,
      }
    : undefined;

/**
 * Only the taxi tier changes. An estimate that matches no tier is refused, as is a leg that isn't
 * a taxi.
 */
const switchTaxi: Change = (leg, { estimateId }) => {
  const tier = tierOfEstimate(String(estimateId));
  return leg.mode === 'Taxi' && tier ? { ...leg, taxiTier: tier.type } : undefined;
};

/** A bus ticket holds for every route between its stops. */
const switchRoute: Change = (leg, { routeCode }, network) => {
  // Rerouting builds a fresh leg, which would lose the tickets and the booking status, so both are
  // copied over from the old one.
  const changed = rerouted(network, leg, rides => firstRide(rides).route.code === routeCode);
  return changed && isTransit(leg)
    ? { ...changed, tickets: leg.tickets, bookingStatus: leg.bookingStatus }
    : undefined;
};

/**
 * Compares the id of the entire way, not just its first route, so ways that differ only after a
 * change of trains stay distinct. The id is the journeyLegId that similarLegs sends out.
 */
const switchWay: Change = (leg, { journeyLegId }, network) =>
  rerouted(network, leg, rides => wayId(rides) === journeyLegId);

/**
 * A train's class is a property of the leg, so its way stays and only the tier is replaced.
 * Elsewhere the tier belongs to the route, so choosing one moves the leg to the first way whose
 * first route has it.
 */
const switchTier: Change = (leg, { quoteId }, network) => {
  if (leg.mode !== 'Subway')
    return rerouted(network, leg, rides => quoteIdOf(firstRide(rides).route.tier) === quoteId);
  const tier = TRAIN_CLASSES.find(trainClass => quoteIdOf(trainClass) === quoteId);
  return tier && { ...leg, tier };
};

const changeStops: Change = (leg, { newSourceStopCode, newDestinationStopCode }, network) => {
  if (!isTransit(leg)) return undefined;
  // A stop that the request leaves out keeps its present value, so either end can be moved alone.
  const ways = waysBetween(
    network,
    String(newSourceStopCode ?? leg.from.stopCode),
    String(newDestinationStopCode ?? leg.to.stopCode),
  );
  // A bus leg stays on its current route if that still joins the new stops. Otherwise, and for
  // trains, the first way found is taken.
  const rides =
    ways.find(way => leg.mode === 'Bus' && firstRide(way).route.code === leg.rides[0]?.routeCode) ?? ways[0];
  const changed = rides && transitLeg(rides, leg.tier);
  // New stops could lead to another kind of vehicle. Such a result is refused, so this request
  // never changes the mode.
  return changed?.mode === leg.mode ? changed : undefined;
};

/** Changes one leg. The legs around it follow its stops, and all get the next departures from now. */
const changing =
  (change: Change, answer: (network: Network, journey: StoredJourney) => object = journeyInfoOf) =>
  async (world: World, request: MockRequest) => {
    const found = legOf(request);
    if (!found) return notFound('leg');
    const { journey, leg } = found;
    // The conditions run from left to right, so the change isn't tried once an earlier one fails.
    // A leg with a booking status accepts only a change of route. That exception compares the
    // function itself, so switchRoute must be passed to changing directly and not wrapped.
    const changed =
      !transitSwitches.refuseLegChange.take() &&
      (!leg.bookingStatus || change === switchRoute) &&
      (await change(leg, request.body, world.network, legIdOf(journey.id, journey.legs.indexOf(leg))));
    // Only the chosen leg is replaced, found by identity. Connecting comes before scheduling
    // because the times depend on where the neighbouring legs now begin and end. A refused change
    // and a failed schedule both leave this without legs, and so share one refusal.
    const legs =
      changed &&
      (await schedule(
        world,
        connect(
          journey.legs.map(other => (other === leg ? changed : other)),
          journey,
        ),
      ));
    if (!legs)
      return refused(400, 'JOURNEY_LEG_CANNOT_BE_SWITCHED', 'This part of the journey cannot be changed');
    // Saving is the last step, so a refusal leaves the stored journey as it was. The start moves
    // to now, to match the new times.
    return answer(world.network, storedJourneys.save({ ...journey, legs, startsAt: world.now }));
  };

/**
 * Guards the lists of options, which make sense only for transit. A street leg is answered as not
 * found.
 */
const aboutTransitLeg =
  (answer: (world: World, leg: TransitLeg) => object) => (world: World, request: MockRequest) => {
    const leg = legOf(request)?.leg;
    return leg && isTransit(leg) ? answer(world, leg) : notFound('leg');
  };

/**
 * Sums up all ways of one tier as a single option. The fare and the via text come from the first
 * way alone, while the routes and arrivals cover all of them, so the list of ways must not be
 * empty.
 */
function tierOption(world: World, tier: TierType, ways: Ride[][]): AvailableRoutesByTier {
  const routes = ways.map(rides => firstRide(rides).route);
  // Each way brings its own arrivals, so they are merged and sorted to make the first one the
  // soonest. Arrivals at 10:08 for one route and at 10:03 and 10:12 for another come out as 10:03,
  // 10:08, 10:12. The source of the option is that of the first.
  const arrivals = ways
    .flatMap(rides => arrivalsFor(world, firstRide(rides)))
    .sort((a, b) => a.arrivesAt - b.arrivesAt);
  const way = known(ways[0]);
  return {
    availableRoutes: routes.map(route => route.code),
    availableRoutesInfo: routes.map(route => ({
      isLiveTrackingAvailable: sourceOf(route, world.conditions) === 'LIVE',
      routeCode: route.code,
      shortName: route.shortName,
    })),
    fare: transitPrice(transitFare(tier, metresOf(way))),
    nextAvailableBuses: arrivals.map(({ arrivesAt }) => secondsUntil(arrivesAt, world.now)),
    nextAvailableTimings: arrivals.map(({ arrivesAt }) => arrivalAndDeparture(arrivesAt, world.now)),
    quoteId: quoteIdOf(tier),
    serviceTier: apiTierOf(tier),
    serviceTierDescription: serviceTiers[tier].description,
    serviceTierName: serviceTiers[tier].name,
    source: arrivals[0]?.source ?? 'GTFS',
    via: viaOf(way),
  };
}

function tierOptions(world: World, leg: TransitLeg) {
  // Every train class is offered on the leg's present rides, so those options share their
  // departures and differ in fare and class.
  if (leg.mode === 'Subway')
    return { options: TRAIN_CLASSES.map(tier => tierOption(world, tier, [ridesOf(world.network, leg)])) };
  // Here the tiers come from the routes that join the stops, so a tier without such a route isn't
  // offered.
  const byTier = groupBy(waysOf(world.network, leg), rides => firstRide(rides).route.tier);
  return { options: [...byTier].map(([tier, ways]) => tierOption(world, tier as TierType, ways)) };
}

function similarLegs(world: World, leg: TransitLeg) {
  const journeyLegsInfo = waysOf(world.network, leg).flatMap((rides): JourneyLegOption[] => {
    // Each way is timed as if the rider left now. One that can't be scheduled is dropped from the
    // list, since it would have no duration to show.
    const timed = scheduleTransitLeg(world, transitLeg(rides, leg.tier), world.now);
    if (!timed) return [];
    // The arrival times are those of the first ride only, while the route names and stop pairs
    // cover every ride. Their order counts from 1, unlike the leg order in the address.
    const option = {
      arrivalTimes: arrivalsFor(world, firstRide(rides)).map(({ arrivesAt }) =>
        secondsUntil(arrivesAt, world.now),
      ),
      availableRoutes: rides.map(({ route }) => route.shortName),
      distance: inMetres(timed.metres),
      duration: secondsOf(timed),
      fare: timed.fare,
      journeyLegId: wayId(rides),
      providerRouteId: wayId(rides),
      routeDetails: rides.map((ride, i) => ({
        fromStopCode: boardingStop(ride).placeCode,
        subLegOrder: i + 1,
        toStopCode: alightingStop(ride).placeCode,
      })),
    };
    return [option];
  });
  return { allLegsLoaded: true, journeyLegsInfo };
}

/**
 * Changes answer with the updated journey, apart from the change of stops, which only confirms
 * that it was made.
 */
export const legRoutes = [
  worldRoute('POST', '/multimodal/:journeyId/switch', changing(switchMode)),
  worldRoute('POST', '/multimodal/switch/route', changing(switchRoute)),
  worldRoute('POST', `${LEG}/switchTaxi`, changing(switchTaxi)),
  worldRoute('POST', `${LEG}/switchFRFSTier`, changing(switchTier)),
  worldRoute('POST', `${LEG}/switchJourneyLeg`, changing(switchWay)),
  worldRoute(
    'POST',
    `${LEG}/changeStops`,
    changing(changeStops, () => ({ stationsChanged: true })),
  ),
  worldRoute('GET', `${LEG}/getLegTierOptions`, aboutTransitLeg(tierOptions)),
  worldRoute('GET', `${LEG}/similarJourneyLegs`, aboutTransitLeg(similarLegs)),
];
