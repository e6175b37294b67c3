/*
 * Draws a pressable disc whose icon arrives as `children` inside `rest`. Since `rest` is spread
 * before `eventName` and `style`, a caller can replace the role but not the look, and the click
 * event falls back to the test id.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from '../press/pressables';
import type { Role } from '../theme/roles';
import { useTheme } from '../theme/theme';

interface RoundButtonProps extends Omit<PressableProps, 'style' | 'children'> {
  /** Names its click event, too. */
  testID: string;
  accessibilityLabel: string;
  size?: number;
  ground?: Role;
  children: ReactNode;
}

/** A disc with an icon, which shrinks while it is pressed. */
export function RoundButton({ size = 44, ground = 'fill', disabled, ...rest }: RoundButtonProps) {
  const theme = useTheme();
  // Equal sides make `rounded-full` a circle. `disabled` is taken out of `rest` because it dims
  // the disc as well as blocking the press.
  const disc = { width: size, height: size, backgroundColor: theme[ground], opacity: disabled ? 0.4 : 1 };
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      {...rest}
      eventName={rest.eventName ?? rest.testID}
      style={({ pressed }) => [
        theme.style('items-center justify-center rounded-full'),
        disc,
        pressed && { transform: [{ scale: 0.94 }] },
      ]}
    />
  );
}
