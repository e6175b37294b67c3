import { useEffect } from 'react';
import { usePush } from '@/app/push/use-push';
import { selectBookingId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { notificationConcernsCurrentRide } from '@/booking/ride-named';
import { rideActions } from '@/booking/ride-slice';
import { isChatOffered, startChat } from '@/chat/start-chat';
import { stopListening } from '@/chat/store/chat-listeners';
import { isStillConnecting, openDriverChat } from '../../lifecycle/reach-driver';
import { useIsSilentReallocationActive } from '../../lifecycle/reallocation/silent-reallocation';
import { closeRideSheet, selectOpenSheet } from '../../shared/open-sheet';

/**
 * Listens to the driver's chat while the ride is shown, and opens and closes it
 * as the ride and its pushes ask.
 */
export function useDriverChat(bookingId: string, rideId: string, isOnBoard: boolean) {
  // With several rides under way, only the selected one opens its chat.
  const isAskedFor = useAppSelector(
    state => state.session.shouldOpenDriverChatFromNotification && selectBookingId(state) === bookingId,
  );
  const hasLostDriver = useIsSilentReallocationActive(bookingId);

  useEffect(() => {
    const sessionId = startChat({ kind: 'driver', subjectId: bookingId, rideId });
    if (isChatOffered()) dispatch(rideActions.setCurrentChatSessionId({ id: rideId, payload: sessionId }));
    return () => {
      stopListening(sessionId);
      dispatch(rideActions.setCurrentChatSessionId({ id: rideId, payload: undefined }));
    };
  }, [bookingId, rideId]);

  usePush(message => {
    const { kind, channelId } = message;
    // A late push from an earlier ride must not connect this chat to that ride's driver.
    if (kind === 'DRIVER_CHAT' && channelId && notificationConcernsCurrentRide(message, rideId, bookingId))
      startChat({ kind: 'driver', subjectId: bookingId, rideId, channelId });
  });

  useEffect(() => {
    if (isOnBoard) closeRideSheet('chat');
  }, [isOnBoard]);

  useEffect(() => {
    if (hasLostDriver && selectOpenSheet(store.getState()) === 'chat' && isStillConnecting(bookingId))
      closeRideSheet('chat');
  }, [hasLostDriver, bookingId]);

  useEffect(() => {
    if (!isAskedFor) return;
    dispatch(sessionActions.setShouldOpenDriverChatFromNotification(false));
    openDriverChat(bookingId);
  }, [isAskedFor, bookingId]);
}
