/*
 * Animates the icon of the open Services tab, as a swinging pass or as four tiles that step
 * forward one after another. Both forms run on a shared value that goes from 0 to 1 and starts
 * over, and their animated styles turn it into angles and scales. Either motion ends a round as it
 * began, so the jump from 1 back to 0 doesn't show.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  FadeIn,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useEndless } from '@/design/motion/use-endless';

const ROUND_MS = 2400;
/**
 * The turns in the order of drawing. Two tiles of 8 and a gap of 4 fill the 20 inside the padding,
 * so the rows hold turns 0, 1 and 3, 2, and the motion goes round the square.
 */
const TILES = [0, 1, 3, 2];

/** Goes from 0 to 1 again and again; it stands still where the rider wants less motion. */
const useRounds = () =>
  useEndless(0, () =>
    withRepeat(withTiming(1, { duration: ROUND_MS }), -1, false, undefined, ReduceMotion.System),
  );

/** One of the four services: each steps forward in its turn. */
function Tile({ round, turn, color }: { round: SharedValue<number>; turn: number; color: string }) {
  const stepping = useAnimatedStyle(() => {
    // Adding the length keeps the remainder from going negative before a tile's turn. Turn 1
    // starts at round 0.25, and at 0.375 `own` is 0.5, which gives the full step: scale 1.22 and
    // 12 degrees.
    const own = (round.get() * TILES.length - turn + TILES.length) % TILES.length;
    const forward = own < 1 ? Math.sin(own * Math.PI) : 0;
    return { transform: [{ scale: 1 + 0.22 * forward }, { rotate: `${forward * 12}deg` }] };
  });
  return <Animated.View style={[styles.tile, { backgroundColor: color }, stepping]} />;
}

function MovingPass({ color }: { color: string }) {
  const round = useRounds();
  // A full sine wave each round: 8 degrees at 0.25, upright at 0.5, -8 degrees at 0.75.
  const swinging = useAnimatedStyle(() => ({
    transform: [{ rotate: `${Math.sin(round.get() * 2 * Math.PI) * 8}deg` }],
  }));
  return (
    <Animated.View style={swinging}>
      <LineIcon name="pass" color={color} strokeWidth={2.4} />
    </Animated.View>
  );
}

function MovingServices({ color }: { color: string }) {
  const round = useRounds();
  return (
    <View style={styles.tiles}>
      {TILES.map(turn => (
        <Tile key={turn} round={round} turn={turn} color={color} />
      ))}
    </View>
  );
}

/** The Services tab's icon while that tab is open. */
export const MovingTabIcon = ({ isPass, color }: { isPass: boolean; color: string }) => (
  <Animated.View entering={FadeIn}>
    {isPass ? <MovingPass color={color} /> : <MovingServices color={color} />}
  </Animated.View>
);

const styles = StyleSheet.create({
  tiles: { width: 24, height: 24, padding: 2, gap: 4, flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: 8, height: 8, borderRadius: 2.5 },
});
