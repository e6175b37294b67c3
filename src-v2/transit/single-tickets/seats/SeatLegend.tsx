/*
 * Pairs a small coloured square with a text for each kind of seat. The entry for women's seats
 * appears only if the layout has such a seat, so other layouts show three entries.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { SeatUI } from '../../ticket-screens/premium/seat-layout';
import { seatTexts as texts } from '../../tickets/seat-texts';

/** Says what the colours of the seats mean. */
export function SeatLegend({ seats }: { seats: readonly SeatUI[] }) {
  const theme = useTheme();
  // The text key also serves as the React key below, so each entry needs a text of its own.
  const entries = [
    { textKey: texts.SeatLegendFree, look: 'border border-line bg-surface' },
    { textKey: texts.SeatLegendChosen, look: 'bg-primary' },
    { textKey: texts.SeatLegendTaken, look: 'bg-fill border border-line' },
    ...(seats.some(seat => seat.isLadiesOnly)
      ? [{ textKey: texts.SeatLegendLadies, look: 'bg-dangerSoft border border-danger' }]
      : []),
  ];
  return (
    <View style={theme.style('flex-row flex-wrap justify-center gap-x-4 gap-y-2')}>
      {entries.map(({ textKey, look }) => (
        <View key={textKey} style={theme.style('flex-row items-center gap-1.5')}>
          <View style={theme.style('w-4 h-4 rounded', look)} />
          <Text textKey={textKey} type="body-6" tone="muted" />
        </View>
      ))}
    </View>
  );
}
