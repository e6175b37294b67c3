import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

/** One of the white cards that the details and the invoice are made of. */
export function Panel({
  titleKey,
  testID,
  children,
}: {
  titleKey?: AnyTextKey;
  testID?: string;
  children: ReactNode;
}) {
  const theme = useTheme();
  return (
    <View testID={testID} style={theme.style('gap-3 p-4 rounded-3xl bg-surface')}>
      {titleKey && <Text textKey={titleKey} type="callout" accessibilityRole="header" />}
      {children}
    </View>
  );
}
