import { useEffect, useRef, useState } from 'react';
import { usePush } from '@/app/push/use-push';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';

/** A ride for later has lost its driver while nothing follows it: the backend is asked what became of it. */
export function useScheduledReallocationRecall() {
  /** The ride that the last push is about, if it has lost its driver. */
  const [bookingId, setBookingId] = useState<string>();
  usePush(message => setBookingId(message.type === 'REALLOCATE_PRODUCT' ? message.bookingId : undefined));
  const lastHandled = useRef<string>(undefined);
  const isScheduled = useAppSelector(
    state => !!bookingId && !!selectBookingDetailsWithId(state, bookingId)?.isScheduled,
  );
  const isAtHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  useEffect(() => {
    if (!isScheduled || !isAtHome || bookingId === lastHandled.current) return;
    lastHandled.current = bookingId;
    dispatch(sessionActions.setRecallFlowStatus(true));
  }, [bookingId, isScheduled, isAtHome]);
}
