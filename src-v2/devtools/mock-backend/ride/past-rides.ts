import { AIRPORT, KORAMANGALA, MAJESTIC, MG_ROAD, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { mockClock } from '../mock-clock';
import { scenarioEngine } from '../scenario-engine';
import { type MockBooking, tripPlace } from './mock-trip';
import { hasPastRides } from './ride-switches';

const DAY_MS = 24 * 60 * 60_000;

const earlierRides: [daysAgo: number, from: MockPlace, to: MockPlace, tier: string, rating: number][] = [
  [1, WHITEFIELD, KORAMANGALA, 'SEDAN', 5],
  [3, KORAMANGALA, MG_ROAD, 'AUTO_RICKSHAW', 4],
  [8, KORAMANGALA, AIRPORT, 'SUV', 5],
  [15, MAJESTIC, KORAMANGALA, 'HATCHBACK', 4],
];

/** The rides that the rider had taken before the demo began. */
export const pastRides = (): MockBooking[] =>
  (hasPastRides.get() ? earlierRides : []).map(([daysAgo, from, to, tier, rating], i) => {
    const end = Math.floor(mockClock.now() / DAY_MS - daysAgo) * DAY_MS + 13 * 60 * 60_000 + i * 25 * 60_000;
    const id = `past-00${i + 1}`;
    return {
      trip: {
        ...{ kind: 'ONE_WAY', stops: [], tierTypes: [tier], tip: 0, rating },
        pickup: tripPlace(`from-${id}`, from),
        drop: tripPlace(`to-${id}`, to),
      },
      state: {
        ...scenarioEngine.getState(),
        name: 'happyPath',
        currentPhase: 'DONE',
        bookingId: `mock-booking-${id}`,
        rideId: `mock-ride-${id}`,
        phaseTimes: { BOOKING_REQUESTED: end - 45 * 60_000, RIDE_COMPLETED: end },
      },
    };
  });
