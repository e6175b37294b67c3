/*
 * Puts the mock backend into a chosen situation with one press. Most stories go through
 * `startMockRide`, which clears the way, fills in the trip and walks the scenario engine up to the
 * wanted phase. The others only set the scene, and the rider goes on from there. What they change,
 * such as the slow pace, stays set afterwards.
 */
import type { Story } from '../mock-feature';
import { savedPlaces } from '../places/saved-place-routes';
import { scenarioEngine } from '../scenario-engine';
import { type MockPhase, scenarios } from '../scenarios';
import { mockBookings } from './mock-bookings';
import { type MockTrip, mockTrip } from './mock-trip';
import { hasPastRides, isCalm } from './ride-switches';

/** No backend asks drivers while the rider has a ride for now. */
function endRidesForNow() {
  // Rides for later are left alone.
  for (const { state, isForLater } of mockBookings.underWay())
    if (!isForLater) mockBookings.setPhase(state.bookingId, 'DONE');
}

/** For stories: a ride that has gone its way up to a phase, and goes on slowly from there. */
export function startMockRide(phase: MockPhase, trip: Partial<MockTrip> = {}) {
  isCalm.set(true);
  // Comes before the new trip is written and the phases are played, so that only older rides are
  // ended.
  if (phase === 'BOOKING_REQUESTED') endRidesForNow();
  mockBookings.makeRoom();
  // A search that came to nothing may have left its own.
  mockTrip.update({ startTime: undefined, ...trip });
  // A scenario left by another story may not pass through this phase. Then indexOf would give -1,
  // and the loop below would play nearly the whole path.
  if (!scenarios[scenarioEngine.getState().name].path.includes(phase))
    scenarioEngine.setScenario('happyPath');
  // Read again, since the scenario may just have changed.
  const { path } = scenarios[scenarioEngine.getState().name];
  // Sets each phase from SEARCHING up to the one before the target, so the engine goes through
  // them in order. For SEARCHING itself the slice is empty.
  for (const earlier of path.slice(path.indexOf('SEARCHING'), path.indexOf(phase))) {
    scenarioEngine.setState(earlier);
  }
  scenarioEngine.setState(phase);
}

const inAmsterdam = (tag: string, area: string, lat: number, lon: number) => ({
  tag,
  area,
  lat,
  lon,
  locationName: tag,
  city: 'Amsterdam',
  state: 'Noord-Holland',
  country: 'Netherlands',
});

/**
 * Switches off the earlier rides and replaces the whole list of saved places, so none from another
 * city is left.
 */
function moveToAmsterdam() {
  hasPastRides.set(false);
  savedPlaces.set({
    list: [inAmsterdam('Home', 'De Pijp', 52.3537, 4.8938), inAmsterdam('Work', 'Zuidas', 52.3386, 4.8733)],
  });
}

export const rideStories: Story[] = [
  {
    id: 'looking-for-driver',
    title: 'Drivers are being asked',
    prepare: () => startMockRide('BOOKING_REQUESTED'),
  },
  {
    id: 'driver-on-the-way',
    title: 'The driver is on the way',
    prepare: () => startMockRide('DRIVER_ASSIGNED'),
  },
  { id: 'driver-arrived', title: 'The driver has arrived', prepare: () => startMockRide('DRIVER_ARRIVED') },
  { id: 'riding', title: 'In the middle of a ride', prepare: () => startMockRide('RIDE_IN_PROGRESS') },
  { id: 'rate-ride', title: 'A ride waits for its stars', prepare: () => startMockRide('RATING_PENDING') },
  {
    id: 'no-drivers',
    title: 'No driver is around',
    hint: 'Press a saved place and confirm the pickup',
    // Starts no ride: the scenario only takes effect once the rider searches.
    prepare() {
      mockBookings.makeRoom();
      scenarioEngine.setScenario('noDrivers');
    },
  },
  {
    id: 'amsterdam',
    title: 'A taxi in Amsterdam',
    edition: 'corvane',
    city: 'amsterdam',
    hint: 'Another edition, with fares in euros',
    prepare: moveToAmsterdam,
  },
];
