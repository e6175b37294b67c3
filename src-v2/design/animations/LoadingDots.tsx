/*
 * Moves three dots by one endless clock that runs from 0 to 1 every 1.1 seconds. Each dot reads it
 * with a lag of its own.
 */
import { View } from 'react-native';
import Animated, {
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';
import { tailwind } from '../styling/utility-classes';
import { colors } from '../tokens/colors';

/**
 * The dots keep hopping even when the device asks for less motion.
 */
const ROUND = { duration: 1100, reduceMotion: ReduceMotion.Never };

function Dot({ index, time, color }: { index: number; time: SharedValue<number>; color: string }) {
  const hopping = useAnimatedStyle(() => {
    // Adding 1 keeps the remainder from going negative: for dot 2 at 0.1 it gives 0.8, at rest,
    // instead of -0.2.
    const phase = (time.get() - index * 0.15 + 1) % 1;
    // The hop fills the first half of a round and peaks at phase 0.25, 4 up.
    const height = phase < 0.5 ? Math.sin(phase * 2 * Math.PI) : 0;
    return { opacity: 0.45 + 0.55 * height, transform: [{ translateY: -4 * height }] };
  });
  return (
    <Animated.View style={[tailwind.style('w-2 h-2 rounded-full'), { backgroundColor: color }, hopping]} />
  );
}

/** Three dots that hop one after another. */
export function LoadingDots({ color = colors.white }: { color?: string }) {
  const time = useEndless(0, () =>
    withRepeat(withTiming(1, ROUND), -1, false, undefined, ReduceMotion.Never),
  );
  return (
    <View aria-hidden style={tailwind.style('flex-1 flex-row items-center justify-center gap-1.5')}>
      {[0, 1, 2].map(index => (
        <Dot key={index} index={index} time={time} color={color} />
      ))}
    </View>
  );
}
