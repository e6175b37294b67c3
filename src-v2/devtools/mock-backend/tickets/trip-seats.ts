import type { SeatLayoutResp } from '@/api/entities/transit/seat-layouts';
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest } from '../mock-routes';
import { storedRecord } from '../stored-record';
import { isTransit, type Passengers } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { known } from '../transit/network/network';
import { seededShare } from '../transit/network/seeded-random';
import { isNearlyFull } from '../transit/service/vehicles';
import { seatPlan } from './seat-plan';

type SeatStatus = SeatLayoutResp['seats'][number]['status'];

/** Nobody can book this seat, on any bus: its belt is broken. */
const BLOCKED_LABEL = '8D';
const FULLEST = 0.85;

/** By trip: what others have booked since the story began. */
const takenSince = storedRecord<Partial<Record<string, string[]>>>('taken_seats', {});

export const takeSeats = (tripId: string, seatIds: readonly string[]) =>
  takenSince.update({ [tripId]: [...(takenSince.get()[tripId] ?? []), ...seatIds] });

const HELD_MS = 10 * 60_000;

/** By trip: the seats that the rider has booked and not paid yet. */
const held = storedRecord<Partial<Record<string, { seatIds: readonly string[]; until: number }>>>(
  'held_seats',
  {},
);

/** The next booking of the same trip takes the place of the one before. */
export const holdSeats = (tripId: string, seatIds: readonly string[]) =>
  held.update({ [tripId]: { seatIds, until: mockClock.now() + HELD_MS } });

function heldSeats(tripId: string) {
  const { seatIds = [], until = 0 } = held.get()[tripId] ?? {};
  return until > mockClock.now() ? seatIds : [];
}

export const partyOf = ({ counts }: Passengers) =>
  Object.values(counts).reduce((sum, count) => sum + count, 0);

/** By trip: the seats that the rider's own tickets name, and how many passengers have no named seat. */
function ownSeats() {
  const tickets = storedJourneys
    .all()
    .flatMap(({ legs }) => legs)
    .flatMap(leg => (isTransit(leg) && leg.tickets && !leg.tickets.refund ? leg.tickets : []));
  return (tripId: string) => {
    const own = tickets.filter(ticket => ticket.tripId === tripId);
    return {
      seatIds: own.flatMap(({ seatIds = [] }) => seatIds),
      unseated: own.reduce((sum, ticket) => sum + (ticket.seatIds?.length ? 0 : partyOf(ticket)), 0),
    };
  };
}

/** The present seats of every trip. Some trips are fuller than others, but all have a free seat at first. */
export function seatsNow() {
  const { seatLayout, seats } = seatPlan();
  const [since, own] = [takenSince.get(), ownSeats()];
  return function seatsOf(tripId: string): SeatLayoutResp {
    const seeds = (tripId.match(/\d+/g) ?? []).map(Number);
    const share = seededShare(...seeds) * FULLEST;
    const alwaysFree = Math.floor(seededShare(...seeds, 1) * (seats.length - 1));
    const otherFree = alwaysFree === 0 ? 1 : alwaysFree - 1;
    const { seatIds, unseated } = own(tripId);
    const taken = new Set([...(since[tripId] ?? []), ...seatIds]);
    const statusOf = (id: string, label: string, index: number): SeatStatus => {
      if (label === BLOCKED_LABEL) return 'BLOCKED';
      const isSeeded = isNearlyFull(tripId)
        ? index !== alwaysFree && index !== otherFree
        : index !== alwaysFree && seededShare(...seeds, index + 2) < share;
      if (isSeeded || taken.has(id)) return 'BOOKED';
      return heldSeats(tripId).includes(id) ? 'BLOCKED' : 'AVAILABLE';
    };
    const statuses = seats.map((seat, index) => statusOf(seat.id, seat.seatLabel, index));
    for (let rider = 0; rider < unseated; rider++) {
      const seat = statuses.indexOf('AVAILABLE');
      if (seat >= 0) statuses[seat] = 'BOOKED';
    }
    return { seatLayout, seats: seats.map((seat, index) => ({ seat, status: known(statuses[index]) })) };
  };
}

export function freeSeats(tripId: string, seatsOf = seatsNow()) {
  return seatsOf(tripId).seats.flatMap(({ seat, status }) => (status === 'AVAILABLE' ? seat.id : []));
}

export const seatRoutes = [
  createRoute('GET', '/frfs/route/:routeId/seatLayout', seatPlan),
  createRoute('GET', '/frfs/trip/:tripId/route/:routeId/seats', ({ params: { tripId = '' } }: MockRequest) =>
    seatsNow()(tripId),
  ),
];
