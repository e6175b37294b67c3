/*
 * Takes a press on "cancel" through to its outcome. The first press asks for the cost and either
 * cancels at once or stores the cost, which brings up the fee question; a yes to that checks the
 * fee once more and then cancels. `intent` carries a change of mind across the waits and is asked
 * again before the ride is cancelled. Both kinds of press have to go through `start`, which opens
 * the intent that the later steps rely on.
 */
import { use, useRef, useState } from 'react';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch, store } from '@/app/store/store';
import { isBookingReallocated } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { IsLeavingContext } from '@/design/press/is-leaving';
import { tellNotCancelled } from '../../lifecycle/resume-search';
import { type ChosenReason, cancelAssignedRide } from './cancel-assigned-ride';
import { askForCost, type CancellationCost, findRisenFee } from './cancellation-cost';
import type { CancelIntent } from './use-cancel-intent';

/**
 * The way out of a ride that has a driver. Where it costs something, or may, the rider has to say yes to
 * that, too; they see the picture `imageKey` then.
 */
export function useCancelRide(
  bookingId: string,
  intent: CancelIntent,
  imageKey: string,
  onRideConfirmedCancel: () => void,
) {
  const [resolvedFeeForConfirm, setResolvedFee] = useState<CancellationCost>();
  const [showCancellationFeeWhyModal, setShowWhy] = useState(false);
  const { isRunning: isCancelling, run } = useOneAtATime();
  const isMounted = useIsMounted();
  const isSheetLeaving = use(IsLeavingContext);
  const note = (payload: 'asked' | 'failed' | undefined) =>
    dispatch(bookingActions.cancelledSince({ id: bookingId, payload }));

  // After "Keep ride" a failure is what the rider wants, so nothing is noted or told.
  const noteFailure = () => {
    if (intent.isRideKept()) return;
    note('failed');
    // The search for the next driver has come to the screen meanwhile.
    const { status } = selectBookingDetailsWithId(store.getState(), bookingId) ?? {};
    if (isBookingReallocated(status)) tellNotCancelled();
  };

  // A function, not a value, because the sheet can close during any of the waits.
  const isClosed = () => !isMounted() || isSheetLeaving();
  // Who has opened the sheet again and pressed there hears what becomes of that press.
  const isNewestPress = useRef<() => boolean>(() => true);
  const tellIfClosed = () => {
    if (isClosed() && isNewestPress.current()) intent.tellRideGoesOn();
  };
  const askToAgree = (cost: CancellationCost) => {
    setResolvedFee(cost);
    tellIfClosed();
  };
  const cancel = async (reason?: ChosenReason) => {
    // The rider may have kept the ride while the fee was being fetched, so this comes after that
    // wait and before anything is sent.
    if (!intent.isStillWanted()) return tellIfClosed();
    const cost = resolvedFeeForConfirm;
    // Stays undefined if no fee was asked about. A cost of 30 gives a `fee` of 30, and "unknown"
    // gives an undefined `fee` but still the picture.
    const agreed = cost && { fee: cost === 'unknown' ? undefined : cost.amount, imageKey };
    note('asked');
    if (!(await cancelAssignedRide(bookingId, reason, agreed, intent.isRideKept))) return noteFailure();
    intent.tellCancelled(isClosed());
    onRideConfirmedCancel();
  };
  const cancelForAgreedFee = async (reason?: ChosenReason) => {
    // The value from the render in which the rider pressed, so the fee they saw.
    const agreed = resolvedFeeForConfirm;
    // If 30 was agreed and the fee is now 45, the rider is asked again, and 45 is what the next
    // press compares with. At 30 or less, or if the check gives no answer, cancelling goes on. An
    // "unknown" cost has no amount to compare, so the check is skipped.
    const risen = agreed && agreed !== 'unknown' && (await findRisenFee(bookingId, agreed.amount));
    if (risen) askToAgree(risen);
    else await cancel(reason);
  };
  const cancelUnlessItCosts = async (reason?: ChosenReason) => {
    const fee = await askForCost(bookingId);
    // "unknown" counts as a cost here and leads to the question; only undefined, for a free
    // cancellation, goes straight on.
    if (fee) askToAgree(fee);
    else await cancel(reason);
  };
  const start = (task: () => Promise<unknown>) =>
    run(() => {
      // Has to come before the task: it clears an earlier "Keep ride", which would otherwise make
      // `cancel` stop at its first check.
      isNewestPress.current = intent.begin();
      return task();
    });
  return {
    resolvedFeeForConfirm,
    showCancellationFeeConfirmModal: !!resolvedFeeForConfirm && !showCancellationFeeWhyModal,
    showCancellationFeeWhyModal,
    isCancelling,
    keepRide() {
      // The intent comes first, so that a failure arriving later finds the ride kept and doesn't
      // note "failed" over the cleared state.
      intent.keepRide();
      note(undefined);
    },
    startCancellationFeeFlow: (reason?: ChosenReason) => start(() => cancelUnlessItCosts(reason)),
    onFeeConfirmCancelRide: (reason?: ChosenReason) => start(() => cancelForAgreedFee(reason)),
    onFeeConfirmWhyPress: () => setShowWhy(true),
    onWhyModalClose: () => setShowWhy(false),
  };
}
