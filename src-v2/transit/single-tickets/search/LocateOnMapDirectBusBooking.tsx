/*
 * Draws a panel with a stop's name and address, a way back and a button to accept the stop. It
 * keeps no state: finding the stop, closing and confirming are all up to the caller.
 */
import { View } from 'react-native';
import { BackButton } from '@/design/button/BackButton';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { busSearchTexts as texts } from './search-texts';

interface LocateOnMapDirectBusBookingProps {
  /**
   * Shown as 'NA' when left out. An empty string is shown as it is, because a default value
   * replaces only undefined. The same goes for `address`, which is also cut to one line.
   */
  stopName?: string;
  address?: string;
  onClose(): void;
  onConfirm(): void;
}

/** Shows the stop nearest to the point that the rider has marked on the map. */
export function LocateOnMapDirectBusBooking({
  stopName = 'NA',
  address = 'NA',
  onClose,
  onConfirm,
}: LocateOnMapDirectBusBookingProps) {
  const theme = useTheme();
  return (
    <View testID="located-stop" style={theme.style('gap-4 px-4 pb-4')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <BackButton onPress={onClose} />
        <Text textKey={texts.EditLocation} type="title-3" accessibilityRole="header" />
      </View>
      <View style={theme.style('gap-1 p-4 rounded-2xl border border-line bg-surface')}>
        <Text textWithoutTranslation={stopName} type="subhead-1" />
        <Text textWithoutTranslation={`→ ${address}`} type="body-4" tone="muted" numberOfLines={1} />
      </View>
      <Button textKey={texts.UseThisStop} testID="located-stop-confirm" onPress={onConfirm} />
    </View>
  );
}
