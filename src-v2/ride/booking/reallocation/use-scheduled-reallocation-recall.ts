/*
 * Turns a push about a lost driver into one request to recall the flow status, made by raising a
 * flag in the session. The payload gives the booking id, the store tells whether that booking is
 * scheduled, and the effect raises the flag only while the bottom sheet is at Home.
 */
import { useEffect, useRef } from 'react';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { useCurrentPayload } from '@/app/push/use-push';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';

const REALLOCATION = 'REALLOCATE_PRODUCT';

/** A ride for later has lost its driver while nothing follows it: the backend is asked what became of it. */
export function useScheduledReallocationRecall() {
  const { notification_type: type, entity_data } = useCurrentPayload();
  const lastHandled = useRef<string>(undefined);
  // Any other push is read as '{}', which leaves bookingId undefined and isScheduled false, so the
  // effect stops at its first check.
  const told = type === REALLOCATION ? entity_data : '{}';
  const { bookingId } = safeJsonParse<{ bookingId?: string }>(told, {}, 'scheduledReallocationRecall');
  const isScheduled = useAppSelector(
    state => !!bookingId && !!selectBookingDetailsWithId(state, bookingId)?.isScheduled,
  );
  const isAtHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  useEffect(() => {
    // A push that comes away from Home isn't marked as handled, so returning there still raises
    // the flag.
    if (!isScheduled || !isAtHome) return;
    const key = `${type}:${bookingId}`;
    // Leaving Home and coming back runs the effect again with the same push, and the remembered
    // key keeps that from raising the flag twice.
    if (key === lastHandled.current) return;
    lastHandled.current = key;
    dispatch(sessionActions.setRecallFlowStatus(true));
  }, [type, bookingId, isScheduled, isAtHome]);
}
