/*
 * Gives press handlers and an animated style that share one scale value: pressing in animates it
 * to the target, letting go back to 1. The style reads that value on the UI thread, so no React
 * state changes during a press.
 */
import { useState } from 'react';
import {
  useAnimatedStyle,
  useSharedValue,
  type WithSpringConfig,
  type WithTimingConfig,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

interface ScaleOptions {
  type: 'spring' | 'timing';
  config: WithSpringConfig | WithTimingConfig;
  /** The scale while pressed. */
  value: number;
}

const gentle: ScaleOptions = {
  type: 'spring',
  config: { mass: 1, damping: 17, stiffness: 250, overshootClamping: false },
  value: 0.96,
};

/** Shrinks what is pressed a little and lets it spring back, without a render. */
export function useScaleAnimation(options: ScaleOptions = gentle) {
  // Only the options of the first render count. Later ones are ignored, which keeps the handlers
  // the same objects throughout.
  const [{ type, config, value }] = useState(options);
  const scale = useSharedValue(1);
  const [handlers] = useState(() => {
    const scaleTo = (target: number) => () => {
      scale.set(
        type === 'spring' ? withSpring(target, config as WithSpringConfig) : withTiming(target, config),
      );
    };
    return { onPressIn: scaleTo(value), onPressOut: scaleTo(1) };
  });
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return { handlers, animatedStyle };
}
