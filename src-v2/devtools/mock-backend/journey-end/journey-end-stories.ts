/*
 * Sets up a finished journey for the stories of a journey's end. `finishJourney` plans a real trip
 * through the mock network, swaps its last stretch for an auto ride, buys tickets and marks all
 * legs finished. It then keeps a booking for that auto ride, tied to its leg by a shared id.
 * `open` shows the feedback screen for the journey stored last, so `prepare` must have run before
 * it.
 */
import { navigate } from '@/app/routes/navigate';
import { timeInCity } from '@/app/time/city-clock';
import { MG_ROAD, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { mockClock } from '../mock-clock';
import type { Story } from '../mock-feature';
import { mockBookings } from '../ride/mock-bookings';
import { mockTrip } from '../ride/mock-trip';
import { scenarioEngine, stateIn } from '../scenario-engine';
import { issueTickets } from '../tickets/purchases';
import { schedule } from '../transit/journeys/itinerary';
import { isTransit, streetLeg } from '../transit/journeys/legs';
import { legIdOf, storedJourneys } from '../transit/journeys/stored-journeys';
import { known } from '../transit/network/network';
import { ANY_TRANSIT, planJourneys } from '../transit/planner/plan-journeys';
import { worldNow } from '../transit/world';

const DAY_MS = 86_400_000;
/**
 * Half past ten, counted from midnight.
 */
const LATE_MORNING_MS = 10.5 * 3_600_000;
/**
 * A little beyond Whitefield, so that a stretch remains after the last stop.
 */
const hopeFarm = () => ({ title: 'Hope Farm', lat: WHITEFIELD.lat + 0.014, lon: WHITEFIELD.lon + 0.004 });

const placeOf = ({ name, lat, lon }: MockPlace) => ({ title: name, lat, lon });

/**
 * A journey by public transport whose last stretch was ridden by auto. It was
 * yesterday's, when all lines ran.
 */
async function finishJourney() {
  // A day back from the mock clock, at 10:30 in the city.
  const now = timeInCity(mockClock.now() - DAY_MS, LATE_MORNING_MS);
  // Only the time is replaced, so planning, scheduling and ticketing all see yesterday morning.
  const world = { ...(await worldNow()), now };
  const [origin, home] = [placeOf(MG_ROAD), hopeFarm()];
  const planned = known((await planJourneys(world, origin, placeOf(WHITEFIELD), ANY_TRANSIT))[0]);
  // Cuts all that follows the last leg by public transport: walk, metro, walk becomes walk, metro.
  // The auto ride then starts where that leg ends.
  const toLastStop = planned.slice(0, planned.findLastIndex(isTransit) + 1);
  const legs = known(
    await schedule(world, [...toLastStop, streetLeg('Taxi', known(toLastStop.at(-1)).to, home)]),
  );
  const journey = known(
    storedJourneys.add([{ origin, destination: home, legs, startsAt: now, isPreferred: true }])[0],
  );
  // Spreading the list into an object keys it by leg order, so three legs give keys 0, 1 and 2,
  // each with one adult.
  const bought = issueTickets(journey, { ...legs.map(() => ({ counts: { ADULT: 1 } })) }, undefined, now);
  const finished = { status: 'Finished', at: now } as const;
  // Built on `bought`, not `journey`, so that the tickets just issued are saved too.
  storedJourneys.save({
    ...bought,
    status: 'COMPLETED',
    legs: bought.legs.map(leg => ({ ...leg, tracking: { 1: finished, 2: finished } })),
  });
  // The auto ride is the last leg, so its order is one less than the number of legs. Using the
  // leg's id as search id lets feedback on the journey find this ride.
  const ids = {
    searchId: legIdOf(journey.id, legs.length - 1),
    bookingId: 'mock-booking-last-mile',
    rideId: 'mock-ride-last-mile',
  };
  const { from, to } = known(legs.at(-1));
  // Starts from the current trip for the fields that aren't set here.
  const trip = {
    ...mockTrip.get(),
    pickup: { ...from, id: 'last-stop' },
    drop: { ...to, id: 'hope-farm' },
    tierTypes: ['AUTO_RICKSHAW'],
  };
  // The ids go in last, replacing those of the current ride, so the two bookings stay apart.
  mockBookings.keep({
    trip,
    state: { ...stateIn('DONE', scenarioEngine.getState()), ...ids },
  });
}

const open = () => navigate('multiTransitFeedback', { journeyId: known(storedJourneys.all().at(-1)).id });

export const journeyEndStories: Story[] = [
  { id: 'journey-complete', title: 'A journey ends with a card to share', prepare: finishJourney, open },
  {
    id: 'journey-feedback',
    title: 'Rate a journey leg by leg',
    edition: 'ulvo',
    city: 'bangalore',
    prepare: finishJourney,
    open,
  },
];
