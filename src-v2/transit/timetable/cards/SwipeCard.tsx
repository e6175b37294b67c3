/*
 * Makes one card of a stack draggable and draws it by its place. The front card writes the drag to
 * its own offset and to the value shared by the stack, from which the cards behind work out how
 * far to move up. A long enough drag flies the card out, tells the parent to turn the stack, and
 * later brings the card back unseen.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dragged, noteStart, noteTouch, untouched } from '@/design/motion/drag-from-touch';

const SWIPE_FROM = 100;
const FLIES_TO = 800;
/**
 * An offset beyond this hides a card. It also scales how fast the others move up.
 */
const HIDDEN_FROM = 200;
const NUDGE = 25;
const RESET_AFTER_MS = 600;
const FLY = { mass: 1, damping: 18, stiffness: 220 };
const RETURN = { mass: 1, damping: 28, stiffness: 180 };
const RESET = { mass: 1, damping: 50, stiffness: 800 };
/** The same spring, but it counts as over before its long, unseen tail. */
const NUDGE_SPRING = { ...RETURN, energyThreshold: 0.01 };

/** How far each card shows below the one in front of it. */
export const PEEK = 9;

interface SwipeCardProps {
  disabled: boolean;
  /** How far the front card is drawn aside. The others move up with it. */
  stackPosition: SharedValue<number>;
  /** Its place from the front. */
  cardIndex: number;
  onCardSwiped: (direction: 'left' | 'right') => void;
  children: ReactNode;
}

/** A card of a stack. Swiped away, it comes back behind the others. */
export function SwipeCard({ disabled, stackPosition, cardIndex, onCardSwiped, children }: SwipeCardProps) {
  const translateX = useSharedValue(0);
  // Keeps a swiped card hidden on its way back, when its offset falls below HIDDEN_FROM again. It
  // is cleared once the reset spring has ended.
  const isSwiped = useSharedValue(false);
  const isFront = cardIndex === 0;

  const isStill = useReducedMotion();
  const hint = useEffectEvent(() => {
    if (disabled || !isFront || isStill) return;
    const nudge = withSequence(
      withSpring(NUDGE, NUDGE_SPRING),
      withSpring(-NUDGE, NUDGE_SPRING),
      withSpring(0, RETURN),
    );
    translateX.set(withDelay(100, nudge));
  });
  // Runs at mount alone, so a card that reaches the front later gives no hint.
  useEffect(() => hint(), []);

  const resetCard = () => {
    translateX.set(withSpring(0, RESET, () => isSwiped.set(false)));
    stackPosition.set(withSpring(0, RESET));
  };
  const finishSwipe = (direction: 'left' | 'right') => {
    // The stack turns first, so that the card is already at the back when its offset returns to 0.
    onCardSwiped(direction);
    setTimeout(resetCard, RESET_AFTER_MS);
  };

  const finger = useSharedValue(untouched);
  // Only the front card can be dragged. The pan starts after 8 points sideways and gives up after
  // 14 up or down, which leaves vertical drags to the scrolling sheet.
  const drag = Gesture.Pan()
    .enabled(!disabled && isFront)
    .activeOffsetX([-8, 8])
    .failOffsetY([-14, 14])
    .maxPointers(1)
    .onBegin(event => noteTouch(finger, event))
    .onStart(event => noteStart(finger, event))
    .onUpdate(event => {
      translateX.set(dragged(finger, event));
      stackPosition.set(dragged(finger, event));
    })
    .onEnd((event, isReleased) => {
      const travel = dragged(finger, event);
      // A gesture that was cancelled is no swipe, however far it went. A release at -120 flies to
      // -800 and counts as left; one at -90 springs back.
      const isSwipe = isReleased && Math.abs(travel) > SWIPE_FROM;
      const to = isSwipe ? Math.sign(travel) * FLIES_TO : 0;
      translateX.set(withSpring(to, isSwipe ? FLY : RETURN));
      stackPosition.set(withSpring(to, isSwipe ? FLY : RETURN));
      if (!isSwipe) return;
      isSwiped.set(true);
      // Gesture callbacks run on the UI thread, while the parent's state and the timeout belong to
      // the RN thread.
      scheduleOnRN(finishSwipe, travel > 0 ? 'right' : 'left');
    });

  const motion = useAnimatedStyle(() => {
    const x = translateX.get();
    // The second card rests at depth 1, which is 9 points lower and 6% narrower. A drag of 60
    // takes off 0.3 and leaves 0.7. The rise stops at 0.5, reached at 100, the same distance that
    // makes a swipe. The front card stays at 0.
    const depth = Math.max(cardIndex - Math.min(Math.abs(stackPosition.get()) / HIDDEN_FROM, 0.5), 0);
    return {
      opacity: isSwiped.get() || Math.abs(x) > HIDDEN_FROM ? 0 : 1,
      transform: [
        { translateX: x },
        { translateY: depth * PEEK },
        { scaleX: 1 - depth * 0.06 },
        { rotate: `${interpolate(x, [-SWIPE_FROM, 0, SWIPE_FROM], [-10, 0, 10])}deg` },
      ],
    };
  });

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <Animated.View
        testID="time_card"
        aria-hidden={!isFront}
        style={[StyleSheet.absoluteFill, { zIndex: 100 - Math.min(cardIndex, 3) }, motion]}
      >
        {children}
      </Animated.View>
    </GestureDetector>
  );
}
