/*
 * Turns a stored journey into the two shapes the app asks for: a brief offer in a search's
 * results, and the full journey with everything its legs tell. Both take their totals from the
 * same stored legs, so distance, duration and fares agree between the two. The full answer builds
 * its legs through `legInfoOf` first, may then strip their fares, and derives the combined ticket
 * code from the finished legs.
 */
import type { LegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyData, JourneyLeg, RouteDetail } from '@/api/entities/transit/transit-options';
import type { LatLong } from '@/app/session/places';
import { getTicketsFromLegs } from '@/transit/legs/leg-tickets';
import { drawnCity } from '../../city/served-cities';
import { hasPassFor } from '../../passes/held-passes';
import { ticketSwitches } from '../../tickets/ticket-switches';
import { arrivalOf, sumOf } from '../journeys/itinerary';
import { isTransit, type Leg, ridesOf } from '../journeys/legs';
import { legIdOf, type StoredJourney } from '../journeys/stored-journeys';
import type { Network } from '../network/network';
import { apiTierOf } from '../network/service-tiers';
import { alightingStop, boardingStop, type Ride, wayId } from '../planner/rides';
import { transitPrice } from '../service/fares';
import { transitSwitches } from '../transit-switches';
import { alternatesOf, inMetres, iso, legInfoOf, secondsOf } from './leg-info';

/**
 * Copies the two coordinates alone, so that the other fields of a stop or place stay out of the
 * answer.
 */
const pointOf = ({ lat, lon }: LatLong): LatLong => ({ lat, lon });

/** Seconds from the start to the arrival, waits included. */
export const durationOf = (legs: readonly Leg[], startsAt: number) =>
  Math.round((arrivalOf(legs) - startsAt) / 1000);

export function routeDetailOf(network: Network, ride: Ride): RouteDetail {
  const [from, to] = [boardingStop(ride), alightingStop(ride)];
  // `color` carries the line's short name, and `colorCode` the colour itself. The ride's own
  // number comes first among the alternates, since `alternatesOf` leaves it out.
  return {
    alternateShortNames: [ride.route.shortName, ...alternatesOf(network, ride)],
    color: ride.route.shortName,
    colorCode: ride.route.colour,
    fromStationCode: from.code,
    fromStationLatLong: pointOf(from),
    fromStationPlatformCode: from.platform,
    routeCode: ride.route.code,
    toStationCode: to.code,
    toStationLatLong: pointOf(to),
    toStationPlatformCode: to.platform,
  };
}

function journeyLegOf(network: Network, journeyId: string, leg: Leg, order: number): JourneyLeg {
  // A street leg has no rides: its `routeDetails` are empty and both colour fields undefined. Its
  // `journeyLegId` falls back to the leg's own id when `wayId` gives nothing, and `||` lets an
  // empty text count as nothing.
  const rides = isTransit(leg) ? ridesOf(network, leg) : [];
  const routeDetails = rides.map(ride => routeDetailOf(network, ride));
  return {
    color: routeDetails[0]?.color,
    colorCode: routeDetails[0]?.colorCode,
    distance: inMetres(leg.metres),
    duration: secondsOf(leg),
    estimatedMaxFare: leg.highestFare,
    estimatedMinFare: leg.fare,
    fromLatLong: pointOf(leg.from),
    fromStationCode: leg.from.stopCode,
    journeyLegId: wayId(rides) || legIdOf(journeyId, order),
    journeyLegOrder: order,
    journeyMode: leg.mode,
    routeDetails,
    serviceTypes: isTransit(leg) && leg.mode !== 'Metro' ? [apiTierOf(leg.tier)] : undefined,
    toLatLong: pointOf(leg.to),
    toStationCode: leg.to.stopCode,
  };
}

/** A journey as a search offers it. The lower its `rank`, the better it is. */
export const journeyDataOf = (
  network: Network,
  { id, legs, startsAt, isPreferred }: StoredJourney,
  rank: number,
): JourneyData => ({
  distance: inMetres(sumOf(legs, 'metres')),
  duration: durationOf(legs, startsAt),
  endTime: iso(arrivalOf(legs)),
  hasPreferredServiceTier: isPreferred,
  hasPreferredTransitModes: isPreferred,
  journeyId: id,
  journeyLegs: legs.map((leg, order) => journeyLegOf(network, id, leg, order)),
  modes: legs.map(leg => leg.mode),
  relevanceScore: rank + 1,
  startTime: iso(startsAt),
  totalMaxFare: sumOf(legs, 'highestFare'),
  totalMinFare: sumOf(legs, 'fare'),
});

/** The codes of a journey's metro and bus tickets as one, each operator's under its own name. */
function combinedCodeOf(legs: JourneyInfoResp['legs']) {
  // The codes are read from the finished answers, not from the stored legs, so a ticket that is
  // still being issued adds none. Unless both metro and bus have a code, there is nothing to
  // combine.
  const { metro, bus } = getTicketsFromLegs(legs);
  if (!ticketSwitches.combinedCode.get() || metro.length === 0 || bus.length === 0) return undefined;
  // With a text as its pattern, `replace` changes the first slash only: `a/M1231` becomes
  // `a<FSP>M1231`.
  const cmrl = metro.map(code => ({ ticketData: [code.replace('/', '<FSP>')] }));
  // It travels as plain JSON, and becomes a text only in the app's decoder.
  return { cmrl, bus } as unknown as string;
}

function withoutFare(leg: LegInfo): LegInfo {
  const { tag, contents } = leg.legExtraInfo;
  // The cast is needed because spreading `contents` loses the tie between each tag and its own
  // kind of contents. The leg is copied, so the one passed in keeps its fares.
  const legExtraInfo = { tag, contents: { ...contents, categories: undefined } } as LegExtraInfo;
  return { ...leg, legExtraInfo, estimatedMinFare: undefined, estimatedMaxFare: undefined };
}

/** A journey with all that its legs tell. */
export function journeyInfoOf(network: Network, journey: StoredJourney): JourneyInfoResp {
  const { legs, startsAt } = journey;
  // Taken once, before the loop, so that all legs of one answer are alike: either every leg has
  // its fare or none has.
  const isPriced = !transitSwitches.faresComeLater.take();
  const legInfos = legs.map((stored, order) => {
    // The check for a bus comes first because street legs have no tier to look up a pass for.
    const hasApplicablePasses = stored.mode === 'Bus' && hasPassFor(apiTierOf(stored.tier));
    const leg = { ...legInfoOf(network, journey, order), hasApplicablePasses };
    return isPriced ? leg : withoutFare(leg);
  });
  // The distance adds up the legs, while the duration runs from the start to the last arrival and
  // so includes waits. Two legs of 10 minutes with a wait of 5 between them make 1500 seconds.
  return {
    createdAt: iso(journey.createdAt),
    endTime: iso(arrivalOf(legs)),
    estimatedDistance: inMetres(sumOf(legs, 'metres')),
    estimatedDuration: durationOf(legs, startsAt),
    estimatedMaxFare: transitPrice(sumOf(legs, 'highestFare')),
    estimatedMinFare: transitPrice(sumOf(legs, 'fare')),
    isSingleMode: !journey.origin,
    journeyId: journey.id,
    journeyStatus: journey.status,
    legs: legInfos,
    merchantOperatingCityName: drawnCity()?.name,
    paymentOrderShortId: journey.orderId,
    startTime: iso(startsAt),
    unifiedQRV2: combinedCodeOf(legInfos),
  };
}
