/*
 * Fills the mock with tickets that look bought earlier, and changes the ones that are there. Each
 * seeded ticket goes through the same sale list and the same issuing step as a real purchase in
 * the mock, but skips confirmation and payment. Past tickets are live ones with an early purchase
 * time, some of them cancelled afterwards. Expiring and activating rewrite the tickets on the
 * stored journeys, so they also reach tickets that the rider bought by hand.
 */
import { localName } from '@/maps/city/city-names';
import { mockClock } from '../mock-clock';
import { scheduleTransitLeg } from '../transit/journeys/itinerary';
import { isTransit, type Leg, type Passengers, ridesOf, type TransitLeg } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { known } from '../transit/network/network';
import { HOUR_MS } from '../transit/service/trips';
import { tripIdOf } from '../transit/service/vehicles';
import { type World, worldNow } from '../transit/world';
import { cancelLeg, chargesOf } from './cancellations';
import { boughtJourneys, issueTickets } from './purchases';
import { legsOnSale } from './quotes';
import { seatIdOf } from './seat-plan';

/** From, to and perhaps the tier; stations by their code, bus stops by their name. */
type Way = readonly [from: string, to: string, tier?: string];

const metro: Way = ['MGR', 'JYN'];
const bus: Way = ['MG Road Metro', 'Whitefield', 'ORDINARY'];
const train: Way = ['BNC', 'HEB'];

/** The oldest first, so that the metro's is the one that the tickets tab opens with. */
const LIVE_TICKETS = {
  shuttle: [['MG Road Metro', 'Bellandur', 'SHUTTLE']],
  premium: [['MG Road Metro', 'Whitefield', 'PREMIUM']],
  journey: [
    ['IDN', 'MJC'],
    ['Majestic', 'Hebbal', 'ORDINARY'],
  ],
  train: [train],
  bus: [bus],
  metro: [metro],
} satisfies Record<string, Way[]>;

export type TicketKind = keyof typeof LIVE_TICKETS;

/** A dozen, of which some were cancelled and have a refund in one of its statuses. */
const PAST_REFUNDS = [
  undefined,
  'PENDING',
  undefined,
  'SUCCESS',
  'MANUAL_REVIEW',
  undefined,
  'FAILURE',
  undefined,
  'REFUND_CANCELED',
  'REFUND_REQUIRES_ACTION',
  undefined,
  undefined,
] as const;

function legFor(world: World, [from, to, tier]: Way, startsAt: number): TransitLeg {
  // Accepts a place code or the local name of a bus stop. Text that matches neither is passed on
  // as it is.
  const codeOf = (wanted: string) =>
    world.network.stops.find(
      stop => stop.placeCode === wanted || (stop.name === localName(wanted) && stop.vehicleType === 'BUS'),
    )?.placeCode ?? wanted;
  // The sale list puts the wanted tier first, so its first leg is the one that was asked for.
  const leg = known(
    legsOnSale(world.network, { from: codeOf(from), to: codeOf(to), tier, fareRise: 0, movesStop: false })[0],
  );
  // If no departure can be found, the leg starts and ends at the same moment, so that seeding
  // still yields a ticket.
  return scheduleTransitLeg(world, leg, startsAt) ?? { ...leg, startsAt, endsAt: startsAt };
}

/**
 * The purchase time is also the time from which departures are sought. Each way becomes one leg of
 * a single journey, in the order given.
 */
function buy(world: World, ways: readonly Way[], boughtAt: number) {
  const legs = ways.map(way => legFor(world, way, boughtAt));
  const journey = known(storedJourneys.add([{ legs, startsAt: boughtAt, isPreferred: true }])[0]);
  // Shuttles carry two adults without chosen seats, and a premium ticket has one adult in seat 4B.
  // Of the others, a metro ride on its own has two adults and the rest have one, without a trip.
  const passengersOf = (leg: TransitLeg): Passengers => {
    const [ride, trip] = [known(ridesOf(world.network, leg)[0]), leg.rides[0]?.trip];
    const tripId = trip && tripIdOf({ route: ride.route, ...trip });
    if (leg.tier === 'SHUTTLE') return { counts: { ADULT: 2 }, tripId };
    if (leg.tier !== 'PREMIUM')
      return { counts: { ADULT: leg.mode === 'Metro' && ways.length === 1 ? 2 : 1 } };
    return {
      counts: { ADULT: 1 },
      seatIds: [seatIdOf('4B')],
      tripId,
    };
  };
  // Spreading the array keys the passengers by leg order, so two legs give the keys 0 and 1. The
  // order number counts the stored journeys, this new one included.
  return issueTickets(
    journey,
    { ...legs.map(passengersOf) },
    `ORD-${31_000 + storedJourneys.all().length}`,
    boughtAt,
  );
}

/** Shuttles are sold in one edition only. */
const EVERYWHERE = (Object.keys(LIVE_TICKETS) as TicketKind[]).filter(kind => kind !== 'shuttle');

/** Gives the rider a live ticket of each of these kinds. */
export async function seedLiveTickets(kinds: readonly TicketKind[] = EVERYWHERE) {
  const world = await worldNow();
  // Purchases lie a second apart: of five kinds, the first was bought five seconds ago and the
  // last one second ago.
  return kinds.map(
    (kind, index) => buy(world, LIVE_TICKETS[kind], world.now - (kinds.length - index) * 1000).id,
  );
}

export async function seedPastTickets() {
  const world = await worldNow();
  for (const [index, status] of PAST_REFUNDS.entries()) {
    // Steps of 25 hours, from 50 hours ago for the first to 325 for the twelfth, all well past the
    // longest validity of 12 hours.
    const boughtAt = world.now - (index + 2) * 25 * HOUR_MS;
    // The kinds take turns: metro, bus, train, then metro again.
    const journey = buy(world, [known([metro, bus, train][index % 3])], boughtAt);
    const [leg] = journey.legs.filter(isTransit);
    // Entries without a status stay uncancelled. The others are cancelled a quarter of an hour
    // after the purchase.
    if (status && leg)
      cancelLeg(journey, 0, { amount: chargesOf(leg).refundAmount, status, at: boughtAt + HOUR_MS / 4 });
  }
}

/**
 * The change is laid over the existing tickets, so an empty object leaves them as they were. Legs
 * without tickets are passed through.
 */
function changeTickets(change: (leg: TransitLeg) => Partial<TransitLeg['tickets']>) {
  const changed = (leg: Leg): Leg =>
    isTransit(leg) && leg.tickets ? { ...leg, tickets: { ...leg.tickets, ...change(leg) } } : leg;
  for (const journey of boughtJourneys())
    storedJourneys.save({ ...journey, legs: journey.legs.map(changed) });
}

/**
 * Set slightly in the past, so the tickets have already run out when the app reads them.
 */
export const expireTickets = () => changeTickets(() => ({ validTill: mockClock.now() - 2000 }));

/**
 * Having a fleet number is what marks a bus ticket as active here; premium tickets are left alone.
 */
export const activateBusTickets = (fleetNo = 'L1413') =>
  changeTickets(({ mode, tier }) => (mode === 'Bus' && tier !== 'PREMIUM' ? { fleetNo } : {}));
