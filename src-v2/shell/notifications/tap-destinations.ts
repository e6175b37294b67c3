import type { UnknownAction } from '@reduxjs/toolkit';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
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
import { chatTexts } from '@/chat/chat-texts';
import { startChat } from '@/chat/start-chat';
import { showToast } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { openRideDetails } from '@/ride/after/open-ride-details';
import { checkFlowStatus } from '@/ride/lifecycle/flow-status/check-flow-status';
import { openScheduledRide } from '@/ride/lifecycle/open-scheduled-ride';
import { askIfSafe, rideChecks } from '@/ride/lifecycle/updates/ride-pushes';
import { type Follower, followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { safetyTexts } from '@/safety/safety-texts';
import { openSosScreen } from '@/safety/sos/sos-screen';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';
import { SAFE_UNHEARD } from '@/safety/sos/unheard-notice';
import { ticketTexts } from '@/transit/tickets/ticket-texts';
import { selectNeedsOnboarding } from '../navigation/start-screen';

export type TapSource = 'tap_cold_start' | 'tap_background';

type Decision = [outcome: 'navigated' | 'skipped', reason: string];

/** Where a message leads, and the button that says so. */
interface Way {
  label: AnyTextKey;
  open(): Decision | Promise<Decision>;
}

const texts = defineTexts({ FollowThem: 'Follow', OpenRide: 'Open ride' });

/** By kind of message. What each leads to stands below. */
const ways: Record<PushMessage['kind'], (message: PushMessage) => Way | undefined> = {
  FOLLOW_CHAT: message => ({ label: chatTexts.OpenChat, open: () => follow(message, true) }),
  FOLLOW_TRACKING: message => ({ label: texts.FollowThem, open: () => follow(message, false) }),
  CONTACT_CHAT: message =>
    hasContactChats(store.getState())
      ? { label: chatTexts.OpenChat, open: () => openContactChat(message) }
      : undefined,
  // The driver of a ride for later can only be called, from its ticket. The chat in front may be with another driver.
  DRIVER_CHAT: message =>
    toRideToCome(message) ??
    toRideLeft(message) ?? { label: chatTexts.OpenChat, open: () => openDriverChat(message) },
  SUPPORT_CHAT: ({ issueReportId }) => ({
    label: chatTexts.OpenChat,
    open: () => open('reportIssueChatScreen', { issueReportId }, 'support_chat'),
  }),
  BUS_TRACKING: message => ({ label: ticketTexts.TrackYourBus, open: () => openBus(message) }),
  FOLLOW_STOP: () => undefined,
  // News, such as of an offer or of a ride that is over, only opens the app.
  UNKNOWN: message =>
    toOwnSos(message) ?? toRideCheck(message) ?? toRunningRide(message) ?? toRideToCome(message),
};

/** Where a message leads, whether its notification or its toast is pressed. Nothing where that opens no more than the app. */
export const wayFrom = (message: PushMessage) => ways[message.kind](message);

/** Open sheets, such as a ticket, would cover what is shown. They stay open where a tap shows nothing. */
function show(reason: string, openScreen: () => void): Decision {
  clearFront();
  openScreen();
  return ['navigated', reason];
}

function open(screen: string, params: object, reason: string): Decision {
  if (!openByName({ screen, params })) return ['skipped', 'screen_unavailable'];
  clearFront();
  return ['navigated', reason];
}

const RETRY_OFFERED_MS = 30_000;
export const MESSAGE_SEEN_MS = 10_000;

/** So long the list of followed rides is waited for where the phone knows the friend's ride already. */
const LIST_MS = 3000;

const noAnswer = { data: undefined, error: undefined };

const onlyOneOf = <T>(list: T[]) => (list.length === 1 ? list[0] : undefined);

async function navigateToFollowRide(message: PushMessage, shouldOpenChat: boolean): Promise<Decision> {
  const { personId, type } = message;
  const asked = dispatch(followRideApi.endpoints.followRide.initiate());
  const find = (followers: Follower[]) =>
    personId ? followers.find(each => each.personId === personId) : onlyOneOf(followers);
  // The last known list: the friend may need help, and the rider's connection be bad.
  const known = selectFollowers(store.getState()) as Follower[];
  const isKnown = !!find(known)?.bookingId;
  const { data, error } = await (isKnown ? Promise.race([asked, wait(LIST_MS).then(() => noAnswer)]) : asked);
  if (error) logger.warn('Notification followRideCall error:', error);
  const followers = data ?? known;
  const follower = find(followers);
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
  return show(reason, () => {
    if (bookingId && selectRidesUnderWay(state).length > 1) {
      changeRider.setBookingId(bookingId);
      navigate('taxiRideTracking', { bookingId });
    } else navigate('liveTab_homeScreen');
  });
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

const toRide = (reason: string, openScreen: () => void): Way => ({
  label: texts.OpenRide,
  open: () => show(reason, openScreen),
});

/** To the ticket of the ride for later that a message is about. */
function toRideToCome(message: PushMessage): Way | undefined {
  const bookingId = rideToComeNamed(store.getState(), message);
  return bookingId ? toRide('scheduled_ride', () => openScheduledRide(bookingId)) : undefined;
}

/** The ride that is over and that a message is about. One that names none is about the ride that was just left. */
function rideLeftNamed(message: PushMessage) {
  const state = store.getState();
  if (!message.ride) return selectRidesUnderWay(state).length > 0 ? undefined : selectRidesJustLeft(state)[0];
  const [id] =
    Object.entries(selectAllBooking(state)).find(
      ([id, { bookingDetails, rideId }]) =>
        isBookingOver(bookingDetails?.status) && notificationConcernsCurrentRide(message, rideId, id),
    ) ?? [];
  return id;
}

/** To a past ride that its driver writes about, with the help for what was left in the car. */
function toRideLeft(message: PushMessage): Way | undefined {
  const bookingId = rideLeftNamed(message);
  return bookingId ? toRide('past_ride', () => openRideDetails({ bookingId })) : undefined;
}

/** To the SOS that goes on although its rider has said that they are safe. */
const toOwnSos = ({ type }: PushMessage): Way | undefined =>
  type === SAFE_UNHEARD && selectIsSosRunning(store.getState())
    ? { label: safetyTexts.SosIsActive, open: () => show('own_sos', openSosScreen) }
    : undefined;

/** Asks a rider whose ride stands still or leaves its route whether they are safe, unless it has ended since. */
function toRideCheck(message: PushMessage): Way | undefined {
  const check = rideChecks[message.type];
  if (check === undefined) return undefined;
  return {
    label: texts.OpenRide,
    async open() {
      // A ride for later may have begun while the app was closed, and another one was booked on another phone.
      if (!hasRide()) await quietly('No look for the ride of a safety alert:', () => checkFlowStatus(true));
      if (!hasRide()) return ['skipped', 'no_ride'];
      const decision = openTrip('ride_check', message);
      askIfSafe(check, message);
      return decision;
    },
  };
}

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
function openDriverChat(message: PushMessage) {
  const state = store.getState();
  const subjectId = runningRideNamed(state, message);
  const { channelId } = message;
  if (subjectId && channelId)
    startChat({ kind: 'driver', subjectId, rideId: selectRideIdWithBookingId(state, subjectId), channelId });
  return openChat(sessionActions.setShouldOpenDriverChatFromNotification, 'driver_chat', message);
}

/** A contact is read and answered during a ride, an SOS or a sharing. */
const hasContactChats = (state: AppState) =>
  selectIsSosRunning(state) || !!selectLocationSharingContext(state) || selectRidesUnderWay(state).length > 0;

const wantContactChat = () => wantChat(sessionActions.setShouldOpenChatFromNotification);

/**
 * Opens the chat of the contact who has written last: on the screen of the rider's SOS or shared location where the message
 * is about that, else on the ride's.
 */
async function openContactChat(message: PushMessage) {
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

/** The ride is over, and its chat with it. One that isn't known yet opens with its chat. */
function readContactMessage({ title, body }: PushMessage): Decision {
  wantContactChat();
  if (title) showToast({ text: [title, body].filter(Boolean).join(': ') }, { durationMs: MESSAGE_SEEN_MS });
  return ['skipped', 'contact_chat_is_over'];
}

/**
 * Opens the bus of the ticket that "Your bus is near" is about, since the live tab may follow another
 * journey.
 */
async function openBus(message: PushMessage) {
  try {
    const { openTicketedBus } = await import('@/transit/ticket-screens/open-ticketed-bus');
    if (await openTicketedBus(message.journeyId)) return show('ticketed_bus', () => {});
  } catch (error) {
    logger.warn('The bus of the notification was not found:', error);
  }
  return openTrip('live_journey', message);
}

/** To the ride under way that a message is about: "Your driver is here". */
const toRunningRide = (message: PushMessage): Way | undefined =>
  runningRideNamed(store.getState(), message)
    ? { label: texts.OpenRide, open: () => openTrip('ride_news', message) }
    : undefined;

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
  const decide = (): Decision | Promise<Decision> => {
    if (!isSignedIn) return ['skipped', 'signed_out'];
    const way = wayFrom(message);
    if (way) return way.open();
    return kind === 'CONTACT_CHAT' ? readContactMessage(message) : ['skipped', 'opens_app_only'];
  };
  appMonitor.logFcmRouteDecision(source, ...(await decide()));
}
