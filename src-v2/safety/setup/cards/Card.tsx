/*
 * Gives its children one shared frame and a gap between them, so the cards built on it set no
 * outer padding themselves.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';

/** The white card of the setup's pages. */
export function Card({ testID, children }: { testID?: string; children: ReactNode }) {
  const theme = useTheme();
  return (
    <View testID={testID} style={theme.style('gap-3 p-4 rounded-2xl border border-line bg-surface')}>
      {children}
    </View>
  );
}
