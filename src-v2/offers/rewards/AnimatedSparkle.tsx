/*
 * Animates one value between 0 and 1 and derives both the opacity and the size of the star from
 * it, so they rise and fall together.
 */
import type { StyleProp, TextStyle } from 'react-native';
import Animated, { useAnimatedStyle, withDelay, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { Text } from '@/design/text/Text';

interface AnimatedSparkleProps {
  style?: StyleProp<TextStyle>;
  /**
   * Milliseconds before the first glow; it isn't repeated between cycles.
   */
  delay?: number;
  /** Of a whole cycle. */
  duration?: number;
}

/** A star that glows and fades without end. */
export function AnimatedSparkle({ style, delay = 0, duration = 2000 }: AnimatedSparkleProps) {
  // Half the duration goes each way: 2000 gives 1000 up and 1000 back down.
  const glow = useEndless(0, () =>
    withDelay(delay, withRepeat(withTiming(1, { duration: duration / 2 }), -1, true)),
  );
  // Opacity runs from 0.3 to 1 and scale from 0.8 to 1.2, so the star never vanishes entirely.
  const glowing = useAnimatedStyle(() => ({
    opacity: 0.3 + 0.7 * glow.get(),
    transform: [{ scale: 0.8 + 0.4 * glow.get() }],
  }));
  return (
    <Animated.View aria-hidden style={[{ position: 'absolute' }, glowing]}>
      <Text textWithoutTranslation="✦" style={style} />
    </Animated.View>
  );
}
