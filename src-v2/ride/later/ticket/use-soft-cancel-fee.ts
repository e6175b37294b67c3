import { useRef, useState } from 'react';
import { dispatch } from '@/app/store/store';
import { cancellationApi } from '../../booking/cancel/cancellation-endpoints';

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
    const { rideBookingRideBookingIdSoftCancelPost: ask } = cancellationApi.endpoints;
    const { data } = await dispatch(ask.initiate({ rideBookingId }, { track: false }));
    if (question === latest.current)
      setAnswer({ fee: data?.cancellationFee?.amount, isUnknown: !data, isFetching: false });
  };
  return { ...answer, askForFee };
}
