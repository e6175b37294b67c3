/*
 * Asks the rider to confirm a cancellation, with its cost, and then carries it out. The caller
 * fetches the fee; this sheet checks it once more before it cancels, as the fee may have risen.
 * The rider can close the sheet or change their mind while answers are awaited, so the running
 * cancellation keeps asking the intent and a ref what has happened since.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useAppSelector } from '@/app/store/hooks';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { Shimmer } from '@/design/loading/Shimmer';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { CancelKeepRideButtons } from '../../booking/cancel/fee/CancelKeepRideButtons';
import { CancellationRideImage, useCancellationImage } from '../../booking/cancel/fee/CancellationRideImage';
import { feeTexts, useGetRemoteConfigTexts } from '../../booking/cancel/fee/cancellation-texts';
import { useCancelIntent } from '../../booking/cancel/use-cancel-intent';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { DepositBackNotice, tellDepositBack, useDepositBack } from '../../lifecycle/deposit/deposit-back';
import { cancelBookedRide } from './cancel-booked-ride';

interface FeeProps {
  fee?: number;
  isUnknown?: boolean;
  isLoading: boolean;
}

/**
 * The order of the checks matters: while loading, neither an old fee nor an unknown one is shown.
 * A fee of 0 shows nothing, one of 30 shows the remote text and the amount.
 */
function CancellationFeeNotice({ fee = 0, isUnknown, isLoading }: FeeProps) {
  const { cancellationChargesMayApplyText } = useGetRemoteConfigTexts().getCancellationTexts;
  if (isLoading) return <Shimmer height={20} borderRadius={6} />;
  if (isUnknown) return <Text testID="cancellation-fee" textKey={feeTexts.FeeNotKnown} type="body-2" />;
  if (fee <= 0) return null;
  return (
    <Text
      testID="cancellation-fee"
      textWithoutTranslation={`${cancellationChargesMayApplyText} ${amountText(fee)}.`}
      type="body-2"
    />
  );
}

interface CancelProps {
  bookingId?: string;
  /** The booking is cancelled. */
  onCancellationSuccess(): void;
  fee?: number;
  /** The rider may be charged without knowing how much. */
  isFeeUnknown?: boolean;
  isFeeFetching: boolean;
  /** Asked before the ride is cancelled: false when the fee has risen since the rider read it. */
  isFeeStill(): Promise<boolean>;
  vehicleVariant?: string;
}

/** The sheet that says what it costs to cancel, before that happens. */
export function CancelButtonView({
  bookingId,
  onCancellationSuccess,
  fee,
  isFeeUnknown,
  isFeeFetching,
  isFeeStill,
  vehicleVariant,
}: CancelProps) {
  const { rideSummaryScreenCancelButtonRef: sheet } = useRefsContext();
  const { isRunning, run } = useOneAtATime();
  const intent = useCancelIntent(bookingId);
  // A ref and not state, because the running `cancel` has to read the newest value after its
  // waits; a state value would stay as it was at the press.
  const isClosed = useRef(false);
  const image = useCancellationImage(vehicleVariant);
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, bookingId));
  // An unknown fee counts as a cost, so the picture doesn't promise a free cancellation.
  const mayCost = !!fee || !!isFeeUnknown;
  const deposit = useDepositBack(booking, mayCost);
  const cancel = () =>
    run(async () => {
      intent.begin();
      // The sheet may have been closed and opened before, which would otherwise count as closed
      // during this attempt.
      isClosed.current = false;
      if (!bookingId) return;
      // The intent is asked after the wait, so a rider who chose to keep the ride meanwhile is
      // heard.
      if (!(await isFeeStill()) || !intent.isStillWanted()) {
        // With the sheet still open nothing more is said and it stays, so the rider can decide
        // again.
        if (isClosed.current) intent.tellRideGoesOn();
        return;
      }
      // The function itself is passed, not its result, so that it can be asked later than this
      // moment.
      const isCancelled = await cancelBookedRide(bookingId, intent.isRideKept);
      // The sheet goes away whether or not the cancellation worked; what follows is for success
      // alone.
      sheet.current?.dismiss();
      if (!isCancelled) return;
      // Who looks at the ticket again is led away from it.
      intent.tellCancelled(isClosed.current);
      onCancellationSuccess();
      tellDepositBack(deposit);
    });
  return (
    <PopUpModal
      sheetRef={sheet}
      borderRadius={24}
      onDismissed={() => {
        isClosed.current = true;
      }}
    >
      <SheetFrame titleKey={texts.AreYouSureWantToCancel} testID="cancel-booked-ride">
        <CancellationFeeNotice fee={fee} isUnknown={isFeeUnknown} isLoading={isFeeFetching} />
        {!isFeeFetching && <DepositBackNotice deposit={deposit} />}
        <View>
          <CancellationRideImage image={image} isFree={!mayCost} />
        </View>
        <CancelKeepRideButtons
          testIDPrefix="schedule_summary_cancel"
          isLoading={isRunning}
          disabled={isFeeFetching}
          onConfirmCancel={cancel}
          onKeepRide={() => {
            // Noted before the sheet closes, so that a cancellation under way can already find it.
            intent.keepRide();
            sheet.current?.dismiss();
          }}
        />
      </SheetFrame>
    </PopUpModal>
  );
}
