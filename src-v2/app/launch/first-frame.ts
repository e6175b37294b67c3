import { latch } from '../async/latch';

const firstContentFrame = latch();
const launch = latch();

/** Work that must not delay the first screen waits for it here. */
export const whenFirstContentFrameDrawn = firstContentFrame.whenOpen;
export const isFirstContentFrameDrawn = firstContentFrame.isOpen;

/** To be awaited before an `import()` at the start: in a browser the first one brings the large shared chunk along. */
export const afterFirstContentFrame = () => new Promise<void>(resolve => firstContentFrame.whenOpen(resolve));

/** Work that can wait until the app has come to rest. */
export const whenLaunchSettled = launch.whenOpen;

const SETTLING_MS = 1500;

/** Called when the first screen has been laid out. */
export function markFirstContentFrame() {
  if (firstContentFrame.isOpen()) return;
  requestAnimationFrame(() => {
    firstContentFrame.open();
    setTimeout(launch.open, SETTLING_MS);
  });
}
