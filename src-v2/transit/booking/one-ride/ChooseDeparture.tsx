import { View } from 'react-native';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openDepartures } from '../../bus-tracking/open-bus-tracking';
import { footerTexts as texts } from '../footer/footer-texts';

/** Stands in place of the pay button for a premium bus, and leads to its departures and their seats. */
export function ChooseDeparture({ quote: { routeCode, stations } }: { quote: FRFSQuoteAPIRes }) {
  const theme = useTheme();
  const showDepartures = () => openDepartures(routeCode, stations[0], stations.at(-1));
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.SeatIsBookedForOneTrip} type="body-4" tone="muted" />
      <Button textKey={texts.ChooseDeparture} testID="choose-departure" onPress={showDepartures} />
    </View>
  );
}
