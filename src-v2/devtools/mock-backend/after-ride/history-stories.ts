/*
 * Defines the stories that start after a ride has ended: rating, tipping and the list of past
 * rides. The first two start a ride directly in its rating phase, while the others fill the
 * history and open the list. Past rides come from pastRidesKind, whereas the journeys in the
 * history are really searched for and ticketed at a time in the past.
 */
import { navigate } from '@/app/routes/navigate';
import { MAJESTIC, MG_ROAD, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { mockClock } from '../mock-clock';
import type { Story } from '../mock-feature';
import { mockRider } from '../mock-rider';
import { mockBookings } from '../ride/mock-bookings';
import { type MockTrip, mockTrip } from '../ride/mock-trip';
import { startMockRide } from '../ride/ride-stories';
import { pastRidesKind } from '../ride/ride-switches';
import { CARD } from '../ride/settlement';
import { issueTickets } from '../tickets/purchases';
import { findJourneys } from '../transit/journeys/find-journeys';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { worldNow } from '../transit/world';

const DAY_MS = 86_400_000;

const placeOf = ({ name, lat, lon }: MockPlace) => ({ title: name, lat, lon });

async function seedJourney(daysAgo: number, to: MockPlace, status: 'COMPLETED' | 'FAILED') {
  // Cuts the clock back to midnight UTC, goes back the given days and adds five hours. On the 10th
  // at 14:30 UTC, two days ago becomes the 8th at 05:00 UTC, whatever the time of day the story
  // starts.
  const now = mockClock.now() - (mockClock.now() % DAY_MS) - daysAgo * DAY_MS + 5 * 3_600_000;
  // The world keeps its network and conditions, but its time is replaced, so the search runs as if
  // on that past day.
  const [journey] = (
    await findJourneys({ ...(await worldNow()), now }, { origin: placeOf(MG_ROAD), destination: placeOf(to) })
  ).journeys;
  // When the search finds no journey, the history simply lacks this entry.
  if (!journey) return;
  // Passengers are keyed by the position of the leg: a journey of three legs gets keys 0, 1 and 2,
  // each with one adult.
  const passengers = Object.fromEntries(
    journey.legs.map((_, order) => [order, { counts: { ADULT: 1 }, seatIds: [] }]),
  );
  // The status comes after the spread so that it replaces the one issueTickets gave.
  storedJourneys.save({ ...issueTickets(journey, passengers, undefined, now), status });
}

const giveEmail = () => mockRider.update({ email: 'asha@example.com' });

/**
 * Besides the journeys it books a ride two days ahead; timeOf reads a trip's start time, so such a
 * booking is ordered by its departure.
 */
async function seedHistory() {
  giveEmail();
  mockBookings.bookForLater({
    ...mockTrip.get(),
    startTime: new Date(mockClock.now() + 2 * DAY_MS).toISOString(),
  });
  await seedJourney(2, WHITEFIELD, 'COMPLETED');
  await seedJourney(12, MAJESTIC, 'FAILED');
}

const openList = () => navigate('myRidesScreen');
const inAmsterdam = { edition: 'corvane', city: 'amsterdam' } as const;
/**
 * Goes with inAmsterdam: that one sets the city of the story, this one puts the trip itself there.
 */
const throughAmsterdam: Partial<MockTrip> = {
  paymentInstrument: CARD,
  pickup: { id: 'mock-de-pijp', title: 'De Pijp', city: 'Amsterdam', lat: 52.3537, lon: 4.8938 },
  drop: { id: 'mock-zuidas', title: 'Zuidas', city: 'Amsterdam', lat: 52.3386, lon: 4.8733 },
};

export const historyStories: Story[] = [
  {
    id: 'tip-ride',
    title: 'Tip a ride that was paid by card',
    prepare: () => startMockRide('RATING_PENDING', { paymentInstrument: CARD }),
  },
  {
    id: 'throw-to-rate',
    title: 'Throw a card to rate',
    ...inAmsterdam,
    prepare: () => startMockRide('RATING_PENDING', throughAmsterdam),
  },
  {
    id: 'my-rides',
    title: 'Three months of rides',
    hint: 'With refunds, a fee to dispute and a ride to rate',
    prepare: seedHistory,
    open: openList,
  },
  {
    id: 'euro-invoices',
    title: 'Invoices with VAT',
    hint: 'The newest ride has an adjusted invoice too',
    ...inAmsterdam,
    prepare() {
      giveEmail();
      pastRidesKind.set('amsterdam');
    },
    open: openList,
  },
  {
    id: 'thousand-rides',
    title: 'A thousand rides',
    prepare: () => pastRidesKind.set('thousand'),
    open: openList,
  },
];
