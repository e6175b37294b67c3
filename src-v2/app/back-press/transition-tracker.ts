const SETTLE_MS = 1500;
const LOCK_MS = 800;

type Timer = ReturnType<typeof setTimeout>;

/** Knows whether a screen is sliding in or out, so that no back press acts on one that is on its way. */
export function createTransitionTracker() {
  let active = 0;
  let isLocked = false;
  let settleTimer: Timer | undefined;
  let lockTimer: Timer | undefined;
  let pending: (() => void) | undefined;

  function settle() {
    active = 0;
    isLocked = false;
    clearTimeout(settleTimer);
    clearTimeout(lockTimer);
    const action = pending;
    pending = undefined;
    action?.();
  }

  return {
    start() {
      active++;
      clearTimeout(settleTimer);
      // The end of a transition is not always reported.
      settleTimer = setTimeout(settle, SETTLE_MS);
    },
    end() {
      active = Math.max(0, active - 1);
      if (active === 0) settle();
    },
    /** Called when a back action runs: the transition that it causes has yet to begin. */
    lock() {
      isLocked = true;
      clearTimeout(lockTimer);
      lockTimer = setTimeout(() => {
        isLocked = false;
        if (active === 0) settle();
      }, LOCK_MS);
    },
    isTransitioning: () => isLocked || active > 0,
    /** Only the last action that was put off runs. */
    runAfterTransition(action: () => void) {
      pending = action;
    },
  };
}

export const transitionTracker = createTransitionTracker();

/** For `screenListeners` of a stack whose transitions are to be waited for. */
export const transitionScreenListeners = {
  transitionStart: transitionTracker.start,
  transitionEnd: transitionTracker.end,
};
