import { View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';
import { tailwind } from '../styling/utility-classes';

const PULSE = { duration: 1600, easing: Easing.out(Easing.quad) };
const GREEN = '#039630';

/**
 * A dot that sends out rings, to mark what stands beside it as live. It stands still for riders who want
 * less motion.
 */
export function PulsingDot() {
  const pulse = useEndless(0, () =>
    withRepeat(withTiming(1, PULSE), -1, false, undefined, ReduceMotion.System),
  );
  const ring = useAnimatedStyle(() => ({
    opacity: 0.5 * (1 - pulse.get()),
    transform: [{ scale: 1 + 1.4 * pulse.get() }],
  }));
  const dot = [tailwind.style('absolute w-1.5 h-1.5 rounded-full'), { backgroundColor: GREEN }];
  return (
    <View aria-hidden style={tailwind.style('flex-1 items-center justify-center')}>
      <Animated.View style={[dot, ring]} />
      <View style={dot} />
    </View>
  );
}
