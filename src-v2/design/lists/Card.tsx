/*
 * Draws its children as rows on a rounded surface, under a translated heading when a key is given.
 */
import { Children, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface CardProps {
  headingKey?: AnyTextKey;
  /**
   * Goes on the outer view, so it takes in the heading as well as the surface.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Null and false children are dropped before the rows are numbered, so a row left out by a
   * condition leaves no stray line.
   */
  children: ReactNode;
}

/** Rows on a card, with a line between them and a heading above. */
export function Card({ headingKey, style, children }: CardProps) {
  const theme = useTheme();
  return (
    <View style={style}>
      {headingKey && (
        <Text
          textKey={headingKey}
          type="body-1"
          tone="muted"
          accessibilityRole="header"
          style={theme.style('mb-2 px-4')}
        />
      )}
      <View style={theme.style('px-4 bg-surface rounded-3xl')}>
        {Children.map(Children.toArray(children), (row, index) => (
          <View style={theme.style(index > 0 && 'border-t border-fill')}>{row}</View>
        ))}
      </View>
    </View>
  );
}
