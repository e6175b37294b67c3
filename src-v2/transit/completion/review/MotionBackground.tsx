/*
 * Fills the area behind a screen with rows of waves covered by a nearly opaque radial gradient.
 * The tilt reading goes into an animated style that moves the whole drawing, so the SVG itself
 * isn't redrawn as the phone moves.
 */
import { useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { useTiltReading, wavesTransform } from '../tilt';

/**
 * Twelve rows, 80 apart, run from 0 to 880. Each has four arcs of 110, from -20 to 420, so the
 * line ends lie outside the 400 wide view box. The "t" commands mirror the arc before them, which
 * makes the bends alternate up and down.
 */
const WAVES = Array.from({ length: 12 }, (_, row) => `M-20 ${row * 80}q55-50 110 0t110 0t110 0t110 0`).join(
  '',
);
/**
 * Spread evenly from the centre outwards, so five colours get the offsets 0, 0.25, 0.5, 0.75 and
 * 1. The colours also serve as keys and must differ.
 */
const VEIL = ['#FFFFFF', '#FFFBF0', '#FFF4DE', '#F3F6EC', '#E8F1FF'];

/** Waves under a pale veil, which slide as the phone is tilted. */
export function MotionBackground() {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const qy = useTiltReading('qy', 16);
  const sliding = useAnimatedStyle(() => ({ transform: wavesTransform(qy.get()) }));
  return (
    <View
      aria-hidden
      style={[theme.style('absolute left-0 right-0 overflow-hidden bg-page'), { top: -top, height }]}
    >
      <Animated.View style={[{ flex: 1 }, sliding]}>
        <Svg width="100%" height="100%" viewBox="0 0 400 900" preserveAspectRatio="xMidYMid slice">
          <Defs>
            <RadialGradient id="journey-veil" cx="50%" cy="50%" r="75%">
              {VEIL.map((color, place) => (
                <Stop key={color} offset={place / (VEIL.length - 1)} stopColor={color} />
              ))}
            </RadialGradient>
          </Defs>
          <Path d={WAVES} stroke="#8A6A1F" strokeWidth={22} fill="none" />
          <Rect width={400} height={900} fill="url(#journey-veil)" fillOpacity={0.945} />
        </Svg>
      </Animated.View>
    </View>
  );
}
