/*
 * Frames its children in a rounded, bordered box. The heading is optional and stands outside the
 * border. The box adds no gaps between children, so rows have to bring their own spacing.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

/** A white card on a safety screen, with a heading over it. */
export function SafetyCard({ titleKey, children }: { titleKey?: AnyTextKey; children: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2')}>
      {titleKey && <Text textKey={titleKey} type="subhead-1" numberOfLines={2} accessibilityRole="header" />}
      <View style={theme.style('px-4 py-1.5 rounded-2xl border border-line bg-surface')}>{children}</View>
    </View>
  );
}
