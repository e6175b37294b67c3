import { cloneElement, memo, type ReactElement } from 'react';
import {
  type AccessibilityRole,
  type AccessibilityState,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';

interface IconProps {
  /** A drawing; it gets `color` as its `fill`. */
  icon?: ReactElement<{ fill?: string }>;
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** Sets the drawing's `fill`. Without a colour the drawing shows its own. */
const coloured = (icon: IconProps['icon'], color?: string) => icon && cloneElement(icon, { fill: color });

/** A drawing in a square of its size. */
export const Icon = memo(function Icon({ icon, size, color, style }: IconProps) {
  return <View style={[style, { aspectRatio: 1, width: size }]}>{coloured(icon, color)}</View>;
});

interface RNIconProps extends IconProps, Pick<AnimatedProps<ViewStyle>, 'entering' | 'exiting'> {
  accessible?: boolean;
  accessibilityLabel?: string;
  accessibilityState?: AccessibilityState;
  accessibilityRole?: AccessibilityRole;
}

/**
 * An `Icon` with a label for screen readers, and with animations for when it appears and leaves.
 * @public No screen uses it.
 */
export const RNIcon = memo(function RNIcon({
  icon,
  size,
  color,
  style,
  accessibilityLabel = '',
  accessibilityRole = 'image',
  ...rest
}: RNIconProps) {
  if (!icon) return null;
  return (
    <Animated.View
      {...rest}
      accessibilityLabel={accessibilityLabel}
      accessibilityRole={accessibilityRole}
      style={[style, { aspectRatio: 1, width: size }]}
    >
      {coloured(icon, color)}
    </Animated.View>
  );
});
