import { useEffect } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { getCurrency } from '@/i18n/formats/money';
import { listedTipOf, sendTip, settleTip } from './send-tip';
import { selectPostRideCustomerTip } from './tip-slice';

/** The tip of a booking, for the ride's sheet, the review and the details alike. */
export function useTipHandling(booking: BookingAPIEntity) {
  const { id } = booking;
  const { enableTipPostRide, predefinedTipAmounts } = useAppSelector(selectNewFeatureFlags);
  const sent = useAppSelector(state => selectPostRideCustomerTip(state, id));
  const listed = listedTipOf(booking);
  const isSending = !listed && sent?.isAcknowledged === false;

  useEffect(() => void settleTip(id), [id]);
  useRetryWhile(isSending, () => void settleTip(id));

  const postRideCustomerTip = listed || sent?.amount;
  return {
    postRideCustomerTip,
    isSending,
    enableTipPostRide,
    /** Whether the ride can still take one. A booking that names no way of paying can. */
    isOpen: !postRideCustomerTip && booking.paymentInstrument?.instrumentType !== 'Cash',
    currencySymbol: getCurrency(booking.estimatedFareWithCurrency.currency),
    tipPresetValues: predefinedTipAmounts,
    onConfirmAddTip: (amount: number) => void sendTip(booking, amount),
  };
}
export type Tip = ReturnType<typeof useTipHandling>;

export const isTipBannerVisible = (tip: Tip) =>
  tip.enableTipPostRide && (tip.isOpen || !!tip.postRideCustomerTip);
