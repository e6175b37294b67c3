import { Easing } from 'react-native';

const easeTurn = Easing.bezier(0.25, 0.1, 0.25, 1);

/** What takes this long moves so little with each frame that most of them can be left out. */
const SLOW_MS = 2000;
const SLOW_STEP_MS = 50;

/** Calls `onFrame` with the share of the time that has passed, up to 1, with each frame. */
function run(duration: number, onFrame: (share: number) => void): () => void {
  if (duration <= 0) {
    onFrame(1);
    return () => {};
  }
  const start = performance.now();
  const step = duration > SLOW_MS ? SLOW_STEP_MS : 0;
  let shownAt = start;
  let frame = requestAnimationFrame(function next() {
    const now = performance.now();
    const share = Math.min(1, (now - start) / duration);
    if (share === 1 || now - shownAt >= step) {
      shownAt = now;
      onFrame(share);
    }
    if (share < 1) frame = requestAnimationFrame(next);
  });
  return () => cancelAnimationFrame(frame);
}

/** The angle to turn to from `current` so that the turn is the short way round. */
const shortestRotationTarget = (current: number, angle: number) =>
  current + ((((angle - current) % 360) + 540) % 360) - 180;

/** One value that runs to its targets, frame by frame. A new target takes over from where it is. */
export function createGlide(
  start: number[],
  apply: (values: number[]) => void,
  ease = (share: number) => share,
) {
  let values = start;
  let goal = start;
  let stop = () => {};
  const glide = {
    current: () => values,
    stop() {
      stop();
      goal = values;
    },
    /** Ends a movement where it leads. */
    arrive: () => glide.to(goal, 0),
    to(target: number[], duration: number) {
      stop();
      goal = target;
      const from = values;
      const isThere = from.every((value, i) => value === (target[i] ?? value));
      stop = run(isThere ? 0 : duration, share => {
        const eased = ease(share);
        values = from.map((value, i) => value + ((target[i] ?? value) - value) * eased);
        apply(values);
      });
    },
  };
  return glide;
}

/** Turns a marker with a soft start and end. */
export function createTurn(start: number, apply: (angle: number) => void) {
  const glide = createGlide([start], ([angle = 0]) => apply(angle), easeTurn);
  return {
    stop: glide.stop,
    arrive: glide.arrive,
    to(angle: number, duration: number, isShortest = false) {
      const [current = 0] = glide.current();
      glide.to([isShortest ? shortestRotationTarget(current, angle) : angle], duration);
    },
  };
}
