/*
 * Draws a tilted gradient bar and moves it sideways across its parent while the rider can see it.
 * `useEndless` drives one shared value from -1 to 1, the animated style maps that to a place
 * between `start` and `end`, and `barColor` and `barOpacity` give the gradient its stops. The
 * outer view takes no touches and clips what leaves the box.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '../motion/use-endless';

interface OverlayShimmerProps {
  /** Where the bar sets out and where it ends, from the left edge. */
  start?: number;
  end?: number;
  /**
   * The bar is three times this high and begins one such height above the box, which keeps its
   * tilted ends out of view.
   */
  lineHeight?: number;
  delay?: number;
  duration?: number;
  /** "black" or "#rrggbb". Anything else is white. */
  barColor?: string;
  barOpacity?: number;
  barWidth?: number;
}

const easing = Easing.bezier(0.25, 0.1, 0.25, 1);

/**
 * The pattern wants six hex digits: "#ff8000" gives [255, 128, 0], while "#fff" gives white by the
 * fallback.
 */
function channelsOf(color: string) {
  if (color === 'black') return [0, 0, 0];
  const digits = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(color);
  return digits ? digits.slice(1).map(pair => Number.parseInt(pair, 16)) : [255, 255, 255];
}

/** A tilted bar of light that sweeps again and again over the box that holds it. */
export function OverlayShimmer({
  start = -250,
  end = 500,
  lineHeight = 100,
  delay = 200,
  duration = 1500,
  barColor = 'black',
  barOpacity = 0.05,
  barWidth = 250,
}: OverlayShimmerProps) {
  // The delay is inside the repeat, so it comes before every sweep: by default a round takes 200 +
  // 1500 ms.
  const progress = useEndless(-1, () =>
    withRepeat(withDelay(delay, withTiming(1, { duration, easing })), -1),
  );
  // Moving comes before turning in the list. The other way round, the bar would travel along its
  // own tilted axis.
  const sweeping = useAnimatedStyle(() => ({
    transform: [
      { translateX: interpolate(progress.get(), [-1, 1], [start, end], 'clamp') },
      { rotate: '12deg' },
    ],
  }));
  const shade = (share: number) => `rgba(${channelsOf(barColor).join(',')},${share * barOpacity})`;

  return (
    <View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, { overflow: 'hidden' }]}>
      <Animated.View
        style={[
          { position: 'absolute', top: -lineHeight, width: barWidth, height: 3 * lineHeight },
          sweeping,
        ]}
      >
        <LinearGradient
          colors={[shade(0), shade(0.4), shade(1), shade(0.4), shade(0)]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={{ flex: 1 }}
        />
      </Animated.View>
    </View>
  );
}
