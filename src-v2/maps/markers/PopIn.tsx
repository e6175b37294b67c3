import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** Lets a pin spring up from its point instead of just being there. */
export function PopIn({ isOn, children }: PropsWithChildren<{ isOn: boolean }>) {
  const [shown] = useState(() => new Animated.Value(isOn ? 0 : 1));
  useEffect(() => {
    if (isOn)
      Animated.spring(shown, { toValue: 1, friction: 6, tension: 90, useNativeDriver: false }).start();
  }, [isOn, shown]);
  if (!isOn) return children;
  const scale = shown.interpolate({ inputRange: [0, 1], outputRange: [0.4, 1] });
  return <Animated.View style={{ opacity: shown, transform: [{ scale }] }}>{children}</Animated.View>;
}
