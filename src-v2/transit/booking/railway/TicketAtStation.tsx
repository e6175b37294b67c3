/*
 * Draws one row with a note for metro tickets or, for every vehicle other than 'METRO', for train
 * tickets, and sets the fare beside it as ready-made text; a missing or empty fare leaves the note
 * alone.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { VehicleType } from '../../modes/modes';
import { footerTexts as texts } from '../footer/footer-texts';

/** Stands in place of the pay button where this app can't sell the ticket. */
export function TicketAtStation({ vehicle, fare }: { vehicle: VehicleType; fare?: string }) {
  const theme = useTheme();
  return (
    <View testID="ticket-at-station" style={theme.style('flex-row items-center gap-3 pb-2')}>
      <Text
        textKey={vehicle === 'METRO' ? texts.MetroTicketAtStation : texts.TrainTicketAtStation}
        type="body-4"
        tone="muted"
        style={theme.style('flex-1')}
      />
      {!!fare && <Text textWithoutTranslation={fare} type="subhead-700" />}
    </View>
  );
}
