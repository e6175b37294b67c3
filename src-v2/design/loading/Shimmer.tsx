/*
 * Placeholders for content that is still loading. `Pulse` swings the opacity of a view between two
 * values, `Shimmer` gives it a box with a size, corners and a colour, and `TransitModesShimmer`
 * puts two such boxes in a row. Each `Pulse` has a shared value of its own.
 */
import type { ReactNode } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';
import { tailwind } from '../styling/utility-classes';

const pulse = { duration: 800, easing: Easing.inOut(Easing.ease) };

interface PulseProps {
  from?: number;
  to?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Pulses while it can be seen. */
export function Pulse({ from = 0.3, to = 0.6, style, children }: PulseProps) {
  // The last argument makes the repeat turn round: the opacity goes from 0.3 to 0.6 and back in
  // 1600 ms, without a jump. Out of sight it rests at `from`.
  const opacity = useEndless(from, () => withRepeat(withTiming(to, pulse), -1, true));
  // Comes after `style` in the view, so an opacity given there has no effect.
  const pulsing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View aria-hidden style={[style, pulsing]}>
      {children}
    </Animated.View>
  );
}

interface ShimmerProps {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  backgroundColor?: string;
  initialOpacity?: number;
  finalOpacity?: number;
  /** Utility classes that come last. */
  wrapperStyle?: string;
}

/** Stands in place of a text or picture that is still loading. */
export const Shimmer = ({
  width,
  height,
  borderRadius = 5,
  backgroundColor = '#E0E0E0',
  initialOpacity = 0.3,
  finalOpacity = 0.6,
  wrapperStyle = '',
}: ShimmerProps) => (
  <Pulse
    from={initialOpacity}
    to={finalOpacity}
    style={[{ width, height, borderRadius, backgroundColor }, tailwind.style(wrapperStyle)]}
  />
);

/** @public No screen uses it. */
export const TransitModesShimmer = () => (
  <View style={tailwind.style('flex-row justify-between w-full')}>
    <Shimmer width="60%" height={20} />
    <Shimmer width="20%" height={20} />
  </View>
);
