import type { ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';

/** Fades its content to a third and back, again and again. */
export function FadeLoop({ children, style, ...rest }: ViewProps) {
  const opacity = useEndless(1, () => withRepeat(withTiming(0.3, { duration: 1000 }), -1, true));
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View {...rest} style={[style, fading]}>
      {children}
    </Animated.View>
  );
}
