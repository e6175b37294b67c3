/*
 * Draws a ring from two circles on the same path, the upper one cut to length by a dash offset
 * that follows a shared value.
 */
import Animated, { type SharedValue, useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);
const RADIUS = 44;
/**
 * The circle's length, about 276.5. The dash is as long as the whole ring and is shifted out of
 * sight by the part still open: at 25 of 100 the offset is about 207.3, which leaves a quarter
 * visible.
 */
const LENGTH = 2 * Math.PI * RADIUS;

interface CircularProgressProps {
  animatedProgressRef: SharedValue<number>;
  max?: number;
  size?: number;
  strokeWidth?: number;
  filledColor: string;
  unFilledColor: string;
}

/** A ring that fills clockwise from the top, without a render. */
export function CircularProgress(props: CircularProgressProps) {
  // The shared value should stay between 0 and max, as it isn't clamped, and max must not be 0.
  const { animatedProgressRef, max = 100, size = 100, strokeWidth = 4 } = props;
  const filling = useAnimatedProps(() => ({
    strokeDashoffset: LENGTH * (1 - animatedProgressRef.get() / max),
  }));
  // In units of the 100 by 100 view box, so the stroke grows with size. A radius of 44 leaves 6 to
  // each edge, room for a stroke of up to 12.
  const ring = { cx: 50, cy: 50, r: RADIUS, strokeWidth, fill: 'none' };
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100" style={{ transform: [{ rotate: '-90deg' }] }}>
      <Circle {...ring} stroke={props.unFilledColor} />
      <AnimatedCircle
        {...ring}
        stroke={props.filledColor}
        strokeDasharray={[LENGTH, LENGTH]}
        animatedProps={filling}
      />
    </Svg>
  );
}
