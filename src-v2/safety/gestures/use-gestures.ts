/*
 * Turns motion and touch events into calls of a callback, for as long as a gesture is enabled.
 * Each effect makes its own detector or timer, subscribes, and returns a cleanup, so a changed
 * setting starts the count anew. The callbacks go through useEffectEvent: a new one on a later
 * render is used without a new subscription, which would lose the count.
 */
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { holdGesture } from '@/platform/hold-gesture/hold-gesture';
import { accelerometer } from '@/platform/motion/accelerometer';
import { backTapDetector, shakeDetector } from './detectors';

/**
 * Read anew at each reading. A state other than these two counts as in front.
 */
const isInFront = () => !['background', 'inactive'].includes(AppState.currentState);

interface ShakeOptions {
  enabled?: boolean;
  config: Parameters<typeof shakeDetector>[0];
  onShake(count: number): void;
}

export function useShakeDetector({ enabled = false, config, onShake }: ShakeOptions) {
  // Taken apart so that the effect depends on the numbers; a config object made anew on each
  // render would keep resetting the detector.
  const { requiredShakeCount, shakeResetInterval, shakeThresholdGravity } = config;
  const shaken = useEffectEvent(onShake);
  useEffect(() => {
    if (!enabled) return;
    const detect = shakeDetector({ requiredShakeCount, shakeResetInterval, shakeThresholdGravity });
    return accelerometer.listen(reading => {
      // Out of front the detector isn't called at all, so such readings add nothing to its count.
      const count = isInFront() && detect(reading);
      if (count) shaken(count);
    });
  }, [enabled, requiredShakeCount, shakeResetInterval, shakeThresholdGravity]);
}

interface QuickSosOptions {
  enabled: boolean;
  holdDurationMs: number;
  backTapCount: number;
  onSOSTrigger(event: { triggerType: 'hold' | 'back_tap' }): void;
}

/** Two fingers held on the screen, or knocks on the phone's back. A setting of 0 turns its gesture off. */
export function useQuickSOS({ enabled, holdDurationMs, backTapCount, onSOSTrigger }: QuickSosOptions) {
  const trigger = useEffectEvent(onSOSTrigger);

  useEffect(() => {
    if (!enabled || holdDurationMs <= 0) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // Each event first clears the pending timer, so letting go early cancels the trigger: with
    // 3000 ms, a release after 2900 ms does nothing.
    const stop = holdGesture.listen(isHeld => {
      clearTimeout(timer);
      if (isHeld) timer = setTimeout(() => trigger({ triggerType: 'hold' }), holdDurationMs);
    });
    // Without clearing the timer, a hold in progress would still trigger after the gesture is
    // turned off or the component is gone.
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [enabled, holdDurationMs]);

  useEffect(() => {
    if (!enabled || backTapCount <= 0) return;
    const detect = backTapDetector(backTapCount);
    return accelerometer.listen(reading => {
      if (isInFront() && detect(reading)) trigger({ triggerType: 'back_tap' });
    });
  }, [enabled, backTapCount]);
}
