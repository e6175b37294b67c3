import type { UnknownAction } from '@reduxjs/toolkit';
import type { PushMessage } from '@/app/push/push-message';
import { navigate } from '@/app/routes/navigate';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { startChat } from '@/chat/start-chat';
import { showToast } from '@/design/toast/show-toast';
import { openSosScreen } from '@/safety/sos/sos-screen';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';
import { type Decision, openTrip, runningRideNamed, show, wordsOf } from './open-for-tap';

/**
 * How long the wish to open a chat lasts. A ride that began while the app was closed is known by then, and a
 * later ride must not open with its chat.
 */
const CHAT_WANTED_MS = 30_000;

function wantChat(setWanted: (isWanted: boolean) => UnknownAction) {
  dispatch(setWanted(true));
  setTimeout(() => dispatch(setWanted(false)), CHAT_WANTED_MS);
}

function openChat(
  setWanted: (isWanted: boolean) => UnknownAction,
  reason: string,
  message: PushMessage,
): Decision {
  // Opens the trip before it asks for the chat, or the ride that the rider leaves would open its own chat.
  const decision = openTrip(reason, message);
  wantChat(setWanted);
  return decision;
}

/**
 * Opens the driver's chat on the channel on which they wrote. The ride's screen doesn't
 * know it if the app was closed.
 */
export function openDriverChat(message: PushMessage) {
  const state = store.getState();
  const subjectId = runningRideNamed(state, message);
  const { channelId } = message;
  if (subjectId && channelId)
    startChat({ kind: 'driver', subjectId, rideId: selectRideIdWithBookingId(state, subjectId), channelId });
  return openChat(sessionActions.setShouldOpenDriverChatFromNotification, 'driver_chat', message);
}

/** A contact is read and answered during a ride, an SOS or a sharing. */
export const hasContactChats = (state: AppState) =>
  selectIsSosRunning(state) || !!selectLocationSharingContext(state) || selectRidesUnderWay(state).length > 0;

const wantContactChat = () => wantChat(sessionActions.setShouldOpenChatFromNotification);

/**
 * Opens the chat of the contact who has written last: on the screen of the rider's SOS or shared location
 * where the message is about that, else on the ride's.
 */
export async function openContactChat(message: PushMessage) {
  const state = store.getState();
  const isSosRunning = selectIsSosRunning(state);
  const isAboutRide = selectRidesUnderWay(state).length > 0 && !message.sosId;
  if (!isSosRunning && (isAboutRide || !selectLocationSharingContext(state)))
    return openChat(sessionActions.setShouldOpenChatFromNotification, 'contact_chat', message);
  // The message may have come while the app was closed.
  if (isSosRunning) (await import('@/safety/sharing/sos-sharing')).answerWhereWritten(message);
  const decision = show('contact_chat', isSosRunning ? openSosScreen : () => navigate('liveLocationSharing'));
  wantContactChat();
  return decision;
}

export const MESSAGE_SEEN_MS = 10_000;

/** The ride is over, and its chat with it. One that isn't known yet opens with its chat. */
export function readContactMessage(message: PushMessage): Decision {
  wantContactChat();
  if (message.title) showToast(wordsOf(message), { durationMs: MESSAGE_SEEN_MS });
  return ['skipped', 'contact_chat_is_over'];
}
