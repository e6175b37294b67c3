import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import {
  AWAITED_PASSES,
  selectAwaited,
  selectIsTicketPaymentOpen,
} from '../../booking/purchase/ticket-orders-slice';
import { useOfflineTickets } from '../../tickets/offline-tickets';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

/** Whether a ticket was paid that can't be loaded. One that only lacks its code is on screen already. */
function useIsTicketMissing() {
  const awaited = useAppSelector(selectAwaited);
  const { cachedJourneys } = useOfflineTickets();
  return Object.keys(awaited).some(
    id => id !== AWAITED_PASSES && !cachedJourneys.some(({ journeyId }) => journeyId === id),
  );
}

/**
 * Stands where tickets are listed, for who has paid one that isn't among them: what they see
 * there isn't what they paid for.
 */
export function TicketPaymentNote() {
  const theme = useTheme();
  const isPaymentOpen = useAppSelector(selectIsTicketPaymentOpen);
  const isTicketMissing = useIsTicketMissing();
  if (!isPaymentOpen && !isTicketMissing) return null;
  return (
    <View
      testID="ticket-payment-note"
      aria-live="polite"
      style={theme.style('flex-row items-center gap-2 mb-3 p-3 rounded-2xl bg-infoSoft')}
    >
      <LineIcon name="clock" size={18} color={theme.info} />
      <Text
        textKey={isPaymentOpen ? texts.TicketPaymentIsOpen : texts.PaidTicketIsMissing}
        type="body-4"
        style={theme.style('flex-1')}
      />
    </View>
  );
}
