/*
 * Draws a still picture of a bus between four corner strokes and lets a thin line travel down and
 * up over it. A shared value carries the position as a share of the frame's height, and an
 * animated style turns it into an offset, so the SVG itself takes no part in the motion.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path, Rect } from 'react-native-svg';
import { useEndless } from '../motion/use-endless';

const SIZE = 44;
const SWEEP = { duration: 1300, easing: Easing.inOut(Easing.quad) };

/** A bus in a viewfinder, with a line that sweeps over it. */
export function ScanBusCode() {
  // -1 repeats without end, and `true` runs each second pass backwards, so the line returns the
  // way it came instead of jumping back.
  const sweep = useEndless(0.1, () =>
    withRepeat(withTiming(0.9, SWEEP), -1, true, undefined, ReduceMotion.System),
  );
  // At 0.9 the line stands 0.9 × 44 = 39.6 below the top, still inside the frame.
  const line = useAnimatedStyle(() => ({ transform: [{ translateY: sweep.get() * SIZE }] }));
  return (
    <View aria-hidden style={styles.middle}>
      <View style={styles.frame}>
        <Svg width={SIZE} height={SIZE} viewBox="0 0 44 44" fill="none">
          <Path
            d="M2 12V6a4 4 0 014-4h6M32 2h6a4 4 0 014 4v6M42 32v6a4 4 0 01-4 4h-6M12 42H6a4 4 0 01-4-4v-6"
            stroke="#FFFFFF"
            strokeWidth={3}
            strokeLinecap="round"
          />
          <Rect x={11} y={10} width={22} height={22} rx={4} fill="#FFFFFF" />
          <Rect x={14} y={14} width={16} height={8} rx={1.5} fill="#016ACD" />
          <Path d="M15 27h3M26 27h3" stroke="#016ACD" strokeWidth={2.5} strokeLinecap="round" />
          <Path d="M15.500 32v2.500M28.500 32v2.500" stroke="#FFFFFF" strokeWidth={3} strokeLinecap="round" />
        </Svg>
        <Animated.View style={[styles.line, line]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  frame: { width: SIZE, height: SIZE },
  line: { position: 'absolute', left: -4, right: -4, height: 2, borderRadius: 1, backgroundColor: '#FFD54F' },
});
