/*
 * Shows two pressable hints, the bad one first and the good one second, each with an arrow that
 * slides without end. A press reports its side through `onThrow`, with the same boolean that a
 * swipe gives. The hints don't move the card themselves; that is left to the caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withSpring } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { leftToRight } from '@/design/layout/left-to-right';
import { useEndless } from '@/design/motion/use-endless';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { swipeTexts } from './swipe-texts';

function TranslateXLoop({ children }: { children: ReactNode }) {
  // The -1 repeats without end and `true` runs every second round backwards, so the arrow glides
  // from 0 to 10 and back instead of jumping. The damping of 34 is above the critical 2 × √240 ≈
  // 31, so it doesn't overshoot.
  const offset = useEndless(0, () =>
    withRepeat(withSpring(10, { mass: 1, damping: 34, stiffness: 240 }), -1, true),
  );
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return <Animated.View style={sliding}>{children}</Animated.View>;
}

/**
 * The bad hint mirrors the box around the loop, not the icon alone. That turns the slide as well:
 * an offset of 10 to the right shows as 10 to the left.
 */
function Hint({ isGood, onPress }: { isGood: boolean; onPress(): void }) {
  const id = isGood ? 'review_feedback_swipe_good' : 'review_feedback_swipe_bad';
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      onPress={onPress}
      style={tailwind.style('items-center justify-center min-h-11 px-3')}
    >
      <View style={!isGood && { transform: [{ scaleX: -1 }] }}>
        <TranslateXLoop>
          <LineIcon name="arrow-right" color="#FFFFFF" isFixed />
        </TranslateXLoop>
      </View>
      <Text
        textKey={isGood ? swipeTexts.SwipeHintGood : swipeTexts.SwipeHintBad}
        type="body-5"
        tone="onInverse"
      />
    </Pressable>
  );
}

/** What a throw to either side means. The hints are buttons too, for keyboards and screen readers. */
export const SwipeHints = ({ onThrow }: { onThrow(isGood: boolean): void }) => (
  <View
    style={[{ flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 24 }, leftToRight]}
  >
    <Hint isGood={false} onPress={() => onThrow(false)} />
    <Hint isGood onPress={() => onThrow(true)} />
  </View>
);
