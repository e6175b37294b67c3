import type { UnknownAction } from '@reduxjs/toolkit';
import { quietly } from '@/app/async/quietly';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectFollowers } from '@/app/rider/user-selectors';
import { clearFront } from '@/app/routes/hold-front';
import { navigate, tabBeneath } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { openByName } from '@/app/routes/open-by-name';
import { runWhenNavigationReady } from '@/app/routes/run-when-navigation-ready';
import { RideChecksType } from '@/app/session/session-enums';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { notificationConcernsCurrentRide, selectRideNamed } from '@/booking/ride-named';
import { selectRidesJustLeft, selectRidesUnderWay } from '@/booking/rides';
import {
  selectAllBooking,
  selectBookingDetailsWithId,
  selectRideIdWithBookingId,
} from '@/booking/store/booking-selectors';
import { startChat } from '@/chat/start-chat';
import { showToast } from '@/design/toast/show-toast';
import { openRideDetails } from '@/ride/after/open-ride-details';
import { checkFlowStatus } from '@/ride/booking/flow-status/check-flow-status';
import { openScheduledRide } from '@/ride/later/open-scheduled-ride';
import { type Follower, followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { askIfSafe } from '@/ride/trip/updates/ride-pushes';
import { openSosScreen } from '@/safety/sos/sos-screen';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';
import { selectNeedsOnboarding } from '../navigation/start-screen';

export type TapSource = 'tap_cold_start' | 'tap_background';

type Decision = [outcome: 'navigated' | 'skipped', reason: string];
type Destination = (message: PushMessage) => Decision | Promise<Decision>;

const open = (screen: string, params: object, reason: string): Decision =>
  openByName({ screen, params }) ? ['navigated', reason] : ['skipped', 'screen_unavailable'];

const RETRY_OFFERED_MS = 30_000;
export const MESSAGE_SEEN_MS = 10_000;

async function navigateToFollowRide(message: PushMessage, shouldOpenChat: boolean): Promise<Decision> {
  const { personId, type } = message;
  const { data, error } = await dispatch(followRideApi.endpoints.followRide.initiate());
  if (error) logger.warn('Notification followRideCall error:', error);
  // The last known list: the friend may need help, and the rider's connection be bad.
  const followers = data ?? (selectFollowers(store.getState()) as Follower[]);
  const onlyOne = followers.length === 1 ? followers[0] : undefined;
  const follower = personId ? followers.find(each => each.personId === personId) : onlyOne;
  if (!follower?.bookingId && error) {
    // The notification is gone by now, and a friend may need help.
    showToast('SomethingWentWrongPleaseTryAgain', {
      tone: 'danger',
      durationMs: RETRY_OFFERED_MS,
      action: { textKey: 'Retry', onPress: () => void navigateToFollowRide(message, shouldOpenChat) },
    });
    return ['skipped', 'follow_ride_call_failed'];
  }
  if (!follower?.bookingId) {
    // Of several rides that one could mean, home shows them all.
    if (!personId && followers.length > 0) return ['skipped', 'no_matching_followed_ride'];
    if (type === 'SOS_TRIGGERED')
      showToast(followTexts.FollowedRideIsOverAfterSos, { tone: 'danger', durationMs: RETRY_OFFERED_MS });
    else showToast(followTexts.FollowedRideIsOver, { tone: 'info' });
    return ['skipped', 'no_matching_followed_ride'];
  }
  changeRider.setCurrentFollower(follower);
  return open('followRide', { mode: 'RIDE', defaultFollower: follower, shouldOpenChat }, 'followRide_ride');
}

function follow(message: PushMessage, shouldOpenChat: boolean): Decision | Promise<Decision> {
  const { sosId } = message;
  return sosId
    ? open('followRide', { mode: 'NONRIDE', sosId, shouldOpenChat }, 'followRide_sos')
    : navigateToFollowRide(message, shouldOpenChat);
}

/** The ride that a message is about, while it is under way. */
function runningRideNamed(state: AppState, message: PushMessage) {
  const id = selectRideNamed(state, message);
  return id && selectRidesUnderWay(state).includes(id) ? id : undefined;
}

/** The trips tab shows the ride or the journey that is under way; of two rides, the one that the message is about. */
function openTrip(reason: string, message: PushMessage): Decision {
  const state = store.getState();
  const bookingId = runningRideNamed(state, message);
  if (bookingId && selectRidesUnderWay(state).length > 1) {
    changeRider.setBookingId(bookingId);
    navigate('taxiRideTracking', { bookingId });
  } else navigate('liveTab_homeScreen');
  return ['navigated', reason];
}

const isForLater = (bookingId: string) => {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  return !!booking && isUpcomingBooking(booking);
};

const hasRide = () => !selectActiveBookingIds(store.getState()).every(isForLater);

/** The ride for later that a message is about. */
function rideToComeNamed(state: AppState, message: PushMessage) {
  const booking = selectBookingDetailsWithId(state, selectRideNamed(state, message) ?? message.ride);
  return booking && !isBookingOver(booking.status) && isUpcomingBooking(booking) ? booking.id : undefined;
}

/** Opens the ticket of the ride for later that a message is about. Nothing for other rides. */
function openRideToCome(message: PushMessage): Decision | undefined {
  const bookingId = rideToComeNamed(store.getState(), message);
  if (!bookingId) return undefined;
  openScheduledRide(bookingId);
  return ['navigated', 'scheduled_ride'];
}

/** The ride that is over and that a message is about. One that names none is about the ride that was just left. */
export function rideLeftNamed(message: PushMessage) {
  const state = store.getState();
  if (!message.ride) return selectRidesUnderWay(state).length > 0 ? undefined : selectRidesJustLeft(state)[0];
  const [id] =
    Object.entries(selectAllBooking(state)).find(
      ([id, { bookingDetails, rideId }]) =>
        isBookingOver(bookingDetails?.status) && notificationConcernsCurrentRide(message, rideId, id),
    ) ?? [];
  return id;
}

/** Opens a past ride that its driver writes about, with the help for what was left in the car. */
function openRideLeft(message: PushMessage): Decision | undefined {
  const bookingId = rideLeftNamed(message);
  if (!bookingId) return undefined;
  openRideDetails({ bookingId });
  return ['navigated', 'past_ride'];
}

/** Asks a rider whose ride stands still or leaves its route whether they are safe, unless it has ended since. */
const openRideCheck =
  (check: RideChecksType): Destination =>
  async message => {
    // A ride for later may have begun while the app was closed, and another one was booked on another phone.
    if (!hasRide()) await quietly('No look for the ride of a safety alert:', () => checkFlowStatus(true));
    if (!hasRide()) return ['skipped', 'no_ride'];
    askIfSafe(check, message);
    return openTrip('ride_check', message);
  };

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

/** Opens the driver's chat on the channel on which they wrote. The ride's screen doesn't know it if the app was closed. */
const openDriverChat: Destination = message => {
  const state = store.getState();
  const subjectId = runningRideNamed(state, message);
  const { channelId } = message;
  if (subjectId && channelId)
    startChat({ kind: 'driver', subjectId, rideId: selectRideIdWithBookingId(state, subjectId), channelId });
  return openChat(sessionActions.setShouldOpenDriverChatFromNotification, 'driver_chat', message);
};

/** A contact is read and answered during a ride, an SOS or a sharing. */
const hasContactChats = (state: AppState) =>
  selectIsSosRunning(state) || !!selectLocationSharingContext(state) || selectRidesUnderWay(state).length > 0;

/**
 * Opens the chat of the contact who has written last: on the screen of the rider's SOS or shared location where the message
 * is about that, else on the ride's.
 */
const openContactChat: Destination = async message => {
  const setWanted = sessionActions.setShouldOpenChatFromNotification;
  const state = store.getState();
  if (!hasContactChats(state)) {
    // The ride is over, and its chat with it. One that isn't known yet opens with its chat.
    wantChat(setWanted);
    const { title, body } = message;
    if (title) showToast({ text: [title, body].filter(Boolean).join(': ') }, { durationMs: MESSAGE_SEEN_MS });
    return ['skipped', 'contact_chat_is_over'];
  }
  const isSosRunning = selectIsSosRunning(state);
  const isAboutRide = selectRidesUnderWay(state).length > 0 && !message.sosId;
  if (!isSosRunning && (isAboutRide || !selectLocationSharingContext(state)))
    return openChat(setWanted, 'contact_chat', message);
  if (isSosRunning) {
    // The message may have come while the app was closed.
    const { answerWhereWritten } = await import('@/safety/sharing/sos-sharing');
    answerWhereWritten(message);
    openSosScreen();
  } else navigate('liveLocationSharing');
  wantChat(setWanted);
  return ['navigated', 'contact_chat'];
};

/**
 * Opens the bus of the ticket that "Your bus is near" is about, since the live tab may follow another
 * journey.
 */
const openBus: Destination = async message => {
  try {
    const { openTicketedBus } = await import('@/transit/tickets/open-ticketed-bus');
    if (await openTicketedBus(message.journeyId)) return ['navigated', 'ticketed_bus'];
  } catch (error) {
    logger.warn('The bus of the notification was not found:', error);
  }
  return openTrip('live_journey', message);
};

const stay: Destination = () => ['skipped', 'opens_app_only'];

/** "Your driver is here" leads to that ride while it is under way, and news of a ride for later to its ticket. */
const openRideInNews: Destination = message => {
  if (runningRideNamed(store.getState(), message)) return openTrip('ride_news', message);
  return openRideToCome(message) ?? stay(message);
};

const destinations: Record<PushMessage['kind'], Destination> = {
  FOLLOW_CHAT: message => follow(message, true),
  FOLLOW_TRACKING: message => follow(message, false),
  CONTACT_CHAT: openContactChat,
  // The driver of a ride for later can only be called, from its ticket. The chat in front may be with another driver.
  DRIVER_CHAT: message => openRideToCome(message) ?? openRideLeft(message) ?? openDriverChat(message),
  SUPPORT_CHAT: ({ issueReportId }) => open('reportIssueChatScreen', { issueReportId }, 'support_chat'),
  BUS_TRACKING: openBus,
  RIDE_STOPPED: openRideCheck(RideChecksType.RideStoppage),
  RIDE_OFF_ROUTE: openRideCheck(RideChecksType.RideDeviation),
  FOLLOW_STOP: stay,
  UNKNOWN: openRideInNews,
};

/** Whether a tap opens more than the app. News, such as of an offer or of a ride that is over, leads nowhere. */
export function leadsSomewhere(message: PushMessage): boolean {
  const state = store.getState();
  if (message.kind === 'CONTACT_CHAT') return hasContactChats(state);
  if (message.kind !== 'UNKNOWN') return destinations[message.kind] !== stay;
  return !!(runningRideNamed(state, message) ?? rideToComeNamed(state, message));
}

/** A friend who needs help may need it still when the rider has signed in. */
const HELP_WANTED_MS = 30 * 60_000;

/** The tabs come some time after the rider has signed in, and no screen opens before. */
const tabs = {
  isReady: () => tabBeneath() !== undefined,
  getCurrentRoute: () => navigationRef.getCurrentRoute(),
};

function onceSignedIn(open: () => void) {
  const askedAt = Date.now();
  const stop = store.subscribe(() => {
    if (selectNeedsOnboarding(store.getState())) return;
    stop();
    if (Date.now() - askedAt < HELP_WANTED_MS) runWhenNavigationReady(tabs, open);
  });
}

/** Opens the place that a tapped notification is about, and logs what became of the tap. */
export async function handleNotificationTap(message: PushMessage, source: TapSource) {
  const { kind } = message;
  const isSignedIn = !selectNeedsOnboarding(store.getState());
  if (!isSignedIn && kind === 'FOLLOW_TRACKING')
    onceSignedIn(() => void handleNotificationTap(message, source));
  // An open sheet, such as a ticket, would cover what the message is about.
  if (isSignedIn && leadsSomewhere(message)) clearFront();
  const decision: Decision = isSignedIn ? await destinations[kind](message) : ['skipped', 'signed_out'];
  appMonitor.logFcmRouteDecision(source, ...decision);
}
