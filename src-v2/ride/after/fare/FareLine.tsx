import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { CurrencyText } from '@/design/text/CurrencyText';
import { colors } from '@/design/tokens/colors';

/** A sentence about the fare, behind its sign. */
export const FareLine = ({ icon, text }: { icon: ReactNode; text: string }) => (
  <View style={tailwind.style('flex-row items-center gap-2.5')}>
    <View style={{ width: 22, alignItems: 'center' }}>{icon}</View>
    <View style={tailwind.style('shrink')}>
      <CurrencyText text={text} textType="body-2" textStyle={{ color: colors.neutral800 }} />
    </View>
  </View>
);
