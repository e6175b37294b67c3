import { View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';
import { useTheme } from '../theme/theme';

const ROUND_MS = 900;
/** The heights of the bars at rest. It stands for a voice and doesn't show the recorded one. */
const BARS = Array.from({ length: 36 }, (_, i) => 6 + 18 * Math.abs(Math.sin(1.7 * i)));

interface BarProps {
  index: number;
  color: string;
  /** How far the wave has come in its round. */
  phase: SharedValue<number>;
}

function Bar({ index, color, phase }: BarProps) {
  const swing = useAnimatedStyle(() => ({
    transform: [{ scaleY: 0.75 + 0.25 * Math.sin(2 * Math.PI * phase.get() + index) }],
  }));
  return (
    <Animated.View
      style={[{ width: 2.5, height: BARS[index], borderRadius: 2, backgroundColor: color }, swing]}
    />
  );
}

/** Bars that swing while a voice is recorded or played. */
export function Waveform({ isMoving, color }: { isMoving: boolean; color?: string }) {
  const theme = useTheme();
  const round = () => withRepeat(withTiming(1, { duration: ROUND_MS, easing: Easing.linear }), -1);
  const phase = useEndless(0, round, isMoving);
  return (
    <View aria-hidden style={theme.style('flex-1 flex-row items-center justify-between h-7 overflow-hidden')}>
      {BARS.map((_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
        <Bar key={index} index={index} phase={phase} color={color ?? (isMoving ? theme.text : theme.faint)} />
      ))}
    </View>
  );
}
