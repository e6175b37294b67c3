/*
 * Works out what can be bought between two stops and describes each offer as the API's quote. A
 * search becomes an ordered list of transit legs, with the wanted route first, and each leg is
 * then turned into a quote from the rides it contains. Callers find a leg again by its place in
 * that list, so the same search has to give the same order each time. Prices follow the tier and
 * the distance travelled, plus the rise that the search carries.
 */
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { routeDetailOf } from '../transit/answers/journey-answers';
import { categoriesOf } from '../transit/answers/leg-info';
import { stopAnswer } from '../transit/answers/stop-answer';
import { ridesOf, type TransitLeg, transitLeg } from '../transit/journeys/legs';
import { callOf, known, longNameOf, type Network } from '../transit/network/network';
import { apiTierOf, serviceTiers, TRAIN_CLASSES } from '../transit/network/service-tiers';
import {
  alightingStop,
  boardingStop,
  metresOf,
  type Ride,
  wayId,
  waysBetween,
} from '../transit/planner/rides';
import { transitFare, transitPrice } from '../transit/service/fares';

export interface TicketSearch {
  from: string;
  to: string;
  routeCode?: string;
  tier?: string;
  /**
   * Added to the fare of each leg on sale. It is kept per search, so a quote doesn't change its
   * price later.
   */
  fareRise: number;
  /**
   * Lets the wanted route board one stop further on than was asked.
   */
  movesStop: boolean;
}

/**
 * The limit goes by the vehicle type of the first way and is applied after sorting, so the wanted
 * way survives it.
 */
const MOST_WAYS = { BUS: 12, METRO: 1, SUBWAY: 3 };

/**
 * All that is on sale between two stops: each way, and for trains each class. The wanted route comes first.
 */
export function legsOnSale(
  network: Network,
  { from, to, routeCode, tier, fareRise, movesStop }: TicketSearch,
): TransitLeg[] {
  // Only the first ride is compared, and a match on either the route or the tier is enough.
  const isWanted = ([first]: Ride[]) => first?.route.code === routeCode || first?.route.tier === tier;
  // A seat is sold as it was chosen.
  const mayMove = ({ route, from, to }: Ride) =>
    movesStop && route.code === routeCode && !serviceTiers[route.tier].isReserved && from + 1 < to;
  // A ride from stop 3 to 5 becomes 4 to 5, but one from 3 to 4 stays, since it would have no stop
  // left to travel.
  const moved = (ride: Ride) => (mayMove(ride) ? { ...ride, from: ride.from + 1 } : ride);
  // Ways with a reserved seat are left out unless they were asked for. The sort is stable, so the
  // others keep the planner's order among themselves.
  const ways = waysBetween(network, from, to)
    .filter(rides => isWanted(rides) || !rides.some(({ route }) => serviceTiers[route.tier].isReserved))
    .sort((a, b) => Number(isWanted(b)) - Number(isWanted(a)));
  const vehicleType = ways[0]?.[0]?.route.vehicleType ?? 'BUS';
  return ways
    .slice(0, MOST_WAYS[vehicleType])
    .map(rides => rides.map(moved))
    .flatMap(rides =>
      (vehicleType === 'SUBWAY' ? TRAIN_CLASSES : [undefined]).map(trainClass => {
        // Measured on the moved rides, so a later boarding stop can also change the fare.
        const leg = { ...transitLeg(rides, trainClass), metres: metresOf(rides), fareRise };
        const fare = transitFare(leg.tier, leg.metres) + fareRise;
        return { ...leg, fare, highestFare: fare };
      }),
    );
}

/**
 * Operators tell a route in three shapes: the metro in segments, trains with a change
 * in details, others by key alone.
 */
function routeShapeOf(network: Network, { mode }: TransitLeg, rides: Ride[]) {
  // A train without a change falls through to the empty shape and is told by its key alone.
  if (mode === 'Subway' && rides.length > 1)
    return {
      routeDetails: rides.map(ride => ({ ...routeDetailOf(network, ride), color: ride.route.colour })),
    };
  if (mode !== 'Metro') return {};
  return {
    frfsRouteDetails: rides.map(ride => ({
      color: ride.route.colour,
      routeCode: ride.route.code,
      startStationCode: boardingStop(ride).code,
      endStationCode: alightingStop(ride).code,
    })),
  };
}

export function quoteOf(network: Network, leg: TransitLeg, quoteId: string): FRFSQuoteAPIRes {
  const rides = ridesOf(network, leg);
  // Gives the two ends of a ride, without the stops between. With a change, the list of stations
  // therefore holds four entries, two for each ride.
  const stopsOf = (ride: Ride) =>
    [boardingStop(ride), alightingStop(ride)].map(stop => stopAnswer(network, stop));
  // The price of the whole leg; each ride below repeats it and not a share of it.
  const priceWithCurrency = transitPrice(leg.fare);
  const pointOf = ({ lat, lon }: { lat: number; lon: number }) => ({ lat, lon });
  return {
    quoteId,
    price: leg.fare,
    priceWithCurrency,
    categories: categoriesOf(leg),
    distance: leg.metres,
    routeCode: known(rides[0]).route.code,
    routeGroupKey: rides
      .map(ride => `${ride.route.code}:${boardingStop(ride).placeCode}-${alightingStop(ride).placeCode}`)
      .join('|'),
    routeStations: rides.map(ride => ({
      code: ride.route.code,
      shortName: ride.route.shortName,
      longName: longNameOf(ride.route),
      priceWithCurrency,
      startPoint: pointOf(boardingStop(ride)),
      endPoint: pointOf(alightingStop(ride)),
      stations: stopsOf(ride),
      travelTime: callOf(ride.route, ride.to).seconds - callOf(ride.route, ride.from).seconds,
    })),
    stations: rides.flatMap(stopsOf),
    ...routeShapeOf(network, leg, rides),
    ...(leg.mode !== 'Metro' && {
      serviceTierType: apiTierOf(leg.tier),
      serviceTierName: serviceTiers[leg.tier].name,
    }),
    ...(leg.mode === 'Subway' && { providerRouteId: wayId(rides), ticketTypeCode: 'J' }),
  };
}
