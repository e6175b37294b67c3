import { setStringItem } from '@/app/storage/storage';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { standInMoves, standInPosition } from '@/places/location/mock-position';
import { mockClock } from '../mock-clock';
import { mockSwitch, switchFor } from '../panel-controls';

const METRES = 15;
const STEP_MS = 1000;
/** It goes round in a wide circle, so that it stays in the city. */
const TURN_DEGREES = 1;

const moves = mockSwitch('phoneMoves', 'The phone moves', { hint: 'Through the city at 54 km/h' });
let callOff: (() => void) | undefined;

function step() {
  const here = standInPosition();
  if (here) {
    const to = destinationPoint(here, ((mockClock.now() / STEP_MS) * TURN_DEGREES) % 360, METRES);
    setStringItem('mock_city_location', JSON.stringify(to));
    standInMoves.tell(to);
  }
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
