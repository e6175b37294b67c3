import { useRef, useState } from 'react';
import { dispatch } from '@/app/store/store';
import { cancellationApi } from '../../booking/cancel/cancellation-endpoints';

/** What cancelling would cost now. It is asked anew each time, since the free time ends before the pickup. */
export function useSoftCancelFee(rideBookingId: string) {
  const latest = useRef(0);
  const [{ fee, isFetching }, setAnswer] = useState<{ fee?: number; isFetching: boolean }>({
    isFetching: false,
  });
  const askForFee = async () => {
    latest.current += 1;
    const question = latest.current;
    setAnswer({ isFetching: true });
    const { rideBookingRideBookingIdSoftCancelPost: ask } = cancellationApi.endpoints;
    const { data } = await dispatch(ask.initiate({ rideBookingId }, { track: false }));
    if (question === latest.current) setAnswer({ fee: data?.cancellationFee?.amount, isFetching: false });
  };
  return { fee, isFetching, askForFee };
}
