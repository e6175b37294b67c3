/*
 * Draws a rounded row with an optional icon in front of a single line of text. Styles from the
 * caller come last in their lists, so they override the badge's own.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { useTheme } from '../theme/theme';
import { Text } from './Text';

interface BadgeProps {
  text: string;
  icon?: ReactNode;
  /**
   * Fills the pill, with the theme's success colour as default. The text's tone doesn't follow it.
   */
  color?: string;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A word in a small coloured pill, such as "New". */
export function Badge({ text, icon, color, containerStyle, textStyle }: BadgeProps) {
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('flex-row items-center gap-1 px-2 rounded-full'),
        { backgroundColor: color ?? theme.success },
        containerStyle,
      ]}
    >
      {icon}
      <Text
        textWithoutTranslation={text}
        type="body-5"
        tone="onInverse"
        numberOfLines={1}
        style={[{ fontSize: 11 }, textStyle]}
      />
    </View>
  );
}
