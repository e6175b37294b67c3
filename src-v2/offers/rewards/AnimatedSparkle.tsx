import { useEffect } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/design/text/Text';

interface AnimatedSparkleProps {
  style?: StyleProp<TextStyle>;
  delay?: number;
  /** Of a whole cycle. */
  duration?: number;
}

/** A star that glows and fades without end. */
export function AnimatedSparkle({ style, delay = 0, duration = 2000 }: AnimatedSparkleProps) {
  const glow = useSharedValue(0);
  useEffect(() => {
    glow.set(withDelay(delay, withRepeat(withTiming(1, { duration: duration / 2 }), -1, true)));
  }, [glow, delay, duration]);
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
