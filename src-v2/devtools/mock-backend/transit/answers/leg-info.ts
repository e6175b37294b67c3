/*
 * Builds the answer for a single leg of a stored journey. `legInfoOf` is the way in: it gathers
 * the fields that all modes share, then adds either a street leg's ends and taxi ride or a transit
 * leg's categories, tickets, stops and gates. Whether a paid ticket has its code yet is judged by
 * the mock clock at each call, and `isBeingIssued` decides it for both the ticket fields and the
 * booking status, so the two change together.
 */
import type { Location } from '@/api/entities/places/places';
import type { LegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { LegInfo, MultiModalLegGate } from '@/api/entities/transit/journeys';
import type { LegRefundInfo, LegRouteInfo, LegServiceTier } from '@/api/entities/transit/transit-bookings';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { mockClock } from '../../mock-clock';
import { mockRider } from '../../mock-rider';
import { idOf } from '../../ride/estimates';
import { driverOf } from '../../ride/mock-drivers';
import { tierOfType } from '../../ride/vehicle-tiers';
import { RESCHEDULES, seatLabelOf } from '../../tickets/seat-plan';
import {
  isTransit,
  type Leg,
  type MockRefund,
  type Place,
  ridesOf,
  type StreetLeg,
  type TransitLeg,
} from '../journeys/legs';
import { legIdOf, type StoredJourney, searchIdOf } from '../journeys/stored-journeys';
import { taxiLegRide, taxiLegStatus } from '../live/taxi-leg';
import { known, type Network } from '../network/network';
import { apiTierOf, serviceTiers, type TierType } from '../network/service-tiers';
import { alightingStop, boardingStop, directRides, type Ride, wayId } from '../planner/rides';
import { type PassengerCategory, transitFare, transitPrice } from '../service/fares';
import { headwayAt, hourOf } from '../service/trips';
import { tagOnBus, vehicleOf } from '../service/vehicles';
import { stopAnswer } from './stop-answer';

/**
 * Only told to the app as `ticketValidityHours`; the end of a particular ticket comes from its own
 * `validTill`.
 */
const TRAIN_TICKET_HOURS = 3;

/**
 * Also limits what is paid for: `paidFor` adds up these categories, so a count under a category
 * that its mode does not list adds nothing to the sum.
 */
const categoriesOnSale: Record<TransitLeg['mode'], PassengerCategory[]> = {
  Bus: ['ADULT', 'CHILD', 'SENIOR_CITIZEN'],
  Metro: ['ADULT'],
  Subway: ['ADULT', 'CHILD'],
};

/**
 * The text is in UTC, and a time that is not a valid number makes `toISOString` throw.
 */
export const iso = (time: number) => new Date(time).toISOString();
export const inMetres = (value: number) => ({ unit: 'Meter' as const, value });
/**
 * Covers the leg alone, without any wait before it, so the legs' seconds can add up to less than
 * the journey's duration.
 */
export const secondsOf = ({ startsAt, endsAt }: Leg) => Math.round((endsAt - startsAt) / 1000);
/**
 * Depends on the tier alone, which makes a leg's `pricingId` equal to the `quoteId` of its
 * selected tier.
 */
export const quoteIdOf = (tier: TierType) => `mock-quote-${tier}`;

/** The stations at which a way by train changes. */
export const viaOf = (rides: readonly Ride[]) =>
  rides
    .slice(1)
    .map(ride => boardingStop(ride).name)
    .join(', ') || undefined;

/** The numbers of the other lines that lead the same way. */
export const alternatesOf = (network: Network, ride: Ride) =>
  directRides(network, boardingStop(ride).code, alightingStop(ride).code)
    .filter(({ route }) => route !== ride.route && !serviceTiers[route.tier].isReserved)
    .map(({ route }) => route.shortName);

/** A senior citizen's fare is the adult's with a discount; a child has a fare of its own. */
export const categoriesOf = ({ mode, tier, metres, fareRise = 0, tickets }: TransitLeg) =>
  categoriesOnSale[mode].map(category => {
    // The rise is added after any discount, so each passenger pays it in full: with a rise of 5,
    // fares of 20 and 10 become 25 and 15.
    const fareOf = (of: PassengerCategory) => transitPrice(transitFare(tier, metres, of) + fareRise);
    // A senior citizen's `categoryPrice` is the adult's, so that the app can show the discount
    // beside the offered price. Before a purchase one adult is selected and nobody else. The seats
    // of the whole party are listed under ADULT.
    return {
      categoryId: `mock-category-${category}`,
      categoryName: category,
      categoryOfferedPrice: fareOf(category),
      categoryPrice: fareOf(category === 'SENIOR_CITIZEN' ? 'ADULT' : category),
      categorySelectedQuantity: (tickets?.counts ?? { ADULT: 1 })[category] ?? 0,
      seatIds: category === 'ADULT' && tickets?.seatIds?.length ? tickets.seatIds : undefined,
      seatLabels: category === 'ADULT' ? tickets?.seatIds?.map(seatLabelOf) : undefined,
    };
  });

export function refundAnswer({ amount, status, at }: MockRefund, id: string): LegRefundInfo {
  // Spreading `false` adds nothing, so only a successful refund has `arn` and `completedAt`. One
  // made at 08:00 is completed 20 hours later, at 04:00 the next day.
  const paidBack = status === 'SUCCESS' && { arn: `74${at}`, completedAt: iso(at + 20 * 3_600_000) };
  return { id, amount, status, createdAt: iso(at), updatedAt: iso(at), ...paidBack };
}

/** The bus of a booked seat is known from the start; any other from the ticket's activation. */
function bookedBusOf({ tickets, rides, startsAt }: TransitLeg, { route }: Ride) {
  const trip = rides[0]?.trip;
  // Without a booked trip there is no driver or arrival to tell, only the bus that the ticket may
  // have been given since, or undefined.
  if (!tickets?.tripId || !trip) return { fleetNo: tickets?.fleetNo };
  const vehicle = vehicleOf({ route, ...trip }, {});
  const fleetNo = tickets.fleetNo ?? vehicle.number;
  const driver = driverOf(tickets.tripId, undefined);
  // A bus number stored with the ticket takes precedence over the trip's own. `tripStartTime` is
  // the start of the bus's trip, while `bookedStopETA` is the start of the rider's leg plus the
  // delay: 09:00 with a delay of 120 seconds gives 09:02.
  return {
    fleetNo,
    busTagNumber: tagOnBus(fleetNo),
    tripStartTime: [iso(trip.startsAt)],
    // As the departures told it to the rider who chose.
    bookedStopETA: [iso(startsAt + vehicle.delay * 1000)],
    driverName: driver.name,
    driverMobileNumber: driver.phone,
  };
}

/** Paid, and without a code as yet. */
const isBeingIssued = ({ tickets }: TransitLeg) => (tickets?.issuedAt ?? 0) > mockClock.now();

/** The metro's gates want a code for each passenger; a bus or train ticket is one for the whole party. */
function ticketsOf(leg: TransitLeg, legId: string) {
  const { mode, tickets } = leg;
  if (!tickets || isBeingIssued(leg)) return {};
  // All the lists below are made with this and so have equal length: the same position in each
  // describes the same ticket. Three adults on the metro give three entries, a party of three on a
  // bus gives one.
  const each = <T>(make: (number: number) => T) =>
    Array.from({ length: mode === 'Metro' ? (tickets.counts.ADULT ?? 1) : 1 }, (_, i) => make(i + 1));
  // The mode's initial, the last six digits of the time of purchase and the ticket's position: a
  // metro ticket bought at 1700000123456 becomes M1234561, and the next passenger's M1234562.
  const numberOf = (i: number) => `${mode[0]}${tickets.boughtAt % 1_000_000}${i}`;
  return {
    ticketNo: each(numberOf),
    tickets: each(i => `${legId}/${numberOf(i)}`),
    ticketsCreatedAt: each(() => iso(tickets.boughtAt)),
    ticketValidity: each(() => iso(tickets.validTill)),
    refund: tickets.refund && refundAnswer(tickets.refund, `refund-${legId}`),
  };
}

/**
 * Uses the offered prices, so discounts count. Two adults at 30 and a child at 15 make 75.
 */
export const paidFor = (leg: TransitLeg) =>
  transitPrice(
    categoriesOf(leg).reduce(
      (sum, each) => sum + each.categoryOfferedPrice.amount * (each.categorySelectedQuantity ?? 0),
      0,
    ),
  );

const selectedTierOf = ({ tier, fare }: TransitLeg, rides: Ride[]): LegServiceTier => ({
  fare: transitPrice(fare),
  quoteId: quoteIdOf(tier),
  serviceTierDescription: serviceTiers[tier].description,
  serviceTierName: serviceTiers[tier].name,
  serviceTierType: apiTierOf(tier),
  via: viaOf(rides),
});

function routeInfoOf(network: Network, leg: TransitLeg): LegRouteInfo[] {
  return ridesOf(network, leg).map((ride, i) => {
    const { route } = ride;
    // Trips are matched to rides by position, and a ride without a known trip gets no train
    // number. `tracking` counts its parts from 1, as `subOrder` does, hence `i + 1` there.
    const trip = leg.rides[i]?.trip;
    return {
      allAvailableRoutes: [route.shortName],
      destinationStop: stopAnswer(network, alightingStop(ride)),
      frequency: headwayAt(route, hourOf(leg.startsAt)) * 60,
      lineColor: route.shortName,
      lineColorCode: route.colour,
      originStop: stopAnswer(network, boardingStop(ride)),
      platformNumber: boardingStop(ride).platform,
      routeCode: route.code,
      subOrder: i + 1,
      trackingStatus: leg.tracking?.[i + 1]?.status,
      trainNumber: trip && leg.mode === 'Subway' ? vehicleOf({ route, ...trip }, {}).number : undefined,
    };
  });
}

function transitExtras(network: Network, leg: TransitLeg, id: string): LegExtraInfo {
  const rides = ridesOf(network, leg);
  // `ticketsOf` gives an empty object before a code exists, so until then the contents simply lack
  // the ticket fields.
  const sold = { categories: categoriesOf(leg), ...ticketsOf(leg, id) };
  if (leg.mode === 'Metro') {
    return {
      tag: 'Metro',
      contents: { ...sold, providerName: 'City Metro', routeInfo: routeInfoOf(network, leg) },
    };
  }
  const selectedServiceTier = selectedTierOf(leg, rides);
  if (leg.mode === 'Subway') {
    const contents = {
      ...sold,
      selectedServiceTier,
      providerName: 'Suburban Rail',
      providerRouteId: wayId(rides),
      routeInfo: routeInfoOf(network, leg),
      ticketValidityHours: [TRAIN_TICKET_HOURS],
    };
    return { tag: 'Subway', contents };
  }
  // A bus leg is answered from its first ride alone, which is why its tracking is read under 1.
  // Metro and train legs list each of their rides in `routeInfo` instead.
  const ride = known(rides[0]);
  const contents = {
    alternateShortNames: alternatesOf(network, ride),
    ...sold,
    tripId: leg.tickets?.tripId,
    ...bookedBusOf(leg, ride),
    destinationStop: stopAnswer(network, alightingStop(ride)),
    originStop: stopAnswer(network, boardingStop(ride)),
    routeCode: ride.route.code,
    routeName: ride.route.shortName,
    trackingStatus: leg.tracking?.[1]?.status,
    selectedServiceTier,
  };
  return { tag: 'Bus', contents };
}

function streetExtras(leg: StreetLeg, id: string, createdAt: string): LegExtraInfo {
  const locationOf = ({ lat, lon, title }: Place, end: string): Location => ({
    id: `${id}-${end}`,
    lat,
    lon,
    address: { title },
    createdAt,
    updatedAt: createdAt,
  });
  // A street leg has a single part, so its tracking status is the one under 1.
  const ends = {
    origin: locationOf(leg.from, 'from'),
    destination: locationOf(leg.to, 'to'),
    trackingStatus: leg.tracking?.[1]?.status,
  };
  if (leg.mode === 'Walk') return { tag: 'Walk', contents: { ...ends, id } };
  // The ride's own details are spread last, so they win over the fields above wherever both have
  // one.
  return {
    tag: 'Taxi',
    contents: {
      ...ends,
      fareProductType: 'ONE_WAY',
      serviceTierName: tierOfType(leg.taxiTier)?.name,
      ...taxiLegRide(leg, id),
    },
  };
}

/** The gate of the station at `place` that lies towards `outside`. */
function gateAt(
  network: Network,
  place: Place,
  outside: Place | undefined,
  isEntrance: boolean,
): MultiModalLegGate | undefined {
  // The gates are copied before sorting, since `sort` works in place and would reorder the
  // network's own list. At either end of a journey there is no `outside`, and the gate nearest to
  // the place itself is taken. A station without gates gives undefined.
  const station = network.station(network.stop(place.stopCode ?? '')?.placeCode ?? '');
  const [gate] = [...(station?.gates ?? [])].sort(
    (a, b) => distanceMetres(a, outside ?? place) - distanceMetres(b, outside ?? place),
  );
  return gate && { isEntrance, lat: gate.lat, lon: gate.lon, streetName: gate.name };
}

/** A taxi leg's `searchId` names the search that has its estimates, and its `pricingId` the chosen one. */
export function legInfoOf(network: Network, journey: StoredJourney, order: number): LegInfo {
  const leg = known(journey.legs[order]);
  const id = legIdOf(journey.id, order);
  const searchId = isTransit(leg) ? id : searchIdOf(id, leg);
  // These are starting values: both returns below spread them first, so that a mode can replace
  // some, such as the booking status.
  const common = {
    bookingAllowed: leg.mode !== 'Walk',
    bookingStatus: leg.bookingStatus ?? { tag: 'Initial', contents: 'BOOKING_PENDING' },
    estimatedDistance: inMetres(leg.metres),
    estimatedDuration: secondsOf(leg),
    estimatedMaxFare: transitPrice(leg.highestFare),
    estimatedMinFare: transitPrice(leg.fare),
    estimatedTotalFare: transitPrice(leg.fare),
    journeyLegId: id,
    merchantId: 'mock-merchant',
    merchantOperatingCityId: 'mock-bangalore',
    order,
    personId: String(mockRider.get().id),
    searchId,
    startTime: iso(leg.startsAt),
    travelMode: leg.mode,
  } satisfies Partial<LegInfo>;

  if (!isTransit(leg)) {
    const pricingId = leg.mode === 'Taxi' ? idOf(searchId, known(tierOfType(leg.taxiTier))) : undefined;
    // The taxi ride's own status comes first, then the one stored with the leg, then the pending
    // one. The total fare below appears only once this status is COMPLETED.
    const bookingStatus = taxiLegStatus(leg, id) ?? common.bookingStatus;
    return {
      ...common,
      bookingStatus,
      pricingId,
      totalFare: bookingStatus.contents === 'COMPLETED' ? transitPrice(leg.fare) : undefined,
      legExtraInfo: streetExtras(leg, id, iso(journey.createdAt)),
    };
  }
  // CONFIRMING must come after the common fields to replace their status while the code is
  // awaited. The entrance faces the start of the leg before and the exit the end of the leg after:
  // with a walk on both sides, these are the journey's origin and destination. The reschedule
  // fields appear only for a ticket with a booked trip, and the full allowance holds until a count
  // is stored.
  return {
    ...common,
    ...(isBeingIssued(leg) && { bookingStatus: { tag: 'FRFSBooking', contents: 'CONFIRMING' } }),
    entrance: gateAt(network, leg.from, journey.legs[order - 1]?.from, true),
    estimatedChildFare: transitPrice(transitFare(leg.tier, leg.metres, 'CHILD')),
    exit: gateAt(network, leg.to, journey.legs[order + 1]?.to, false),
    journeyLegId: wayId(ridesOf(network, leg)),
    legExtraInfo: transitExtras(network, leg, id),
    totalFare: leg.tickets && paidFor(leg),
    ...(leg.tickets?.tripId && {
      isReschedulable: (leg.tickets.reschedulesLeft ?? RESCHEDULES) > 0,
      remainingRescheduleCount: leg.tickets.reschedulesLeft ?? RESCHEDULES,
    }),
    pricingId: quoteIdOf(leg.tier),
  };
}
