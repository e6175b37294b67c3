import { type ReactNode, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** Content that comes within this time appears at once. Later content slides open. */
const EARLY_MS = 300;
const OPENING_MS = 260;

/** As high as the content. */
const FULL = -1;

/** Content that comes late slides open, so that nothing below it jumps away under the rider's finger. */
export function SlidesOpen({ children }: { children: ReactNode }) {
  const contentHeight = useRef(0);
  const height = useSharedValue(FULL);

  useEffect(() => {
    const timer = setTimeout(() => {
      if (contentHeight.current === 0) height.set(0);
    }, EARLY_MS);
    return () => clearTimeout(timer);
  }, [height]);

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const wanted = nativeEvent.layout.height;
    contentHeight.current = wanted;
    if (height.get() === FULL) return;
    height.set(
      withTiming(wanted, { duration: OPENING_MS }, isDone => {
        if (isDone && wanted > 0) height.set(FULL);
      }),
    );
  };
  const opening = useAnimatedStyle(() => ({
    height: height.get() === FULL ? 'auto' : height.get(),
    overflow: height.get() === FULL ? 'visible' : 'hidden',
  }));
  return (
    <Animated.View style={opening}>
      <View onLayout={onLayout}>{children}</View>
    </Animated.View>
  );
}
