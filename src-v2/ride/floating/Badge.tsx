/*
 * Draws the coloured circle that the ride's floating badges share, and lets it rise into place
 * when it mounts.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

const SIZE = 240;
/**
 * Damping above 40, twice the root of stiffness times mass, keeps the circle from overshooting its
 * place.
 */
const SPRING = { damping: 50, stiffness: 400, mass: 1 };

/** A circle that springs up from behind the sheet, so that only its upper part is visible. */
export function Badge({ color, children }: { color: string; children: ReactNode }) {
  // It starts 120 lower, half its size, and the effect springs that shift to 0.
  const sunk = useSharedValue(SIZE / 2);
  useEffect(() => sunk.set(withSpring(0, SPRING)), [sunk]);
  const rising = useAnimatedStyle(() => ({ transform: [{ translateY: sunk.get() }] }));
  return <Animated.View style={[styles.badge, { backgroundColor: color }, rising]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'center',
    alignItems: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    paddingTop: 14,
    boxShadow: '0 0 16px rgba(20, 23, 31, 0.14)',
  },
});
