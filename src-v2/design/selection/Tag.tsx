import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '../theme/theme';

interface TagProps extends Omit<PressableProps, 'style' | 'children'> {
  /** A primary tag turns dark when it is selected; a secondary one keeps to what `style` says. */
  type: 'primary' | 'secondary';
  text?: string;
  icon?: ReactNode;
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A pill that one press selects and another one deselects. */
export function Tag({ type, text, icon, selected = false, style, ...rest }: TagProps) {
  const theme = useTheme();
  const isDark = type === 'primary' && selected;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={selected}
      {...rest}
      eventName={rest.eventName ?? rest.testID}
      style={[
        theme.style('flex-row items-center justify-center gap-2 h-11 px-4 rounded-full border'),
        isDark
          ? { backgroundColor: theme.primary, borderColor: theme.primary }
          : { backgroundColor: theme.surface, borderColor: theme.line },
        style,
      ]}
    >
      {icon}
      {text !== undefined && (
        <Text textWithoutTranslation={text} type="body-1" tone={isDark ? 'onPrimary' : 'text'} />
      )}
    </Pressable>
  );
}
