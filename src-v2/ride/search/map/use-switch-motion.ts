/*
 * Gives a segmented switch its motion: a bar that slides and fades, and a swell that serves as a
 * hint. Both hooks take plain values from a render, start animations on shared values in an
 * effect, and hand back animated styles. With reduced motion the bar jumps to its place and the
 * swell is left out.
 */
import { useEffect, useRef } from 'react';
import {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

/**
 * Where a segment lies in the switch. `useThumb` treats a width of 0 like no place at all.
 */
export interface SegmentPlace {
  x: number;
  width: number;
}

const SLIDE_MS = 220;
const slideEasing = Easing.bezier(0.2, 0, 0, 1);
/**
 * The swell starts after 650 ms, peaks at 1100 ms and is over at 1650 ms, at 1.04 times the size
 * at most.
 */
const NUDGE = { delayMs: 650, riseMs: 450, fallMs: 550, staleMs: 2000, growth: 0.04 };
const nudgeEasing = Easing.inOut(Easing.sin);

/** The style of the bar that slides under the chosen segment. Without one it fades. */
export function useThumb(place: SegmentPlace | undefined) {
  const isStill = useReducedMotion();
  const [left, width, opacity] = [useSharedValue(0), useSharedValue(0), useSharedValue(0)];
  const wasPlaced = useRef(false);
  // Plain numbers serve as dependencies, so a new `place` object with the same values starts
  // nothing.
  const [toLeft, toWidth] = [place?.x, place?.width];
  useEffect(() => {
    // The first placing jumps, as the bar would otherwise slide in from 0.
    const duration = isStill || !wasPlaced.current ? 0 : SLIDE_MS;
    opacity.set(withTiming(toWidth ? 1 : 0, { duration }));
    // Without a place the bar fades where it last stood, and the next one slides it on from there.
    if (toLeft === undefined || !toWidth) return;
    wasPlaced.current = true;
    left.set(withTiming(toLeft, { duration, easing: slideEasing }));
    width.set(withTiming(toWidth, { duration, easing: slideEasing }));
  }, [toLeft, toWidth, isStill, left, width, opacity]);
  return useAnimatedStyle(() => ({
    width: width.get(),
    opacity: opacity.get(),
    transform: [{ translateX: left.get() }],
  }));
}

/** Lets the switch swell once for each `nudgeAt`, to show that it leads from a walk back to the trip. */
export function useNudge(nudgeAt: number | undefined, isOnWalk: boolean) {
  const isStill = useReducedMotion();
  const nudge = useSharedValue(0);
  const lastPlayed = useRef<number>(undefined);
  useEffect(() => {
    if (!nudgeAt || nudgeAt === lastPlayed.current || !isOnWalk) return;
    if (Date.now() - nudgeAt > NUDGE.staleMs) return;
    // Noted before the test for reduced motion, so turning that setting off later doesn't play an
    // old nudge.
    lastPlayed.current = nudgeAt;
    if (isStill) return;
    const rise = withTiming(1, { duration: NUDGE.riseMs, easing: nudgeEasing });
    const fall = withTiming(0, { duration: NUDGE.fallMs, easing: nudgeEasing });
    nudge.set(withDelay(NUDGE.delayMs, withSequence(rise, fall)));
  }, [nudgeAt, isOnWalk, isStill, nudge]);
  const nudged = useAnimatedStyle(() => ({ transform: [{ scale: 1 + NUDGE.growth * nudge.get() }] }));
  return { nudged, stopNudge: () => nudge.set(0) };
}
