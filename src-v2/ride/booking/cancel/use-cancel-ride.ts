import { useEffect, useRef, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { type ChosenReason, cancelAssignedRide } from './cancel-assigned-ride';
import { askForCost, type CancellationCost, findRisenFee } from './cancellation-cost';

/** The way out of a ride that has a driver. Where it costs something, or may, the rider has to say yes to that, too. */
export function useCancelRide(bookingId: string, onRideConfirmedCancel: () => void) {
  const [resolvedFeeForConfirm, setResolvedFee] = useState<CancellationCost>();
  const [showCancellationFeeWhyModal, setShowWhy] = useState(false);
  const { isRunning: isCancelling, run } = useOneAtATime();
  const isWanted = useRef(false);
  // The sheet can also be closed by a tap beside it.
  useEffect(
    () => () => {
      isWanted.current = false;
    },
    [],
  );

  const cancel = async (reason?: ChosenReason) => {
    // The rider may have changed their mind while the fee was asked for.
    if (!isWanted.current) return;
    const fee = resolvedFeeForConfirm === 'unknown' ? undefined : resolvedFeeForConfirm?.amount;
    if (await cancelAssignedRide(bookingId, reason, fee)) onRideConfirmedCancel();
  };
  const cancelForAgreedFee = async (reason?: ChosenReason) => {
    const agreed = resolvedFeeForConfirm;
    const risen = agreed && agreed !== 'unknown' && (await findRisenFee(bookingId, agreed.amount));
    if (risen) setResolvedFee(risen);
    else await cancel(reason);
  };
  const cancelUnlessItCosts = async (reason?: ChosenReason) => {
    const fee = await askForCost(bookingId);
    if (fee) setResolvedFee(fee);
    else await cancel(reason);
  };
  const start = (task: () => Promise<unknown>) =>
    run(() => {
      isWanted.current = true;
      return task();
    });
  return {
    resolvedFeeForConfirm,
    showCancellationFeeConfirmModal: !!resolvedFeeForConfirm && !showCancellationFeeWhyModal,
    showCancellationFeeWhyModal,
    isCancelling,
    keepRide() {
      isWanted.current = false;
    },
    startCancellationFeeFlow: (reason?: ChosenReason) => start(() => cancelUnlessItCosts(reason)),
    onFeeConfirmCancelRide: (reason?: ChosenReason) => start(() => cancelForAgreedFee(reason)),
    onFeeConfirmWhyPress: () => setShowWhy(true),
    onWhyModalClose: () => setShowWhy(false),
  };
}
