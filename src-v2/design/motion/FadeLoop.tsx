/*
 * Starts an endless opacity loop on mount, one second each way; unlike `useEndless`, it has no
 * check for whether the view can be seen.
 */
import { useEffect } from 'react';
import type { ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

/** Fades its content to a third and back, again and again. */
export function FadeLoop({ children, style, ...rest }: ViewProps) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(0.3, { duration: 1000 }), -1, true));
  }, [opacity]);
  // Placed after `style`, so it wins over an opacity given there.
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View {...rest} style={[style, fading]}>
      {children}
    </Animated.View>
  );
}
