import type { ReactNode } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  FadeIn,
  FadeOut,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dragged, noteStart, noteTouch, untouched } from '@/design/motion/drag-from-touch';
import { hapticEffect } from '@/design/press/haptics';

/** A release has to go beyond this to throw the card. */
export const SWIPE_THRESHOLD = 100;
export const OFF_SCREEN = 615;
export const flyOffSpring = { mass: 1, damping: 18, stiffness: 220 };
const resetSpring = { mass: 1, damping: 28, stiffness: 180 };
const NUDGE = 25;

interface SwipeToRateCardProps {
  /** How far the rider has moved the card; positive to the right. */
  animatedPosition: SharedValue<number>;
  /** Called once, when the rider lets go. The caller has to move the card off the screen. */
  onThrow(isGood: boolean): void;
  children: ReactNode;
}

/** A card that follows the finger, and comes back unless it is let go far enough to one side. */
export function SwipeToRateCard({ animatedPosition, onThrow, children }: SwipeToRateCardProps) {
  /** Moves the card a little, to show that it can be thrown. The rest of the screen doesn't follow this. */
  const nudge = useSharedValue(0);
  const finger = useSharedValue(untouched);
  const pan = Gesture.Pan()
    .maxPointers(1)
    .onBegin(event => noteTouch(finger, event))
    .onStart(event => {
      noteStart(finger, event);
      nudge.set(0);
    })
    .onUpdate(event => animatedPosition.set(dragged(finger, event)))
    .onEnd((event, isReleased) => {
      const travel = dragged(finger, event);
      if (isReleased && Math.abs(travel) > SWIPE_THRESHOLD) scheduleOnRN(onThrow, travel > 0);
      else animatedPosition.set(withSpring(0, resetSpring));
    });

  useAnimatedReaction(
    () => animatedPosition.get(),
    (now, before) => {
      if (before === null) return;
      if (now >= SWIPE_THRESHOLD && before < SWIPE_THRESHOLD) scheduleOnRN(hapticEffect, 'impactMedium');
      if (now <= -SWIPE_THRESHOLD && before > -SWIPE_THRESHOLD)
        scheduleOnRN(hapticEffect, 'notificationWarning');
    },
  );
  const moved = useAnimatedStyle(() => {
    const translateX = animatedPosition.get() + nudge.get();
    return { transform: [{ translateX }, { rotate: `${translateX / 10}deg` }] };
  });
  const showThatItMoves = () =>
    nudge.set(withDelay(100, withSequence(...[NUDGE, -NUDGE, 0].map(to => withSpring(to, resetSpring)))));

  return (
    <Animated.View
      entering={FadeIn}
      exiting={FadeOut.duration(300)}
      style={{ alignSelf: 'center', width: '80%' }}
    >
      <GestureDetector gesture={pan}>
        <Animated.View testID="swipe-card" onLayout={showThatItMoves} style={moved}>
          {children}
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}
