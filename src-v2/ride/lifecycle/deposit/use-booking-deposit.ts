import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { abandonDeposit } from './abandon-deposit';
import { selectBookingDeposit } from './deposit-slice';
import { leaveDeposit, payDeposit, putOffDeposit } from './pay-deposit';

/** The deposit that a booking waits for, for its page: how it stands, paying it, and leaving it. */
export function useBookingDeposit() {
  const deposit = useAppSelector(selectBookingDeposit);
  const { bookingId, requiredAmount, status, isProcessing = false, busy } = deposit;
  const [askedFor, setAskedFor] = useState<string | null>(null);
  return {
    bookingId,
    isPending: bookingId !== null,
    isProcessing,
    isBusy: !!busy,
    /** The rider is at the bank, or on the way there. */
    locked: busy === 'paying' && !isProcessing,
    amount: status?.requiredAmount ?? requiredAmount,
    balance: status?.availableBalance ?? 0,
    pay: () => void (bookingId && payDeposit(bookingId)),
    leave: () => void (bookingId && leaveDeposit(bookingId, () => setAskedFor(bookingId))),
    /** Whether to cancel a ride that had been booked before. */
    question: {
      isOpen: bookingId !== null && askedFor === bookingId,
      onClose: () => setAskedFor(null),
      payLater: () => bookingId && putOffDeposit(bookingId),
      cancelRide: () => abandonDeposit({ bookingId, unpaid: true }),
    },
  };
}

export type DepositControl = ReturnType<typeof useBookingDeposit>;
