/*
 * Shows the driver whose booking was replaced by another one, marked as cancelled, with the note
 * that a closer driver took over.
 */
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { rideThatCounts } from '@/booking/booking-kind';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { historyTexts } from '../history-texts';
import { Panel } from '../Panel';
import { pastRideTexts as texts } from './details-texts';

export function EarlierDriverCard({ replacedBooking }: { replacedBooking: BookingAPIEntity }) {
  const theme = useTheme();
  // The replaced booking may have no ride that counts. The empty object then leaves all three
  // fields undefined, and the card still shows its title and note.
  const { driverName, vehicleModel, vehicleNumber } = rideThatCounts(replacedBooking) ?? {};
  // Missing parts are dropped, so a lone model or plate has no dot beside it, and the line goes
  // when both are missing.
  const vehicle = [vehicleModel, vehicleNumber].filter(Boolean).join(' • ');
  return (
    <Panel testID="earlier-driver">
      <View style={theme.style('flex-row items-center justify-between')}>
        <Text textKey={texts.EarlierDriver} type="callout" accessibilityRole="header" />
        <Text
          textKey={historyTexts.Cancelled}
          type="body-7"
          tone="danger"
          style={theme.style('px-2.5 py-1 rounded-full bg-dangerSoft')}
        />
      </View>
      <View>
        {!!driverName && <Text textWithoutTranslation={driverName} type="subhead-3" />}
        {!!vehicle && <Text textWithoutTranslation={vehicle} type="body" />}
        <Text textKey={texts.ReplacedByCloserDriver} type="body-subtext" numberOfLines={2} />
      </View>
    </Panel>
  );
}
