/*
 * Two panels for an order that isn't simply paid: one asks before the rider stops waiting, the
 * other stands under a failed booking. Neither touches the order itself. They report the choice
 * through callbacks, and PaymentStatusFlow then updates the store and navigates.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountLine, type Product } from './product';
import { resultTexts as texts } from './result-texts';

export function PaymentCancelModal({
  onCancelPayment,
  onClose,
  ...product
}: Product & { onCancelPayment(): void; onClose(): void }) {
  const cancel = () => {
    // The sheet is closed first, while its screen is still there, as the second call leaves that
    // screen. In PaymentStatusFlow that call marks the order as left and goes back. The order
    // isn't dropped by this: a watch that ends without a payment hands it to followLeftOrder.
    onClose();
    onCancelPayment();
  };
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={texts.AreYouSureYouWantToCancelPayment} testID="payment-cancel">
        <Text textKey={texts.PaymentRequestWillGetCancelled} type="body-2" tone="muted" />
        <Text textWithoutTranslation={amountLine(product)} type="callout-1" />
        <Button
          type="danger"
          textKey={texts.YesCancel}
          testID="payment-cancel-yes"
          eventName="journey_info_confirm"
          onPress={cancel}
        />
        <Button
          type="secondary"
          textKey={texts.KeepWaitingForPayment}
          testID="dismiss-cancel-button"
          onPress={onClose}
        />
      </SheetFrame>
    </ShownSheet>
  );
}

/** Stands below the status and can't be swiped away: its buttons are the only ways on. */
export function TicketBookingFailedModal({ goToHome, onRetry }: { goToHome(): void; onRetry?(): void }) {
  const theme = useTheme();
  // A plain view instead of a ShownSheet, so it has no `onClose` to offer. Close is the primary
  // button just where it stands alone. With `onRetry`, which the flow passes for
  // 'FulfillmentFailed' on an order that wasn't resumed, it steps back to secondary.
  return (
    <View style={theme.style('rounded-t-3xl bg-surface')}>
      <SheetFrame titleKey={texts.TicketBookingFailed} testID="ticket-booking-failed">
        <Text textKey={texts.SorryYourBookingIsFailed} type="body-2" tone="muted" />
        {onRetry && <Button textKey="Retry" testID="payment-retry" onPress={onRetry} />}
        <Button
          type={onRetry ? 'secondary' : 'primary'}
          textKey="Close"
          testID="ticket-booking-failed-close"
          eventName="journey_info_confirm"
          onPress={goToHome}
        />
      </SheetFrame>
    </View>
  );
}
