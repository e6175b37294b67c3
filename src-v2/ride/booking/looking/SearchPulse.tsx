import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';

const SIZE = 220;
const ROUND_MS = 3600;
const PICKUP_GREEN = '#12A150';

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE },
  ring: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 1.5,
    borderColor: PICKUP_GREEN,
    backgroundColor: `${PICKUP_GREEN}1F`,
  },
});

function Ring({ delay }: { delay: number }) {
  const way = useEndless(0, () => {
    const grow = withTiming(1, { duration: ROUND_MS, easing: Easing.out(Easing.quad) });
    return withDelay(delay, withRepeat(grow, -1, false, undefined, ReduceMotion.System));
  });
  const look = useAnimatedStyle(() => ({
    opacity: way.get() === 0 ? 0 : 1 - way.get(),
    transform: [{ scale: 0.12 + 0.88 * way.get() }],
  }));
  return <Animated.View style={[styles.ring, look]} />;
}

/** Spreads from the pickup while drivers are asked. */
export const SearchPulse = () => (
  <View style={styles.box}>
    <Ring delay={0} />
    <Ring delay={ROUND_MS / 2} />
  </View>
);
