import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';

interface TagProps extends Omit<PressableProps, 'style' | 'children'> {
  /** A primary tag turns dark when it is selected; a secondary one keeps to what `style` says. */
  type: 'primary' | 'secondary';
  text?: string;
  icon?: ReactNode;
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A pill that is chosen by a press, or given back by another. */
export function Tag({ type, text, icon, selected = false, style, ...rest }: TagProps) {
  const isDark = type === 'primary' && selected;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={selected}
      {...rest}
      style={[
        tailwind.style('flex-row items-center justify-center gap-2 h-11 px-4 rounded-full border'),
        isDark
          ? { backgroundColor: colors.neutral900, borderColor: colors.neutral900 }
          : { backgroundColor: colors.white, borderColor: colors.neutral400 },
        style,
      ]}
    >
      {icon}
      {text !== undefined && (
        <Text
          textWithoutTranslation={text}
          type="body-1"
          style={{ color: isDark ? colors.white : colors.neutral900 }}
        />
      )}
    </Pressable>
  );
}
