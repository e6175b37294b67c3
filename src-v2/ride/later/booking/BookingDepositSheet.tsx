/*
 * Draws the sheet that asks for a booking's deposit, and the question whether to pay later or
 * cancel. Amount, balance and progress come from the deposit control that is passed in; the sheet
 * splits the amount between balance and payment and hands the press on to the control's `pay`. An
 * effect opens and closes the modal through its ref.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/use-each-second';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { QuestionSheet } from '@/design/sheet/QuestionSheet';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import { depositTexts as texts } from '../../lifecycle/deposit/deposit-texts';
import { isCancellationFree } from '../../lifecycle/deposit/free-cancellation';
import type { DepositControl } from '../../lifecycle/deposit/use-booking-deposit';

const money = (amount: number) => formatCurrencyWithSymbol(amount, CURRENCY_SYMBOL.value);

function Point({ icon, textKey, args }: { icon: LineIconName; textKey: AnyTextKey; args?: string[] }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <LineIcon name={icon} size={20} color={theme.muted} />
      <Text textKey={textKey} args={args} type="body-2" style={theme.style('flex-1')} />
    </View>
  );
}

/**
 * Takes the place of the whole offer, so there is no pay button while a payment is processed. The
 * live region has Android's screen reader announce the change.
 */
const Processing = () => {
  const theme = useTheme();
  return (
    <View
      testID="deposit-processing"
      accessibilityLiveRegion="polite"
      style={theme.style('items-center gap-3 py-6')}
    >
      <ActivityIndicator size="large" color={theme.primary} />
      <Text textKey={texts.DepositProcessing} type="subhead-1" />
      <Text textKey={texts.DepositProcessingDescription} type="body-subtext" />
    </View>
  );
};

interface SheetProps {
  isShown: boolean;
  deposit: DepositControl;
  pickupTime?: string;
  /**
   * The owner has to set `isShown` to false here. Left true, a sheet that the rider has dismissed
   * isn't presented again until the focus changes.
   */
  onClosed(): void;
}

/**
 * Asks for the deposit without which a booking doesn't count. Closed, it can be
 * opened again from the screen below.
 */
export function BookingDepositSheet({ isShown, deposit, pickupTime, onClosed }: SheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { amount, balance, isProcessing, isBusy } = deposit;
  // Asked anew as time passes, so the line on free cancellation goes from an open sheet once that
  // time is over.
  const canCancelFree = useEachSecond(() => isCancellationFree(pickupTime));
  // The booking may be answered when the rider is elsewhere, such as in an SOS.
  const isInFront = useIsFocused();
  useEffect(() => {
    // Opening waits for focus, closing doesn't. A sheet wanted behind another screen comes up when
    // focus returns, as `isInFront` is a dependency; losing focus alone doesn't dismiss it.
    if (!isShown) sheet.current?.dismiss();
    else if (isInFront) sheet.current?.present();
  }, [isShown, isInFront]);
  // The balance is used first, up to the amount: of 100 with a balance of 30, 30 come from it and
  // 70 are left to pay. A balance of 150 gives 100, and the button turns to PayFromBalance. While
  // the amount is null, no sum is shown and the button stays on PayDeposit.
  const fromBalance = amount === null ? 0 : Math.min(balance, amount);
  const toPay = amount === null ? '' : money(amount - fromBalance);
  const isCovered = amount !== null && fromBalance >= amount;
  return (
    <PopUpModal sheetRef={sheet} borderRadius={24} onDismissed={onClosed}>
      <SheetFrame titleKey={texts.DepositTitle} testID="deposit-sheet">
        {isProcessing ? (
          <Processing />
        ) : (
          <>
            {amount !== null && <Text textWithoutTranslation={money(amount)} type="title-800" />}
            <Point icon="refresh" textKey={texts.DepositExplanation} />
            {canCancelFree && <Point icon="clock" textKey={texts.DepositCancellation} />}
            {fromBalance > 0 && (
              <Point icon="wallet" textKey={texts.DepositBalance} args={[money(fromBalance)]} />
            )}
            <Button
              textKey={isCovered ? texts.PayFromBalance : texts.PayDeposit}
              args={[toPay]}
              isLoading={isBusy}
              testID="pay-deposit"
              onPress={deposit.pay}
            />
          </>
        )}
      </SheetFrame>
    </PopUpModal>
  );
}

/** A ride that had been booked before isn't cancelled unasked when its rider goes back. */
export const LeaveDepositSheet = ({ isOpen, onClose, payLater, cancelRide }: DepositControl['question']) => (
  <QuestionSheet
    isOpen={isOpen}
    onClose={onClose}
    titleKey={texts.DepositLater}
    descriptionKey={texts.DepositLaterDescription}
    actions={[
      { textKey: texts.PayLater, testID: 'deposit-later', onPress: payLater },
      { textKey: 'CancelRide', testID: 'deposit-cancel-ride', type: 'danger', onPress: cancelRide },
    ]}
  />
);
