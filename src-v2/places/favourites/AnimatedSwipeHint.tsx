/*
 * Shows a pair of arrows that sway to the left beside a line of text about swiping a card. It is
 * decoration for the eye: the whole row is hidden from screen readers.
 */
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { favouritesTexts } from './favourites-texts';

const NUDGE = { by: -5, duration: 500 };

export function AnimatedSwipeHint() {
  // -1 repeats without end and `true` reverses every other run: 500 ms to -5, then 500 ms back.
  const shift = useEndless(0, () => withRepeat(withTiming(NUDGE.by, { duration: NUDGE.duration }), -1, true));
  const nudged = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  return (
    <View aria-hidden style={tailwind.style('flex-row items-center justify-center gap-2.5 px-5 pt-2')}>
      <Animated.View style={nudged}>
        <Text textWithoutTranslation="<<" type="subhead" tone="muted" />
      </Animated.View>
      <Text
        textKey={favouritesTexts.SwipeLeftOnCardForActions}
        type="body-6"
        tone="muted"
        style={tailwind.style('shrink')}
      />
    </View>
  );
}
