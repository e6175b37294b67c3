import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { footerTexts as texts } from '../footer/footer-texts';

/** Stands in place of the pay button for a train whose tickets this app can't sell, without the railway's SDK. */
export function TicketAtStation({ fare }: { fare?: string }) {
  const theme = useTheme();
  return (
    <View testID="ticket-at-station" style={theme.style('flex-row items-center gap-3 pb-2')}>
      <Text textKey={texts.TrainTicketAtStation} type="body-4" tone="muted" style={theme.style('flex-1')} />
      {!!fare && <Text textWithoutTranslation={fare} type="subhead-700" />}
    </View>
  );
}
