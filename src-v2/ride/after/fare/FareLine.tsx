/*
 * Puts an icon in a column of fixed width with muted text beside it, so that the texts of stacked
 * lines start at the same edge, whether an icon is 20 or 22 wide.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrencyText } from '@/design/text/CurrencyText';
import { useTheme } from '@/design/theme/theme';

/** A sentence about the fare, behind its sign. */
export const FareLine = ({ icon, text }: { icon: ReactNode; text: string }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-2.5')}>
      <View style={{ width: 22, alignItems: 'center' }}>{icon}</View>
      <View style={theme.style('shrink')}>
        <CurrencyText text={text} textType="body-2" textStyle={{ color: theme.muted }} />
      </View>
    </View>
  );
};
