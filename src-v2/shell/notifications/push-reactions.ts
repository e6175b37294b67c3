import { AppState } from 'react-native';
import { fieldsOf } from '@/api/codec/decoder';
import { quietly } from '@/app/async/quietly';
import { untilThrough } from '@/app/http/connection/line';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { watchRider } from '@/app/rider/watch-rider';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { whenState } from '@/app/store/when-state';
import { selectRideNamed } from '@/booking/ride-named';
import { selectRidesUnderWay } from '@/booking/rides';
import { isChatOpen } from '@/chat/store/open-chats';
import { showToast } from '@/design/toast/show-toast';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import { getCurrentLocation } from '@/places/location/current-position';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { selectIsSafeSince } from '@/ride/safety/follow/calls-for-help';
import { tripInFront } from '@/ride/shown-trip';
import { MESSAGE_SEEN_MS } from './chat-taps';
import { isCovered, isFollowed, isSosShown, routeInFront, wordsOf } from './open-for-tap';
import { handleNotificationTap, wayFrom } from './tap-destinations';

const texts = defineTexts({
  DriverAssignedForYou: 'Driver assigned for you',
  YourTripStarted: 'Your trip started',
  YourTripFinished: 'Your trip finished',
  SomebodyNeedsHelp: 'Somebody who trusts you needs help',
  IsYourRideSafe: 'Is everything all right on your ride?',
});
/** What a screen reader says at once when a message of this type comes. */
const announcements = new Map([
  ['DRIVER_ASSIGNMENT', texts.DriverAssignedForYou],
  ['TRIP_STARTED', texts.YourTripStarted],
  ['TRIP_FINISHED', texts.YourTripFinished],
]);

function FCMBasedAccessibility({ type }: PushMessage) {
  const textKey = announcements.get(type);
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
async function refreshChangedTicket({ journeyId }: PushMessage) {
  if (!journeyId) return;
  const { refreshTicket } = await import('@/transit/tickets/spread-journey');
  await untilThrough(() => refreshTicket(journeyId));
}

interface Notice {
  /** The text for a message without a title of its own. */
  usualText: AnyTextKey;
  /** Whether the screen in front shows the news by itself, so that it needs no toast. */
  isTold(message: PushMessage): boolean;
  /**
   * Gives what tells whether the message still holds. Without it, it does until
   * another message takes it back.
   */
  watch?(message: PushMessage): () => boolean;
}

const rideInFront = () => (isCovered() ? undefined : tripInFront()?.ride);

/** Whether the trips tab asks about the ride that a message names. It may show a journey, or another ride. */
function isAskedThere(message: PushMessage) {
  const ride = rideInFront();
  const state = store.getState();
  return !!ride && (selectRidesUnderWay(state).length < 2 || selectRideNamed(state, message) === ride);
}

/**
 * Names the SOS, or the ride that may not be safe: "SOS" or "SAFETY", as the
 * message's type begins, and the id.
 */
const subjectOf = ({ type, sosId, personId, ride }: PushMessage) =>
  `${type.split('_')[0]} ${sosId ?? personId ?? ride}`;

/** The button that leads where a tap on the message's notification does. */
function actionOf(message: PushMessage) {
  const way = wayFrom(message);
  return way && { textKey: way.label, onPress: () => void handleNotificationTap(message, 'tap_background') };
}

/**
 * Shows a message as a toast on whichever screen is open, since a phone shows no notification while its app
 * is in front.
 */
const tellAtOnce =
  ({ usualText, isTold, watch }: Notice) =>
  (message: PushMessage) => {
    if (AppState.currentState !== 'active' || isTold(message)) return;
    const holds = watch?.(message);
    const { title } = message;
    tellUntilSeen({
      about: subjectOf(message),
      message: title ? { text: title } : usualText,
      options: {
        tone: 'danger',
        action: actionOf(message),
        isTrue: () => !isTold(message) && holds?.() !== false,
      },
    });
  };

const tellOfSos = tellAtOnce({ usualText: texts.SomebodyNeedsHelp, isTold: isSosShown });

/** Not each message that a friend is safe reaches the phone. Then the app learns of it when it asks. */
async function tellUntilSafe(message: PushMessage) {
  tellOfSos(message);
  const { sosId, personId = '', receivedAt = Date.now() } = message;
  if (sosId) return;
  const isSameRider = watchRider();
  await whenState(
    state => !isSameRider() || selectIsSafeSince(state, personId, receivedAt) || isSosShown(message),
  );
  takeBackNews(subjectOf(message));
}

const tellOfRideCheck = tellAtOnce({
  usualText: texts.IsYourRideSafe,
  isTold: isAskedThere,
  watch(message) {
    const named = selectRideNamed(store.getState(), message);
    const isOn = () => selectRidesUnderWay(store.getState()).some(id => !named || id === named);
    const wasOn = isOn();
    return () => !wasOn || isOn();
  },
});

// Not each message about their safety reaches the phone. Then the app learns of it when it asks.
onAction(sessionActions.setSosFollowerLastUpdatedAt, ({ payload }) => takeBackNews(`SOS ${payload.sosId}`));

/**
 * Whether the ride that a message is about is in front. Of two rides, only that one shows its chats.
 */
function isRideInFront(message: PushMessage) {
  const ride = rideInFront();
  return !!ride && (!message.ride || selectRideNamed(store.getState(), message) === ride);
}

/**
 * Whether the rider is in the chat with the friend who wrote. A message that names
 * nobody is taken for one of theirs.
 */
function isFriendInFront(message: PushMessage) {
  const isNamed = message.personId || message.sosId;
  return isNamed ? isFollowed(message) : routeInFront()?.name === 'followRide';
}

/**
 * Whether the rider is in the chat about the issue. One that they have just reported
 * there isn't named by its route.
 */
function isIssueInFront({ issueReportId }: PushMessage) {
  const route = routeInFront();
  const shown = fieldsOf(route?.params).issueReportId;
  return route?.name === 'reportIssueChatScreen' && (!shown || shown === issueReportId);
}

/** By kind of message: whether the screen in front shows it by itself. */
const showsNews: Partial<Record<PushMessage['kind'], (message: PushMessage) => boolean>> = {
  DRIVER_CHAT: isRideInFront,
  // The ride lists its contacts' chats only in a sheet.
  CONTACT_CHAT: ({ channelId }) => isChatOpen(channelId),
  FOLLOW_CHAT: isFriendInFront,
  SUPPORT_CHAT: isIssueInFront,
  FOLLOW_STOP: isFollowed,
  BUS_TRACKING: () => routeInFront()?.name === 'busTracking',
};

/**
 * Shows a message as a toast, so that "I’m at the back gate" or "Your bus is near" doesn't wait until the
 * rider looks at that ride again.
 */
function tellOfMessage(message: PushMessage) {
  const { kind, title, payload } = message;
  if (AppState.currentState !== 'active' || payload.show_notification === 'false') return;
  if (!title || showsNews[kind]?.(message)) return;
  showToast(wordsOf(message), {
    tone: 'info',
    durationMs: MESSAGE_SEEN_MS,
    // What becomes of a ride is shown by its screen and by home.
    action: kind === 'UNKNOWN' ? undefined : actionOf(message),
  });
}

/** What the ride and home show by themselves as soon as they hear of it. */
const shownByScreens = [
  'DRIVER_ASSIGNMENT',
  'DRIVER_ON_THE_WAY',
  'DRIVER_REACHED',
  'TRIP_STARTED',
  'TRIP_FINISHED',
  'TRIP_UPDATED',
  'REALLOCATE_PRODUCT',
  'CANCELLED_PRODUCT',
  'FOLLOW_RIDE',
];

/** Home gets a card about it, which riders who don't see it would find by chance only. */
function sayWhoShares({ title }: PushMessage) {
  if (title && AppState.currentState === 'active') screenReader.announce(title);
}

function takeReward(message: PushMessage) {
  tellOfMessage(message);
  return refreshProfile();
}

/** A friend is safe, or shares no more: nobody is asked to follow them any longer. */
function tellOfEnd(message: PushMessage) {
  takeBackNews(subjectOf(message));
  // An SOS in a ride may have named only who needs help.
  takeBackNews(subjectOf({ ...message, sosId: undefined }));
  tellOfMessage(message);
}

/** By type. All others are told in a toast. */
const reactions = new Map<string, (message: PushMessage) => unknown>([
  ...shownByScreens.map(type => [type, () => undefined] as const),
  ['SHARE_RIDE', sayWhoShares],
  ['SOS_TRIGGERED', tellUntilSafe],
  ['SOS_RESOLVED', tellOfEnd],
  ['SAFETY_ALERT_DEVIATION', tellOfRideCheck],
  ['SAFETY_ALERT_RIDE_STOPPAGE', tellOfRideCheck],
  ['TRIGGER_FCM', refreshChangedTicket],
  ['DRIVER_REACHING', noteWhereRiderWaits],
  ['PAYOUT_REWARD', takeReward],
]);

/** What a message means for the app, whichever screen is open. */
export function reactToPush(message: PushMessage) {
  FCMBasedAccessibility(message);
  const react = reactions.get(message.type) ?? tellOfMessage;
  void quietly('A push message was not acted on:', () => react(message));
}
