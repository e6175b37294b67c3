import { useRef, useState } from 'react';
import { store } from '@/app/store/store';
import { isWaitInVain } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { askForCost, findRisenFee } from '../../booking/cancel/cancellation-cost';

interface SoftCancelFee {
  fee?: number;
  /** The backend doesn't tell now. */
  isUnknown?: boolean;
  isFetching: boolean;
}

/** What cancelling would cost now. It is asked anew each time, since the free time ends before the pickup. */
export function useSoftCancelFee(rideBookingId: string) {
  const latest = useRef(0);
  const [answer, setAnswer] = useState<SoftCancelFee>({ isFetching: false });
  const askForFee = async () => {
    latest.current += 1;
    const question = latest.current;
    setAnswer({ isFetching: true });
    const cost = await askForCost(rideBookingId);
    if (question !== latest.current) return;
    const booking = selectBookingDetailsWithId(store.getState(), rideBookingId);
    // Nobody has come who could be paid for it.
    const isUnknown = cost === 'unknown' && !(booking && isWaitInVain(booking));
    setAnswer({ fee: cost === 'unknown' ? undefined : cost?.amount, isUnknown, isFetching: false });
  };
  /** Whether the ride may be cancelled for what the rider has read. Otherwise they read the new fee. */
  const isFeeStill = async () => {
    const risen = answer.isUnknown ? undefined : await findRisenFee(rideBookingId, answer.fee);
    if (risen) setAnswer({ fee: risen.amount, isFetching: false });
    return !risen;
  };
  return { ...answer, askForFee, isFeeStill };
}
