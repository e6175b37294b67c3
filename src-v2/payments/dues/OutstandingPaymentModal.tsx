/*
 * Shows the outstanding amount with one button that leads on to paying. It keeps no state: the
 * owner of `sheetRef` presents and dismisses the sheet, and both the hardware back button and a
 * dismissal end in `onDismiss`.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { amountText } from '@/i18n/formats/money';
import { duesTexts } from './dues-texts';
import { UnpaidCardIcon } from './UnpaidCardIcon';

interface OutstandingPaymentModalProps {
  /**
   * Nothing in this component presents or dismisses through the ref, so a parent that only renders
   * it will not see it open.
   */
  sheetRef: RefObject<SheetHandle | null>;
  dueAmount: number;
  dueCurrency?: string;
  /** May be called twice for one closing. */
  onDismiss: () => void;
  /** The prompt doesn't close itself. */
  onClearFees: () => void;
}

/** Tells the rider that an earlier ride has to be paid first. */
export function OutstandingPaymentModal({
  sheetRef,
  dueAmount,
  dueCurrency,
  onDismiss,
  onClearFees,
}: OutstandingPaymentModalProps) {
  const theme = useTheme();
  // The button's text colour is worked out from this fill, so a theme that changes the fill
  // changes both together.
  const fill = useThemeColors().SlideButton_Primary_Default_Fill_Base;
  // Used as the whole bottom padding: an inset of 34 gives 34, and an inset of 0 leaves none.
  const { bottom } = useSafeAreaInsets();
  // The heading and the button share these arguments, so they can't show different amounts.
  const args = [amountText(dueAmount, dueCurrency)];
  return (
    <PopUpModal
      sheetRef={sheetRef}
      showHandle
      enablePanDownToClose
      onHardwareBackPress={onDismiss}
      onDismissed={onDismiss}
    >
      <View
        testID="outstanding_payment_overlay"
        style={[theme.style('gap-2 px-4 pt-2'), { paddingBottom: bottom }]}
      >
        <UnpaidCardIcon size={56} />
        <Text
          textKey={duesTexts.ClearDuesPayOutstandingPayment}
          args={args}
          type="title-3"
          accessibilityRole="header"
        />
        <Text
          textKey={duesTexts.ClearDuesPreviousTripNotPaid}
          type="body-2"
          tone="muted"
          style={theme.style('mb-4')}
        />
        <Button
          textKey={duesTexts.ClearFees}
          args={args}
          bgColor={fill}
          textColor={readableOn(fill)}
          testID="clear_dues_cta"
          onPress={onClearFees}
        />
      </View>
    </PopUpModal>
  );
}
