/*
 * Turns a status into a coloured pill by looking up its text and tone in one table.
 */
import { View } from 'react-native';
import type {
  TicketBookingServiceDetails,
  TicketBookingStatus,
} from '@/api/entities/transit/ticket-bookings';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { eventsTexts as texts } from '../events-texts';

/**
 * The last two are no statuses of a booking or service: callers put them in for a completed refund
 * and for a payment that won't come.
 */
export type BadgeStatus =
  TicketBookingStatus | TicketBookingServiceDetails['status'] | 'Refunded' | 'NotPaid';

/**
 * The constant assertion keeps each tone a literal type. A status missing here fails the type
 * check at the lookup below.
 */
const badges = {
  Booked: [texts.BadgeBooked, 'success'],
  RefundInitiated: [texts.BadgeRefundInitiated, 'success'],
  Refunded: [texts.BadgeRefunded, 'success'],
  Pending: [texts.BadgePending, 'warning'],
  NotPaid: [texts.BadgeNotPaid, 'danger'],
  Failed: [texts.BadgeFailed, 'danger'],
  Cancelled: [texts.BadgeCancelled, 'danger'],
  Confirmed: [texts.BadgeConfirmed, 'info'],
  Verified: [texts.BadgeVerified, 'info'],
  Expired: [texts.BadgeExpired, 'info'],
} as const;

/** The status of a booking, of one of its tickets or of a refund. */
export function StatusBadge({ status, isExpired }: { status: BadgeStatus; isExpired?: boolean }) {
  const theme = useTheme();
  // Expiry outranks the status: a booked ticket whose day is over reads as expired, in the info
  // tone.
  const [textKey, tone] = badges[isExpired ? 'Expired' : status];
  return (
    <View style={theme.style(`min-h-6 justify-center px-2.5 rounded-full bg-${tone}Soft`)}>
      <Text textKey={textKey} type="body-7" tone={tone} />
    </View>
  );
}
