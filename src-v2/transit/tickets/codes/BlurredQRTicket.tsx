/*
 * Draws a fixed 7 by 7 grid of rounded squares and centres its children over it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ticketTexts as texts } from '../ticket-texts';

/**
 * Also the least height of the box, because an absolutely placed pattern doesn't stretch its
 * parent.
 */
const SIZE = 168;

/** Stands where a code would: a pale pattern that no scanner reads, with the reason over it. */
export function BlurredQRTicket({ children }: { children: ReactNode }) {
  const theme = useTheme();
  const t = useTranslate();
  // A cell is drawn when exactly one of the two tests holds. Cell 0 passes both and stays empty,
  // cell 1 gives 4 and passes neither, and cell 2 gives 10 % 7 = 3 and is drawn.
  const cells = Array.from({ length: 49 }, (_, cell) => cell).filter(
    cell => (cell * cell + 3 * cell) % 7 < 4 !== (cell % 5 === 0),
  );
  return (
    <View testID="blurred-qr" style={[theme.style('items-center justify-center'), { minHeight: SIZE }]}>
      <View role="img" aria-label={t(texts.BlurQr)} style={theme.style('absolute')}>
        <Svg width={SIZE} height={SIZE} viewBox="0 0 7 7">
          {cells.map(cell => (
            <Rect
              key={cell}
              x={(cell % 7) + 0.08}
              y={Math.floor(cell / 7) + 0.08}
              width={0.84}
              height={0.84}
              rx={0.25}
              fill="#F0F1F3"
            />
          ))}
        </Svg>
      </View>
      {children}
    </View>
  );
}
