import type { LatLong } from '@/app/session/places';
import { setStringItem } from '@/app/storage/storage';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { standInMoves, standInPosition } from '@/places/location/mock-position';
import { mockClock } from '../mock-clock';
import { mockSwitch, switchFor } from '../panel-controls';

const METRES = 15;
const STEP_MS = 1000;
/** It goes round in a wide circle, so that it stays in the city. */
const TURN_DEGREES = 1;
/** More than anybody walks to a pickup. */
const FAR_METRES = 4000;

const moves = mockSwitch('phoneMoves', 'The phone moves', { hint: 'Through the city at 54 km/h' });
let callOff: (() => void) | undefined;

function goTo(place: LatLong) {
  setStringItem('mock_city_location', JSON.stringify(place));
  standInMoves.tell(place);
}

/** The rider is in another part of the city all at once: they were in a train, or the app was closed meanwhile. */
export function leaveForElsewhere() {
  const here = standInPosition();
  if (here) goTo(destinationPoint(here, (mockClock.now() / STEP_MS) % 360, FAR_METRES));
}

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
