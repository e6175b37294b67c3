/*
 * Draws one line of a ticket's facts, where a string value is set in bold and may shrink and wrap
 * at the right, while other content is drawn just as the caller built it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** A name at the left, and its value at the right. */
export function FactRow({ label, value }: { label: string; value: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center justify-between gap-4')}>
      <Text textWithoutTranslation={label} type="body" tone="muted" />
      {typeof value === 'string' ? (
        <Text textWithoutTranslation={value} type="body-700" style={theme.style('shrink text-right')} />
      ) : (
        value
      )}
    </View>
  );
}
