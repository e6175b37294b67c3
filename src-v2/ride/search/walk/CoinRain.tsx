/*
 * Draws small coins that fall over and over through the area they are laid in, purely as
 * decoration. A table gives each coin its column and first delay, and each coin runs its own
 * animation, which keeps them out of step. The layer takes no touches and is hidden from screen
 * readers.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { TOGGLE_ACCENT } from './walk-colors';

const FALL_MS = 1100;
const REST_MS = 700;
/**
 * Measured from the top edge. A coin is 9 high, so at -10 it lies wholly above the edge, and at 44
 * it is below a segment 34 high.
 */
const [TOP, BOTTOM] = [-10, 44];

/** Each coin's place across the segment in per cent, and when it first falls. */
const coins = {
  behind: [
    [14, 0],
    [46, 500],
    [68, 200],
    [90, 800],
  ],
  over: [[80, 1000]],
} as const;

const coin = {
  position: 'absolute',
  top: 0,
  width: 9,
  height: 9,
  borderRadius: 5,
  borderWidth: 1.5,
  borderColor: '#E9A820',
  backgroundColor: TOGGLE_ACCENT,
} as const;

function Coin({ across, delay }: { across: number; delay: number }) {
  const y = useEndless(TOP, () => {
    const fall = withTiming(BOTTOM, { duration: FALL_MS, easing: Easing.in(Easing.quad) });
    // The jump back to the top comes after the rest, while the coin is out of sight. One round
    // lasts 1100 + 700 = 1800 ms.
    const round = withSequence(fall, withDelay(REST_MS, withTiming(TOP, { duration: 0 })));
    // The delay stands outside the endless repeat, so it puts off the first fall only.
    return withDelay(delay, withRepeat(round, -1));
  });
  // The cosine makes the coin seem to turn: full width at y = 0, edge-on near y = 12.6, then
  // mirrored.
  const falling = useAnimatedStyle(() => ({
    transform: [{ translateY: y.get() }, { scaleX: Math.cos(y.get() / 8) }],
  }));
  return <Animated.View style={[coin, { left: `${across}%` }, falling]} />;
}

/** Coins that fall through a segment, behind its label or over it. */
export const CoinRain = ({ layer }: { layer: keyof typeof coins }) => (
  <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
    {coins[layer].map(([across, delay]) => (
      <Coin key={across} across={across} delay={delay} />
    ))}
  </View>
);
