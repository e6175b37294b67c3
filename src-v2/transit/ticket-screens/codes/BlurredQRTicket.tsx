import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

const SIZE = 168;
/**
 * Three outlined squares with a dot in each, on a grid of 21 units. At a size of 168 one unit is 8
 * points wide.
 */
const CORNERS = 'M.5.5h6v6h-6zM14.5.5h6v6h-6zM.5 14.5h6v6h-6zM3 3h1v1H3zM17 3h1v1h-1zM3 17h1v1H3z';
const MODULES =
  'M8 .5h5M13 2.5H8M8 4.5h5M13 6.5H8M0 8.5h21M21 10.5H0M2 12.5h19M21 14.5H8M8 16.5h13M21 18.5H9M8 20.5h13';

/** Stands where a code would: a blurred pattern that no scanner reads, with the reason over it. */
export function BlurredQRTicket({ children }: { children: ReactNode }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View testID="blurred-qr" style={[theme.style('items-center justify-center'), { minHeight: SIZE }]}>
      <View role="img" aria-label={t(texts.BlurQr)} style={theme.style('absolute')}>
        <Svg width={SIZE} height={SIZE} viewBox="0 0 21 21">
          <Path d={CORNERS} fill="none" stroke="#E9EBEE" strokeLinejoin="round" />
          <Path d={MODULES} stroke="#E9EBEE" strokeDasharray="2 1 1 2 1 1 3 1" />
        </Svg>
        <BlurView tint="light" intensity={10} style={StyleSheet.absoluteFill} />
      </View>
      {children}
    </View>
  );
}
