/*
 * Tells who cancelled a booking, whether its fee was waived, and what fee is still counted as
 * owed, with a button to dispute it. The bill and the information on payment elsewhere decide
 * which rows appear. Disputing goes through a confirmation: the button opens the modal, and only
 * its yes starts the request.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { rideThatCounts } from '@/booking/booking-kind';
import { Button } from '@/design/button/Button';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { usePaidElsewhere } from '@/ride/after/use-paid-elsewhere';
import { useGetRemoteConfigTexts } from '@/ride/booking/cancel/fee/cancellation-texts';
import { billOfRide, feeAsCharged, isFeePaidLater } from '@/ride/fares/bill/ride-bill';
import { Panel } from '../Panel';
import { AmountRow } from '../receipt/AmountRow';
import { fareRowTexts, feePaidWithText } from '../receipt/fare-rows';
import { disputeCancellationFee } from './details-actions';
import { pastRideTexts as texts } from './details-texts';

/**
 * Holds no state of its own: the card decides whether it is visible. Pressing no or the backdrop
 * only closes it.
 */
function DisputeCancellationModal({
  visible,
  onClose,
  onConfirm,
}: {
  visible: boolean;
  onClose(): void;
  onConfirm(): void;
}) {
  // Closes first, so the modal is gone while the request runs; the progress then shows on the
  // dispute button of the card.
  const confirm = () => {
    onClose();
    onConfirm();
  };
  return (
    <AnimatedModal visible={visible} onClose={onClose} allowCloseOnBackdropPress isCentred>
      <View testID="dispute-modal" style={{ gap: 20, padding: 20 }}>
        <Text
          textKey={texts.DisputeCancellationFeeConfirmation}
          type="subhead-3"
          style={{ textAlign: 'center' }}
        />
        <View style={{ flexDirection: 'row', gap: 12 }}>
          <View style={{ flex: 1 }}>
            <Button testID="dispute-modal-no" type="secondary" textKey={texts.No} onPress={onClose} />
          </View>
          <View style={{ flex: 1 }}>
            <Button testID="dispute-modal-yes" textKey={texts.Yes} onPress={confirm} />
          </View>
        </View>
      </View>
    </AnimatedModal>
  );
}

/** Who cancelled a ride, and its fee with the way to dispute it. */
export function CancellationCard({ booking }: { booking: BookingAPIEntity }) {
  const t = useTranslate();
  const [isAsking, setIsAsking] = useState(false);
  // Covers the dispute request, so its running state can drive the button and a second dispute
  // doesn't start beside the first.
  const { isRunning, run } = useOneAtATime();
  const elsewhere = usePaidElsewhere(booking);
  // The owed part decides whether the fee and the dispute button are shown; the other two tell
  // whether money has gone back or is about to.
  const { owed, returned, onItsWay } = billOfRide(booking, elsewhere);
  const fee = amountText(feeAsCharged(booking), booking.estimatedFareWithCurrency.currency);
  const isWithOtherRide = isFeePaidLater(booking);
  // True where the rider may have paid the fee and nothing of it is returned or on its way. A fee
  // of 50 charged with this ride and no refund gives true; with 50 returned it gives false. A fee
  // moved to another ride counts only once it is known what it was paid with. This decides the
  // note under a waived fee and whether the amount is handed to the dispute.
  const mayHavePaid =
    (!isWithOtherRide || !!elsewhere.feePaidWith) && returned.amount + onItsWay.amount === 0;
  const { myRidesDriverCancellationText, myRidesUserCancellationText } =
    useGetRemoteConfigTexts().getCancellationTexts.cancellationStatusTexts;
  const ride = rideThatCounts(booking);
  const source = booking.cancellationReason?.source;
  // A driver's cancellation costs a fee only when the rider didn't come.
  const isNoShow = source === 'ByDriver' && !!ride?.cancellationChargesOnCancel;
  // Only a cancellation by the rider or a no-show has a configured text. A driver who cancelled
  // without a charge leaves this undefined, and the plain text below takes over.
  const reason =
    source === 'ByUser' ? myRidesUserCancellationText : isNoShow ? myRidesDriverCancellationText : undefined;
  // The fallback names the driver when the driver cancelled, and otherwise says only that the ride
  // was cancelled, which also covers a missing source.
  const plainKey = source === 'ByDriver' ? texts.DriverCancelledRide : 'RideWasCancelled';
  return (
    <Panel testID="cancellation">
      <Text textWithoutTranslation={reason ?? t(plainKey)} type="callout" accessibilityRole="header" />
      {ride?.cancellationFeeStatus === 'WAIVED' && (
        <>
          <Text textKey={texts.CancellationFeeWaived} type="body-1" tone="success" />
          {mayHavePaid && <Text textKey={texts.WaivedFeeWasPaid} args={[fee]} type="body-2" />}
        </>
      )}
      {owed.amount > 0 && (
        <>
          <AmountRow label={t(fareRowTexts.CancellationFee)} value={fee} />
          {isWithOtherRide && <AmountRow label={t(texts.PaymentMethod)} value={feePaidWithText(elsewhere)} />}
          <Button
            testID="dispute-fee"
            type="secondary"
            textKey={texts.DisputeCancellationFee}
            isLoading={isRunning}
            onPress={() => setIsAsking(true)}
          />
        </>
      )}
      <DisputeCancellationModal
        visible={isAsking}
        onClose={() => setIsAsking(false)}
        onConfirm={() => run(() => disputeCancellationFee(booking.id, mayHavePaid ? fee : undefined))}
      />
    </Panel>
  );
}
