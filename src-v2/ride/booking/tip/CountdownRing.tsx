/*
 * Draws a full circle as a track and a second one over it, whose dash is shifted as the shared
 * value moves. The caller drives that value and the ring only reads it, within animated props, so
 * a step needs no new render.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { useTheme } from '@/design/theme/theme';

const SIZE = 45;
const STROKE = 3;
/**
 * Half of the stroke lies outside the radius: 21 and 1.5 make 22.5, half the box, so nothing is
 * cut off.
 */
const RADIUS = (SIZE - STROKE) / 2;
const LENGTH = 2 * Math.PI * RADIUS;

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface CountdownRingProps {
  /** From 0 to 1: the ring is whole at first and gone in the end. */
  progress: SharedValue<number>;
  children: ReactNode;
}

/** A ring around its children that disappears bit by bit as the time runs out. */
export function CountdownRing({ progress, children }: CountdownRingProps) {
  const theme = useTheme();
  // The single dash is as long as the circle, about 132. At a progress of 0.25 it is shifted by
  // 33, which leaves 99 visible.
  const rest = useAnimatedProps(() => ({ strokeDashoffset: LENGTH * progress.get() }));
  const circle = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: STROKE, fill: 'none' };
  return (
    <View style={styles.box}>
      <Svg width={SIZE} height={SIZE} style={styles.ring}>
        <Circle {...circle} stroke={theme.fill} />
        <AnimatedCircle
          {...circle}
          stroke={theme.text}
          strokeDasharray={LENGTH}
          strokeLinecap="round"
          animatedProps={rest}
        />
      </Svg>
      {children}
    </View>
  );
}

/**
 * A circle in SVG starts at three o'clock, so the turn by -90 degrees moves the start to the top.
 */
const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
});
