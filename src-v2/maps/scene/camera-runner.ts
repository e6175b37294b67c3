/** A timeline of the camera. A haptic takes no time, so after a fly it is felt when the camera lands. */
export type CameraStep<Fly> = Fly | { kind: 'dwell'; ms: number } | { kind: 'haptic' };

interface CameraCallbacks<Fly> {
  onFly(step: Fly): void;
  onHaptic(): void;
}

/** Plays one timeline at a time: a new one stops what is left of the old one. */
export function createCameraRunner<Fly extends { kind: 'fly'; durationMs: number }>({
  onFly,
  onHaptic,
}: CameraCallbacks<Fly>) {
  const timers = new Set<ReturnType<typeof setTimeout>>();

  function cancel() {
    for (const timer of timers) clearTimeout(timer);
    timers.clear();
  }

  function at(ms: number, act: () => void) {
    if (ms === 0) return act();
    const timer = setTimeout(() => {
      timers.delete(timer);
      act();
    }, ms);
    timers.add(timer);
  }

  function run(steps: readonly CameraStep<Fly>[]) {
    cancel();
    let clock = 0;
    for (const step of steps) {
      if (step.kind === 'haptic') at(clock, onHaptic);
      else if (step.kind === 'dwell') {
        clock += step.ms;
        // Nothing happens then, but the timeline runs until the pause is over.
        at(clock, () => undefined);
      } else {
        at(clock, () => onFly(step));
        clock += step.durationMs;
      }
    }
  }

  return { run, cancel, isRunning: () => timers.size > 0 };
}
