import { useState } from 'react';
import type { PriceAPIEntity } from '@/api/entities/money/money';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { type ChosenReason, cancelAssignedRide } from './cancel-assigned-ride';
import { cancellationApi } from './cancellation-endpoints';

/** What cancelling costs now; "unknown" while the backend doesn't tell. */
export type CancellationCost = PriceAPIEntity | 'unknown';

async function askForCost(rideBookingId: string): Promise<CancellationCost | undefined> {
  const { rideBookingRideBookingIdSoftCancelPost: ask } = cancellationApi.endpoints;
  const { data } = await dispatch(ask.initiate({ rideBookingId }));
  if (!data) return 'unknown';
  const { cancellationFee: fee } = data;
  return fee && fee.amount > 0 ? fee : undefined;
}

/** The way out of a ride that has a driver. Where it costs something, or may, the rider has to say yes to that, too. */
export function useCancelRide(bookingId: string, onRideConfirmedCancel: () => void) {
  const [resolvedFeeForConfirm, setResolvedFee] = useState<CancellationCost>();
  const [showCancellationFeeWhyModal, setShowWhy] = useState(false);
  const { isRunning: isCancelling, run } = useOneAtATime();

  const cancel = async (reason?: ChosenReason) => {
    const fee = resolvedFeeForConfirm === 'unknown' ? undefined : resolvedFeeForConfirm?.amount;
    if (await cancelAssignedRide(bookingId, reason, fee)) onRideConfirmedCancel();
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
    onFeeConfirmCancelRide: (reason?: ChosenReason) => run(() => cancel(reason)),
    onFeeConfirmWhyPress: () => setShowWhy(true),
    onWhyModalClose: () => setShowWhy(false),
  };
}
