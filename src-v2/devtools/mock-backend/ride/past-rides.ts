import { AIRPORT, KORAMANGALA, MAJESTIC, MG_ROAD, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { mockClock } from '../mock-clock';
import { phaseStatuses } from '../phase-statuses';
import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';
import { type BookingRecord, bookingRecord } from './booking-record';
import { type MockTrip, mockTrip, tripPlace } from './mock-trip';

const DAY_MS = 24 * 60 * 60_000;
const KEPT_RIDES = 20;

/** The rides of this rider that are over, the newest first. */
const riddenRides = storedRecord<{ list: BookingRecord[] }>('past_rides', { list: [] });

const earlierRides: [daysAgo: number, from: MockPlace, to: MockPlace, tier: string, rating: number][] = [
  [1, WHITEFIELD, KORAMANGALA, 'SEDAN', 5],
  [3, KORAMANGALA, MG_ROAD, 'AUTO_RICKSHAW', 4],
  [8, KORAMANGALA, AIRPORT, 'SUV', 5],
  [15, MAJESTIC, KORAMANGALA, 'HATCHBACK', 4],
];

const ridesBefore = () =>
  Promise.all(
    earlierRides.map(([daysAgo, from, to, tier, rating], i) => {
      const end =
        Math.floor(mockClock.now() / DAY_MS - daysAgo) * DAY_MS + 13 * 60 * 60_000 + i * 25 * 60_000;
      const id = `past-00${i + 1}`;
      const trip: MockTrip = {
        ...{ kind: 'ONE_WAY', stops: [], tierTypes: [tier], tip: 0, rating },
        pickup: tripPlace(`from-${id}`, from),
        drop: tripPlace(`to-${id}`, to),
      };
      return bookingRecord(
        trip,
        {
          ...scenarioEngine.getState(),
          name: 'happyPath',
          bookingId: `mock-booking-${id}`,
          rideId: `mock-ride-${id}`,
          phaseTimes: { BOOKING_REQUESTED: end - 45 * 60_000, RIDE_COMPLETED: end },
        },
        phaseStatuses.DONE,
      );
    }),
  );

/** Puts the current booking among the past ones, before the next one takes its place. */
export async function keepFinishedRide() {
  const state = scenarioEngine.getState();
  const statuses = phaseStatuses[state.currentPhase];
  const isOver = statuses.booking === 'COMPLETED' || statuses.booking === 'CANCELLED';
  if (!isOver || !state.rideId) return;
  const ride = await bookingRecord(mockTrip.get(), state);
  riddenRides.update({ list: [ride, ...riddenRides.get().list].slice(0, KEPT_RIDES) });
}

export const pastRides = async (): Promise<BookingRecord[]> => [
  ...riddenRides.get().list,
  ...(await ridesBefore()),
];
