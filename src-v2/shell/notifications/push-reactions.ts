import { AppState } from 'react-native';
import { fieldsOf } from '@/api/codec/decoder';
import { quietly } from '@/app/async/quietly';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import {
  classifyNotificationTap,
  type NotificationTapKind,
  parseTapEntityData,
} from '@/app/push/classify-tap';
import type { PushPayload } from '@/app/push/push-intake';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { isRideOnScreen } from '@/booking/ride-on-screen';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { rideOfContactChat } from '@/chat/chat-kinds';
import { chatTexts } from '@/chat/chat-texts';
import { showToast } from '@/design/toast/show-toast';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import { getCurrentLocation } from '@/places/location/current-position';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { notificationConcernsCurrentRide } from '@/ride/trip/updates/ride-pushes';
import { ticketTexts } from '@/transit/tickets/ticket-texts';
import { handleNotificationTap } from './tap-destinations';

const texts = defineTexts({
  DriverAssignedForYou: 'Driver assigned for you',
  YourTripStarted: 'Your trip started',
  YourTripFinished: 'Your trip finished',
  SomebodyNeedsHelp: 'Somebody who trusts you needs help',
  FollowThem: 'Follow',
  IsYourRideSafe: 'Is everything all right on your ride?',
  OpenRide: 'Open ride',
});
/** What a screen reader says at once when a message of this type comes. */
const announcements = new Map([
  ['DRIVER_ASSIGNMENT', texts.DriverAssignedForYou],
  ['TRIP_STARTED', texts.YourTripStarted],
  ['TRIP_FINISHED', texts.YourTripFinished],
]);

function FCMBasedAccessibility({ notification_type }: PushPayload) {
  const textKey = announcements.get(notification_type);
  if (textKey) screenReader.announce(getTranslationString(textKey));
}

async function noteWhereRiderWaits() {
  try {
    const { latitude, longitude } = (await getCurrentLocation()).coords;
    dispatch(sessionActions.setUserLocationOnDriverReaching({ latitude, longitude }));
  } catch (error) {
    logger.warn('Failed to fetch one-time location on DRIVER_REACHING:', error);
    appMonitor.logFcmError('driver_reaching_location_fetch_failed', error);
  }
}

/**
 * Loads a ticket anew when its bus or shuttle was replaced, so that the rider doesn't wait for the old one.
 */
async function refreshChangedTicket({ entity_data }: PushPayload) {
  const { notificationType, journeyId } = fieldsOf(safeJsonParse(entity_data, {}, 'changedTicket'));
  if (notificationType !== 'DETAILS_UPDATED' || typeof journeyId !== 'string') return;
  const { refreshTicket } = await import('@/transit/tickets/spread-journey');
  await refreshTicket(journeyId);
}

interface Notice {
  /** The text for a message without a title of its own. */
  usualText: AnyTextKey;
  actionKey: AnyTextKey;
  /** Whether the screen in front shows the news by itself, so that it needs no toast. */
  isTold(payload: PushPayload): boolean;
}

const routeInFront = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

/** Whether the rider is looking at the person whom a message is about, and not at somebody else. */
function isFollowed({ entity_data, entity_ids: sharerId }: PushPayload) {
  const route = routeInFront();
  if (route?.name !== 'followRide') return false;
  const { sosId, defaultFollower } = fieldsOf(route.params);
  const named = parseTapEntityData(entity_data);
  const personId = named.personId ?? sharerId;
  return (
    (!!named.sosId && named.sosId === sosId) ||
    (!!personId && personId === fieldsOf(defaultFollower).personId)
  );
}

/** Whether the trips tab asks about the ride that a message names. It may show a journey, or another ride. */
function isAskedThere({ entity_ids }: PushPayload) {
  const route = routeInFront();
  const { showsJourney, bookingId } = fieldsOf(route?.params);
  if (route?.name !== 'liveTab_homeScreen' || showsJourney) return false;
  const state = store.getState();
  if (selectRidesUnderWay(state).length < 2) return true;
  const id = String(bookingId);
  return notificationConcernsCurrentRide({ entity_ids }, selectRideIdWithBookingId(state, id), id);
}

/** Names the SOS, or the ride that may not be safe: "SOS" or "SAFETY", as the message's type begins, and the id. */
const subjectOf = ({ notification_type: type, entity_data, entity_ids }: PushPayload) =>
  `${type.split('_')[0]} ${parseTapEntityData(entity_data).sosId ?? entity_ids}`;

/**
 * Shows a message as a toast on whichever screen is open, since a phone shows no notification while its app
 * is in front.
 */
const tellAtOnce =
  ({ usualText, actionKey, isTold }: Notice) =>
  (payload: PushPayload) => {
    if (AppState.currentState !== 'active' || isTold(payload)) return;
    const { title } = fieldsOf(safeJsonParse(payload.notification_json, {}, 'notificationTitle'));
    tellUntilSeen({
      about: subjectOf(payload),
      message: typeof title === 'string' && title ? { text: title } : usualText,
      options: {
        tone: 'danger',
        action: { textKey: actionKey, onPress: () => void handleNotificationTap(payload, 'tap_background') },
      },
      isKnown: () => isTold(payload),
    });
  };

const tellOfSos = tellAtOnce({
  usualText: texts.SomebodyNeedsHelp,
  actionKey: texts.FollowThem,
  isTold: isFollowed,
});
const tellOfRideCheck = tellAtOnce({
  usualText: texts.IsYourRideSafe,
  actionKey: texts.OpenRide,
  isTold: isAskedThere,
});

/**
 * Whether the ride that a message is about is in front. Of two rides, only that one shows its chats.
 */
function isRideInFront({ entity_data, entity_ids: named }: PushPayload) {
  const entity_ids = rideOfContactChat(parseTapEntityData(entity_data).channelId) ?? named;
  const state = store.getState();
  const id = selectBookingId(state);
  if (!id || !isRideOnScreen(id)) return false;
  return (
    !entity_ids || notificationConcernsCurrentRide({ entity_ids }, selectRideIdWithBookingId(state, id), id)
  );
}

/** Whether the rider is in the chat with the friend who wrote. A message that names nobody is taken for one of theirs. */
function isFriendInFront(payload: PushPayload) {
  const { personId, sosId } = parseTapEntityData(payload.entity_data);
  return personId || sosId ? isFollowed(payload) : routeInFront()?.name === 'followRide';
}

/** Whether the rider is in the chat about the issue. One that they have just reported there isn't named by its route. */
function isIssueInFront({ entity_data }: PushPayload) {
  const route = routeInFront();
  const shown = fieldsOf(route?.params).issueReportId;
  return (
    route?.name === 'reportIssueChatScreen' &&
    (!shown || shown === parseTapEntityData(entity_data).issueReportId)
  );
}

/** By kind of message: whether the screen in front shows it by itself. */
const showsNews: Partial<Record<NotificationTapKind, (payload: PushPayload) => boolean>> = {
  DRIVER_CHAT: isRideInFront,
  CONTACT_CHAT: isRideInFront,
  FOLLOW_CHAT: isFriendInFront,
  SUPPORT_CHAT: isIssueInFront,
  BUS_TRACKING: () => routeInFront()?.name === 'busTracking',
};

const MESSAGE_SEEN_MS = 10_000;

/**
 * Shows a message as a toast, so that "I’m at the back gate" or "Your bus is near" doesn't wait until the rider looks
 * at that ride again.
 */
function tellOfMessage(payload: PushPayload) {
  if (AppState.currentState !== 'active' || payload.show_notification === 'false') return;
  const { kind } = classifyNotificationTap(payload);
  if (showsNews[kind]?.(payload)) return;
  const { title, body } = fieldsOf(safeJsonParse(payload.notification_json, {}, 'notificationTitle'));
  if (typeof title !== 'string' || !title) return;
  showToast(
    { text: typeof body === 'string' && body ? `${title}: ${body}` : title },
    {
      tone: 'info',
      durationMs: MESSAGE_SEEN_MS,
      action: {
        textKey: kind === 'BUS_TRACKING' ? ticketTexts.TrackYourBus : chatTexts.OpenChat,
        onPress: () => void handleNotificationTap(payload, 'tap_background'),
      },
    },
  );
}

const reactions = new Map<string, (payload: PushPayload) => unknown>([
  ['CHAT_MESSAGE', tellOfMessage],
  ['SOS_TRIGGERED', tellOfSos],
  ['SOS_RESOLVED', payload => takeBackNews(subjectOf(payload))],
  ['SAFETY_ALERT_DEVIATION', tellOfRideCheck],
  ['SAFETY_ALERT_RIDE_STOPPAGE', tellOfRideCheck],
  ['TRIGGER_FCM', refreshChangedTicket],
  ['DRIVER_REACHING', noteWhereRiderWaits],
  ['PAYOUT_REWARD', refreshProfile],
]);

function reactionTo(payload: PushPayload) {
  // The types of messages about a bus only begin alike.
  const isAboutBus = classifyNotificationTap(payload).kind === 'BUS_TRACKING';
  return isAboutBus ? tellOfMessage : reactions.get(payload.notification_type);
}

/** What a message means for the app, whichever screen is open. */
export function reactToPush(payload: PushPayload) {
  FCMBasedAccessibility(payload);
  void quietly('A push message was not acted on:', () => reactionTo(payload)?.(payload));
}
