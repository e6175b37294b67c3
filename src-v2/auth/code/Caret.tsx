/*
 * Draws a thin bar that fades out within 500 ms and back in again without end: -1 stands for
 * endless repeats, and true reverses every second run.
 */
import Animated, { useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';

const BLINK_MS = 500;

/** Shows where the next digit goes. */
export function Caret({ color }: { color: string }) {
  const opacity = useEndless(1, () => withRepeat(withTiming(0, { duration: BLINK_MS }), -1, true));
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      style={[{ position: 'absolute', width: 2, height: 24, borderRadius: 1, backgroundColor: color }, style]}
    />
  );
}
