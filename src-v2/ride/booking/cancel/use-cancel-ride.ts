import { useState } from 'react';
import type { PriceAPIEntity } from '@/api/entities/money/money';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { type ChosenReason, cancelAssignedRide } from './cancel-assigned-ride';
import { cancellationApi } from './cancellation-endpoints';

/** What cancelling costs now. A rider who can't be told may leave all the same. */
async function askForFee(rideBookingId: string): Promise<PriceAPIEntity | undefined> {
  const { rideBookingRideBookingIdSoftCancelPost: ask } = cancellationApi.endpoints;
  const { data } = await dispatch(ask.initiate({ rideBookingId }));
  const { cancellationFee: fee } = data ?? {};
  return fee && fee.amount > 0 ? fee : undefined;
}

/** The way out of a ride that has a driver. Where it costs something the rider has to say yes to that, too. */
export function useCancelRide(bookingId: string, onRideConfirmedCancel: () => void) {
  const [resolvedFeeForConfirm, setResolvedFee] = useState<PriceAPIEntity>();
  const [showCancellationFeeWhyModal, setShowWhy] = useState(false);
  const { isRunning: isCancelling, run } = useOneAtATime();

  const cancel = async (reason?: ChosenReason) => {
    if (await cancelAssignedRide(bookingId, reason, resolvedFeeForConfirm?.amount)) onRideConfirmedCancel();
  };
  const cancelUnlessItCosts = async (reason?: ChosenReason) => {
    const fee = await askForFee(bookingId);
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
