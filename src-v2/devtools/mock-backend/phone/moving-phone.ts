import type { LatLong } from '@/app/session/places';
import { setStringItem } from '@/app/storage/storage';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { getMockCity, standInMoves, standInPosition } from '@/places/location/mock-position';
import { mockClock } from '../mock-clock';
import { mockSwitch, switchFor } from '../panel-controls';
import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';

const METRES = 15;
const STEP_MS = 1000;
/** It goes round in a wide circle, so that it stays in the city. */
const TURN_DEGREES = 1;
/** More than anybody walks to a pickup. */
const FAR_METRES = 4000;

const aboard = storedRecord<{ rideId?: string; from?: LatLong }>('aboard', {});
export const staysBehind = mockSwitch('phoneStaysBehind', 'The car leaves without the rider');
/** The phone goes on in such steps, so that it needn't move each time the car is asked for. */
const ALONG_METRES = 400;

/** Whoever is at the pickup when a ride begins sits in its car, and takes the phone along. */
export function rideAlong(rideId: string, pickup: LatLong, car: LatLong) {
  const here = standInPosition();
  if (!here || !getMockCity() || staysBehind.get()) return;
  if (aboard.get().rideId !== rideId)
    aboard.set({ rideId, from: distanceMetres(here, pickup) < ALONG_METRES ? here : undefined });
  if (aboard.get().from && distanceMetres(here, car) > ALONG_METRES) goTo(car);
}

/**
 * Once the ride is over, the next one can be tried from the same place. What becomes of another ride or
 * search doesn't take the rider out of the car.
 */
scenarioEngine.subscribe(() => {
  const { rideId, from } = aboard.get();
  const { rideId: currentId, currentPhase } = scenarioEngine.getState();
  if (!from || rideId !== currentId || currentPhase === 'RIDE_IN_PROGRESS') return;
  aboard.set({});
  goTo(from);
});

const moves = mockSwitch('phoneMoves', 'The phone moves', { hint: 'Through the city at 54 km/h' });
let callOff: (() => void) | undefined;

function goTo(place: LatLong) {
  setStringItem('mock_city_location', JSON.stringify(place));
  standInMoves.tell(place);
}

/**
 * The rider is in another part of the city all at once: they were in a train,
 * or the app was closed meanwhile.
 */
export function leaveForElsewhere() {
  const here = standInPosition();
  if (here) goTo(destinationPoint(here, (mockClock.now() / STEP_MS) % 360, FAR_METRES));
}

/** Puts the phone at a place, or only tells where it is. */
export function placePhone(place?: LatLong) {
  if (place) goTo(place);
  return standInPosition();
}

/** After its next start the phone doesn't know where it is, until it is put at a place. */
export const forgetPlaceOfPhone = () => setStringItem('mock_city_location', '{}');

function step() {
  const here = standInPosition();
  if (here) goTo(destinationPoint(here, ((mockClock.now() / STEP_MS) * TURN_DEGREES) % 360, METRES));
  movePhone();
}

/** Moves the phone on, second by second, for as long as the switch is on. */
export function movePhone() {
  callOff?.();
  callOff = moves.get() ? mockClock.after(STEP_MS, step) : undefined;
}

export const phoneMoves = switchFor({
  ...moves,
  set(isOn) {
    moves.set(isOn);
    movePhone();
  },
});
