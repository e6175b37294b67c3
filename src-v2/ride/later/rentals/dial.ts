export const MIN_HOURS = 1;
export const MAX_HOURS = 12;
const METRES_PER_HOUR = 10_000;

/** The rental that riders get for so many hours: seconds, and metres. */
export const packageOf = (hours: number) => ({ duration: hours * 3600, distance: hours * METRES_PER_HOUR });

// The dial's own geometry. Angles are in degrees, clockwise. Functions for the drag run on the UI thread.
export const CENTRE = 140;
const TRACK_RADIUS = 117;
const STEP = 30;
const LAST_ANGLE = STEP * (MAX_HOURS - 1);
/** Where the track begins: a little before the first hour, so that one hour shows. */
const START_ANGLE = 340;

/** The dial is drawn turned by this much, so that the first hour is at the top. */
export const DIAL_TURN = 90;

export const angleOfHours = (hours: number) => {
  'worklet';
  return (hours - 1) * STEP;
};

export function hoursAt(angle: number) {
  'worklet';
  return Math.round(angle / STEP) + 1;
}

const toRad = (degrees: number) => {
  'worklet';
  return (degrees * Math.PI) / 180;
};

export function pointAt(angle: number, radius = TRACK_RADIUS) {
  'worklet';
  return { x: CENTRE + radius * Math.cos(toRad(angle)), y: CENTRE + radius * Math.sin(toRad(angle)) };
}

/** The last hour is drawn a little earlier, so that the arc's ends don't meet. */
function drawnAngle(angle: number) {
  'worklet';
  return Math.min(angle, 320);
}

/** The middle of the knob, on the dial as the rider sees it. */
export function knobAt(angle: number) {
  'worklet';
  return pointAt(drawnAngle(angle) - DIAL_TURN);
}

/** The track from its beginning to the knob. */
export function arcPath(angle: number) {
  'worklet';
  const [start, end] = [pointAt(START_ANGLE), pointAt(drawnAngle(angle))];
  return `M ${start.x} ${start.y} A ${TRACK_RADIUS} ${TRACK_RADIUS} 0 ${angle >= 180 ? 1 : 0} 1 ${end.x} ${end.y}`;
}

/**
 * Where the knob goes for a finger at a point of the dial. It stops at either end instead of jumping to the
 * other one, however far the finger goes on.
 */
export function angleFor(x: number, y: number, before: number) {
  'worklet';
  const degrees = (Math.atan2(y - CENTRE, x - CENTRE) * 180) / Math.PI;
  const angle = (degrees + DIAL_TURN + 360) % 360;
  const wasNearEnd = before > 240 && angle < 120;
  const wasNearStart = before < 120 && angle > 240;
  if (wasNearEnd) return LAST_ANGLE;
  return wasNearStart ? 0 : Math.min(angle, LAST_ANGLE);
}
