import { selectUserId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { documentStore } from '@/platform/document-store/document-store';
import { type ChatKind, CUSTOMER, chatKinds } from './chat-kinds';
import { giveUpUnsent, resendUnsent } from './send-message';
import { listenTo, stopListening } from './store/chat-listeners';
import { chatActions, driverReplaced, selectChatSessionWithId } from './store/chat-slice';

/** Stands for the rider in an alarm that is raised before the profile has loaded. */
const UNKNOWN_RIDER = 'SosUser';

export interface ChatRequest {
  kind: ChatKind;
  /** What the chat is about: the booking for a driver, the alarm for the two SOS kinds, else the ride. */
  subjectId: string;
  /** The other rider's person id. */
  partnerId?: string;
  /** The channel that a push has named. It takes the place of the one that the app would work out. */
  channelId?: string;
  /** For a driver's chat: the ride of that driver. Another ride of the same booking has another driver. */
  rideId?: string;
  /** For a contact's chat. Call `startChat` again when this changes. */
  hasRideStarted?: boolean;
}

/** A build without a document store offers no chat. */
export const isChatOffered = () => documentStore.isAvailable();

const ridesOf = (bookingId: string) =>
  selectBookingDetailsWithId(store.getState(), bookingId)?.rideList ?? [];

/** When the driver of a ride took the booking over from another one. */
const tookOverAt = (bookingId: string, rideId: string | undefined) =>
  Date.parse(ridesOf(bookingId).find(({ id }) => id === rideId)?.createdAt ?? '') || serverNow();

/**
 * Makes a chat's session and listens to it until `stopListening` or logout. Asking again changes nothing. The
 * answer is the session id, which for a driver is the booking's.
 */
export function startChat(request: ChatRequest): string {
  const { kind, subjectId, partnerId, channelId, rideId, hasRideStarted } = request;
  const { channel, senderTag } = chatKinds[kind];
  const me = selectUserId(store.getState()) ?? UNKNOWN_RIDER;
  const sessionId = channel(subjectId, { me, partner: partnerId ?? '' });
  if (!isChatOffered()) return sessionId;

  const known = selectChatSessionWithId(store.getState(), sessionId);
  const isOfOther = (id: string | undefined) => !!id && !!rideId && id !== rideId;
  // Another phone may have had the chat with the driver before.
  const isNextDriver = known.rideId
    ? isOfOther(known.rideId)
    : ridesOf(subjectId).some(({ id }) => isOfOther(id));
  const since = isNextDriver ? tookOverAt(subjectId, rideId) : known.since;
  if (isNextDriver) {
    stopListening(sessionId);
    giveUpUnsent(sessionId, since);
    dispatch(driverReplaced(sessionId));
  }
  const address = {
    kind,
    partnerId,
    rideId,
    since,
    hasRideStarted,
    channelId: channelId || selectChatSessionWithId(store.getState(), sessionId).channelId || sessionId,
    currentUser: senderTag === 'customer' ? CUSTOMER : me,
  };
  dispatch(chatActions.addSession({ id: sessionId, payload: address }));
  listenTo(sessionId);
  resendUnsent(sessionId);
  return sessionId;
}
