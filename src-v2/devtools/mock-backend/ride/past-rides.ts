import { cityPlace } from '@/maps/city/city-place';
import { AIRPORT, KORAMANGALA, MAJESTIC, MG_ROAD, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { tierIn } from '../city/served-cities';
import { mockClock } from '../mock-clock';
import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';
import { type MockBooking, tripPlace } from './mock-trip';
import { hasPastRides, pastRidesKind } from './ride-switches';

const HOUR_MS = 60 * 60_000;
const DAY_MS = 24 * HOUR_MS;

const USUAL_START = 'mock_place_usual_start';
const usualStart = (): MockPlace => ({
  ...MG_ROAD,
  ...cityPlace.get(),
  name: '10th Cross Road',
  placeId: USUAL_START,
});

const earlierRides = (): [
  daysAgo: number,
  from: MockPlace,
  to: MockPlace,
  tier: string,
  rating: number,
][] => [
  [1, WHITEFIELD, KORAMANGALA, 'SEDAN', 5],
  [3, KORAMANGALA, MG_ROAD, 'AUTO_RICKSHAW', 4],
  [8, KORAMANGALA, AIRPORT, 'SUV', 5],
  [15, MAJESTIC, KORAMANGALA, 'HATCHBACK', 4],
  [21, usualStart(), MAJESTIC, 'AUTO_RICKSHAW', 5],
  [28, usualStart(), MAJESTIC, 'AUTO_RICKSHAW', 5],
];

const firstAsked = storedRecord('pastRides', { day: 0 });

/** The day on which the demo began. By tomorrow the rider has taken no more of these rides than today. */
export function dayOfDemo(): number {
  const { day } = firstAsked.get();
  if (day) return day;
  const today = mockClock.now() - (mockClock.now() % DAY_MS);
  firstAsked.set({ day: today });
  return today;
}

/**
 * Rides from the rider's usual position ended in the present hour, so that home
 * has a habit to show at any time.
 */
function endOf(daysAgo: number, from: MockPlace, index: number) {
  const then = mockClock.now() - daysAgo * DAY_MS;
  if (from.placeId === USUAL_START) return then - (then % HOUR_MS);
  return dayOfDemo() - daysAgo * DAY_MS + 13 * HOUR_MS + index * 25 * 60_000;
}

/** The rides that the rider had taken before the demo began. */
export const pastRides = (): MockBooking[] =>
  (hasPastRides.get() && pastRidesKind.get() === 'bangalore' ? earlierRides() : []).map(
    ([daysAgo, from, to, tier, rating], i) => {
      const end = endOf(daysAgo, from, i);
      const id = `past-00${i + 1}`;
      return {
        trip: {
          kind: 'ONE_WAY',
          stops: [],
          tierTypes: [tierIn(from, tier)],
          tip: 0,
          rating,
          paymentInstrument: { instrumentType: 'Cash' },
          pickup: tripPlace(`from-${id}`, from),
          drop: tripPlace(`to-${id}`, to),
        },
        state: {
          ...scenarioEngine.getState(),
          name: 'happyPath',
          searchId: null,
          currentPhase: 'DONE',
          bookingId: `mock-booking-${id}`,
          rideId: `mock-ride-${id}`,
          phaseTimes: { BOOKING_REQUESTED: end - 45 * 60_000, RIDE_COMPLETED: end },
        },
      };
    },
  );
