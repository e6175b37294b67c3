/*
 * Wraps its children in a button that answers the finger by shrinking, by a darker ground, or by
 * both. The outer animated view carries the scale and the place in the layout, while the inner
 * pressable carries the look and the press handling. Press events reach the scale animation only
 * if that effect is asked for.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTheme } from '../theme/theme';
import { type ClickLogging, Pressable } from './pressables';
import { useScaleAnimation } from './use-scale-animation';

interface TouchEffectProps extends ClickLogging {
  children: ReactNode;
  onPress(): void;
  /** What answers the finger: the card shrinks a little, its ground darkens, or both. */
  effects: readonly ('scale' | 'ripple')[];
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  rippleColor?: string;
  disabled?: boolean;
  'aria-busy'?: boolean;
}

/** A small card or pill to press. */
export function TouchEffect({
  children,
  effects,
  style,
  containerStyle,
  rippleColor,
  ...press
}: TouchEffectProps) {
  const { fill } = useTheme();
  // Called even without the scale effect, since hooks must run in the same order on each render;
  // its results are then left unused.
  const { handlers, animatedStyle } = useScaleAnimation();
  const scales = effects.includes('scale');
  // False without the ripple effect, which adds nothing to the style list. Otherwise it comes
  // after the caller's style, so its background wins while pressed.
  const held = effects.includes('ripple') && { backgroundColor: rippleColor ?? fill };
  return (
    <Animated.View style={[containerStyle, scales && animatedStyle]}>
      <Pressable
        accessibilityRole="button"
        {...press}
        eventName={press.eventName ?? press.testID}
        {...(scales && handlers)}
        style={({ pressed }) => [style, pressed && held]}
      >
        {children}
      </Pressable>
    </Animated.View>
  );
}
