import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { type ChosenReason, cancelAssignedRide } from './cancel-assigned-ride';
import { askForCost, type CancellationCost, findRisenFee } from './cancellation-cost';

/** The way out of a ride that has a driver. Where it costs something, or may, the rider has to say yes to that, too. */
export function useCancelRide(bookingId: string, onRideConfirmedCancel: () => void) {
  const [resolvedFeeForConfirm, setResolvedFee] = useState<CancellationCost>();
  const [showCancellationFeeWhyModal, setShowWhy] = useState(false);
  const { isRunning: isCancelling, run } = useOneAtATime();

  const cancel = async (reason?: ChosenReason) => {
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
  return {
    resolvedFeeForConfirm,
    showCancellationFeeConfirmModal: !!resolvedFeeForConfirm && !showCancellationFeeWhyModal,
    showCancellationFeeWhyModal,
    isCancelling,
    startCancellationFeeFlow: (reason?: ChosenReason) => run(() => cancelUnlessItCosts(reason)),
    onFeeConfirmCancelRide: (reason?: ChosenReason) => run(() => cancelForAgreedFee(reason)),
    onFeeConfirmWhyPress: () => setShowWhy(true),
    onWhyModalClose: () => setShowWhy(false),
  };
}
