import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { toHistoryEntry } from '../entries/history-entry';
import { BookingDetailCard } from '../list/BookingDetailCard';
import { helpHomeTexts as texts } from './home-texts';
import type { LastTrip } from './last-trip';

/** The rider's last trip, which may be under way or booked for later. A press asks for help with it. */
export function HelpRideCard({ lastTrip: { tag, trip }, onPress }: { lastTrip: LastTrip; onPress(): void }) {
  const theme = useTheme();
  return (
    <View testID="help-last-trip" style={theme.style('gap-2')}>
      <Text
        textKey={tag === 'Ride' ? texts.ReportThisRide : texts.ReportThisTicket}
        type="subhead-1"
        accessibilityRole="header"
        style={theme.style('px-1')}
      />
      <BookingDetailCard {...toHistoryEntry(trip)} isForHelp onPress={onPress} />
    </View>
  );
}
