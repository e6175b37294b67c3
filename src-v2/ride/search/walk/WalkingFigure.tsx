/*
 * Draws a small walking figure, either still or taking a few steps. The animated form lays two
 * poses over each other and lets one shared value decide which is visible. It ends on the same
 * icon that the still form shows, so the figure comes to rest without a jump. It is hidden from
 * screen readers.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { WalkIcon } from '@/design/icons/WalkIcon';

/**
 * The time for both poses together. Eight steps take 8 × 560 = 4480 ms.
 */
const STEP_MS = 560;
/** After so many steps the figure stands still, since movement beside the fares would distract from them. */
const STEPS = 8;
const box = { width: 16, height: 16 };

/** The pose between two strides. */
const MidStep = ({ color }: { color: string }) => (
  <Drawing box={[24, 24]}>
    <Circle cx={13} cy={3.6} r={2.2} fill={color} />
    <Path
      d="M12.5 8.5L11 14L9.5 22M11 14L15 16.5L14 21M8 13.5L9 10L12.5 8.5L14.5 12L16.5 13.5"
      stroke={color}
      strokeWidth={2.2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);

/**
 * Each repeat runs from 0 to 1 and starts again at 0. The last one stays at 1, which leaves the
 * stride visible.
 */
function Steps({ color }: { color: string }) {
  const step = useSharedValue(0);
  useEffect(
    () => step.set(withRepeat(withTiming(1, { duration: STEP_MS, easing: Easing.linear }), STEPS)),
    [step],
  );
  // The opacities are exact opposites, so one pose is visible at a time: at 0.25 the one between
  // strides, at 0.75 the stride.
  const stride = useAnimatedStyle(() => ({ opacity: step.get() < 0.5 ? 0 : 1 }));
  const between = useAnimatedStyle(() => ({ opacity: step.get() < 0.5 ? 1 : 0 }));
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, stride]}>
        <WalkIcon fill={color} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, between]}>
        <MidStep color={color} />
      </Animated.View>
    </>
  );
}

export const WalkingFigure = ({ color, animate = false }: { color: string; animate?: boolean }) => (
  <View aria-hidden style={box}>
    {animate ? <Steps color={color} /> : <WalkIcon fill={color} />}
  </View>
);
