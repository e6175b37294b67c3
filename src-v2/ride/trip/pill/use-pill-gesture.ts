import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { clamp, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { COMPACT_SIZE } from './pill-shape';

const DRAG_THRESHOLD = 8;
/** Lifted less than this, the pill goes back to its place. */
const DOCK_THRESHOLD = 72;
const FROM_SIDE = 12;
/** Of the screen's height. */
const HIGHEST_LIFT = 0.6;
const DRAG_MS = 150;
const SETTLE_MS = 200;
const RETURN_MS = 220;

/** Lets the rider lift the pill from its place and park it, as a small circle, at a side of the screen. */
export function usePillGesture() {
  const { width, height } = useWindowDimensions();
  const dockOffset = width / 2 - COMPACT_SIZE / 2 - FROM_SIDE;
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const start = useSharedValue({ x: 0, y: 0 });
  /** How far the pill has grown under the finger, from 0 to 1. */
  const drag = useSharedValue(0);
  /** 1 while the pill is in its place, 0 when it is parked at a side. */
  const presentation = useSharedValue(1);

  const gesture = Gesture.Pan()
    .minDistance(DRAG_THRESHOLD)
    .onStart(() => {
      start.set({ x: x.get(), y: y.get() });
      drag.set(withTiming(1, { duration: DRAG_MS }));
    })
    .onUpdate(({ translationX, translationY, absoluteX }) => {
      const moved = start.get().x + translationX;
      const finger = clamp(absoluteX - width / 2, -dockOffset, dockOffset);
      x.set(moved + (finger - moved) * drag.get());
      y.set(clamp(start.get().y + translationY, -HIGHEST_LIFT * height, 0));
    })
    .onEnd(() => {
      const isBack = y.get() > -DOCK_THRESHOLD;
      presentation.set(withTiming(isBack ? 1 : 0, { duration: SETTLE_MS }));
      if (isBack) {
        x.set(withTiming(0, { duration: RETURN_MS }));
        y.set(withTiming(0, { duration: RETURN_MS }));
      } else {
        x.set(withTiming(x.get() >= 0 ? dockOffset : -dockOffset, { duration: SETTLE_MS }));
      }
    })
    .onFinalize(() => {
      drag.set(withTiming(0, { duration: SETTLE_MS }));
    });

  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }] }));
  return { gesture, moved, drag, presentation };
}
