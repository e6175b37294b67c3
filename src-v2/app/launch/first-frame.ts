import { latch } from '../async/latch';

const firstPaint = latch();
const firstContentFrame = latch();
const launch = latch();

/** Work that must not delay the first screen waits for it here. */
export const whenFirstContentFrameDrawn = firstContentFrame.whenOpen;
export const isFirstContentFrameDrawn = firstContentFrame.isOpen;

/**
 * To be awaited before an `import()` at the start: in a browser the first one
 * brings the large shared chunk along.
 */
export const afterFirstContentFrame = () => new Promise<void>(resolve => firstContentFrame.whenOpen(resolve));

/** Work that can wait until the app has come to rest. */
export const whenLaunchSettled = launch.whenOpen;

const SETTLING_MS = 1500;

/** A start screen that is drawn in steps waits here with its second one. */
export const afterFirstPaint = () => new Promise<void>(resolve => firstPaint.whenOpen(resolve));

/** A frame is drawn after its own callbacks, and before what a timer brings. */
const afterNextFrame = (next: () => void) => requestAnimationFrame(() => setTimeout(next));

/** Called when the first screen is complete. */
export const markFirstContentFrame = () =>
  afterNextFrame(() => {
    if (firstContentFrame.isOpen()) return;
    firstContentFrame.open();
    setTimeout(launch.open, SETTLING_MS);
  });

/** How long the rest of the app waits for the last step, in case that never comes. */
const LONGEST_STEPS_MS = 1500;

/**
 * Called when the first screen has been laid out. One that comes in steps calls
 * `markFirstContentFrame` after the last.
 */
export function markFirstPaint({ comesInSteps }: { comesInSteps: boolean }) {
  afterNextFrame(firstPaint.open);
  if (comesInSteps) setTimeout(markFirstContentFrame, LONGEST_STEPS_MS);
  else markFirstContentFrame();
}
