import { Gesture } from 'react-native-gesture-handler';
import {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dragged, noteStart, noteTouch, untouched } from '@/design/motion/drag-from-touch';
import { useHaptic } from '@/design/press/haptics';
import { COLLAPSED_WIDTH, slideEnd, slideLengths } from './slide-travel';
import type { ConfirmControl } from './use-confirm-choice';

const KNOB_SPRING = { mass: 1, damping: 28, stiffness: 200 };
const COLLAPSE_SPRING = { mass: 1, damping: 24, stiffness: 180, overshootClamping: true };
const RESET_MS = 250;
/** Moves the knob a little when the rider only taps it, to show that it has to be dragged. */
const NUDGE = { by: 36, ms: 140 };
const LABEL_STAYS_UNTIL = 44;
const CORNER = 16;
/** Only a sideways drag moves the knob, so a sheet still scrolls when the finger starts on the track. */
const SIDEWAYS = 8;
const UPWARDS = 14;

interface Slide extends ConfirmControl {
  trackWidth: number;
  /** To the right, or with -1 to the left. */
  direction: 1 | -1;
}

/**
 * The movement of the slide to confirm: a knob on its track, which shrinks to a
 * circle once the slide is complete.
 */
export function useSlide({ trackWidth, direction, isEnabled, areFaresValid, onExpired, onComplete }: Slide) {
  const { furthestDrag, completedOffset, labelGone } = slideLengths(trackWidth);
  const translateX = useSharedValue(0);
  const rideActivated = useSharedValue(0);
  const playSelection = useHaptic('selection');
  const finger = useSharedValue(untouched);

  const pullBack = () => {
    rideActivated.set(
      withTiming(0, { duration: RESET_MS }, () => {
        translateX.set(withSpring(0, KNOB_SPRING));
      }),
    );
  };
  const moveToFindRideContent = () => onComplete(pullBack);

  const checkFinilizability = (travel: number) => {
    switch (slideEnd(travel, trackWidth, areFaresValid())) {
      case 'expired':
        rideActivated.set(withTiming(0, { duration: RESET_MS }));
        translateX.set(withTiming(0, { duration: RESET_MS }));
        return onExpired();
      case 'spring-back':
        translateX.set(withSpring(0, KNOB_SPRING));
        return;
      case 'complete':
        translateX.set(withSpring(completedOffset, KNOB_SPRING));
        rideActivated.set(
          withSpring(1, COLLAPSE_SPRING, isDone => {
            if (isDone) scheduleOnRN(moveToFindRideContent);
          }),
        );
    }
  };

  const tap = Gesture.Tap()
    .enabled(isEnabled)
    .onEnd(() => {
      translateX.set(withSequence(withTiming(NUDGE.by, { duration: NUDGE.ms }), withSpring(0, KNOB_SPRING)));
    });
  const drag = Gesture.Pan()
    .enabled(isEnabled)
    .activeOffsetX([-SIDEWAYS, SIDEWAYS])
    .failOffsetY([-UPWARDS, UPWARDS])
    .maxPointers(1)
    .onBegin(event => noteTouch(finger, event))
    .onStart(event => {
      noteStart(finger, event);
      scheduleOnRN(playSelection);
    })
    .onUpdate(event => {
      translateX.set(
        interpolate(
          dragged(finger, event) * direction,
          [0, trackWidth],
          [0, furthestDrag],
          Extrapolation.CLAMP,
        ),
      );
    })
    .onEnd((event, isReleased) => {
      // A drag that the system has ended, or that was under way as the fares were renewed, books nothing.
      const travel = isReleased ? dragged(finger, event) * direction : 0;
      if (travel > trackWidth / 2) scheduleOnRN(playSelection);
      scheduleOnRN(checkFinilizability, travel);
    });

  const knob = useAnimatedStyle(() => ({
    transform: [{ translateX: translateX.get() * direction }],
    opacity: 1 - rideActivated.get(),
  }));
  const label = useAnimatedStyle(() => ({
    opacity: interpolate(translateX.get(), [LABEL_STAYS_UNTIL, labelGone], [1, 0], Extrapolation.CLAMP),
  }));
  const track = useAnimatedStyle(() => ({
    width: interpolate(rideActivated.get(), [0, 1], [trackWidth, COLLAPSED_WIDTH]),
    borderRadius: interpolate(rideActivated.get(), [0, 1], [CORNER, COLLAPSED_WIDTH / 2]),
  }));
  const completed = useAnimatedStyle(() => ({
    opacity: interpolate(rideActivated.get(), [0.5, 1], [0, 1], Extrapolation.CLAMP),
  }));
  const book = () => {
    if (!isEnabled) return;
    if (areFaresValid()) moveToFindRideContent();
    else onExpired();
  };
  return { gesture: Gesture.Exclusive(drag, tap), book, styles: { knob, label, track, completed } };
}
