import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openDepartures } from '../../buses/open-bus-tracking';
import type { TrackedStop } from '../../buses/tracking-params';
import { footerTexts as texts } from '../footer/footer-texts';

interface ChooseDepartureProps {
  routeCode: string | undefined;
  from: TrackedStop | undefined;
  to: TrackedStop | undefined;
}

/** Stands in place of the pay button for a premium bus, and leads to its departures and their seats. */
export function ChooseDeparture({ routeCode, from, to }: ChooseDepartureProps) {
  const theme = useTheme();
  const showDepartures = () => openDepartures(routeCode, from, to);
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.SeatIsBookedForOneTrip} type="body-4" tone="muted" />
      <Button textKey={texts.ChooseDeparture} testID="choose-departure" onPress={showDepartures} />
    </View>
  );
}
