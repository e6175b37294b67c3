/*
 * Shows the stations and the encoded data of a railway ticket on an overlay page, with a notice
 * that it isn't valid for travel. The page keeps no state: onBack goes to the overlay, and the
 * rest of the props are the ticket.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { OverlayPage } from '@/payments/sdk/OverlayPage';
import type { ShowTicketRequest } from '@/platform/railway/uts-service';

/** Where the railway's SDK would show its own ticket. */
export function RailwayTicketPage({ onBack, ...ticket }: ShowTicketRequest & { onBack(): void }) {
  const theme = useTheme();
  // Each key is both the caption and the React key of its row, and the rows follow this order. A
  // new fact needs only an entry here.
  const facts = {
    From: ticket.sourceStationName,
    To: ticket.destinationStationName,
    Ticket: ticket.ticketEncData,
  };
  return (
    <OverlayPage title="Railway ticket" testID="railway-ticket" onBack={onBack}>
      <View style={theme.style('gap-4 p-5 rounded-3xl bg-warningSoft')}>
        <Text textWithoutTranslation="Unreserved journey ticket" type="title-3" />
        {Object.entries(facts).map(([name, value]) => (
          <View key={name}>
            <Text textWithoutTranslation={name} type="body-4" tone="muted" />
            <Text textWithoutTranslation={value} type="callout" />
          </View>
        ))}
        <Text textWithoutTranslation="Test mode: not valid for travel." type="body-5" tone="warning" />
      </View>
    </OverlayPage>
  );
}
