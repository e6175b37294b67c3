import { quietly } from '@/app/async/quietly';
import { appMonitor } from '@/app/log/app-monitor';
import type { PushMessage } from '@/app/push/push-message';
import { selectActiveBookingIds, selectUserId } from '@/app/rider/user-selectors';
import { tabBeneath } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { runWhenNavigationReady } from '@/app/routes/run-when-navigation-ready';
import { getStringItem } from '@/app/storage/storage';
import { type AppState, store } from '@/app/store/store';
import { isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { notificationConcernsCurrentRide, selectRideNamed } from '@/booking/ride-named';
import { selectRidesJustLeft, selectRidesUnderWay } from '@/booking/rides';
import { selectAllBooking, selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { chatTexts } from '@/chat/chat-texts';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { openRideDetails } from '@/ride/after/open-ride-details';
import { checkFlowStatus } from '@/ride/lifecycle/flow-status/check-flow-status';
import { openScheduledRide } from '@/ride/lifecycle/open-scheduled-ride';
import { askIfSafe, rideChecks } from '@/ride/lifecycle/updates/ride-pushes';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { safetyTexts } from '@/safety/safety-texts';
import { openSosScreen } from '@/safety/sos/sos-screen';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';
import { SAFE_UNHEARD } from '@/safety/sos/unheard-notice';
import { ticketTexts } from '@/transit/tickets/ticket-texts';
import { beginIncomingLead } from '../lead-on';
import { selectNeedsOnboarding } from '../navigation/start-screen';
import { hasContactChats, openContactChat, openDriverChat, readContactMessage } from './chat-taps';
import { follow } from './friend-taps';
import { type Decision, open, openTrip, runningRideNamed, show, wordsOf } from './open-for-tap';

export type TapSource = 'tap_cold_start' | 'tap_background';

/** Where a message leads, and the button that says so. */
interface Way {
  label: AnyTextKey;
  open(): Decision | Promise<Decision>;
}

const texts = defineTexts({ OpenRide: 'Open ride' });

/** By kind of message. What each leads to stands below. */
const ways: Record<PushMessage['kind'], (message: PushMessage) => Way | undefined> = {
  FOLLOW_CHAT: message => ({ label: chatTexts.OpenChat, open: () => follow(message, true) }),
  FOLLOW_TRACKING: message => ({ label: followTexts.FollowThem, open: () => follow(message, false) }),
  CONTACT_CHAT: message =>
    hasContactChats(store.getState())
      ? { label: chatTexts.OpenChat, open: () => openContactChat(message) }
      : undefined,
  // The driver of a ride for later can only be called, from its ticket. The chat in
  // front may be with another driver.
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

/**
 * Where a message leads, whether its notification or its toast is pressed. Nothing where
 * that opens no more than the app.
 */
export const wayFrom = (message: PushMessage) => ways[message.kind](message);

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

/**
 * The ride that is over and that a message is about. One that names none is
 * about the ride that was just left.
 */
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

/** To the SOS of which nobody knows whether it is over, though its rider has said that they are safe. */
const toOwnSos = ({ type }: PushMessage): Way | undefined =>
  type === SAFE_UNHEARD && selectIsSosRunning(store.getState())
    ? { label: safetyTexts.SosInDoubt, open: () => show('own_sos', openSosScreen) }
    : undefined;

/**
 * Asks a rider whose ride stands still or leaves its route whether they are safe, unless it has ended since.
 */
function toRideCheck(message: PushMessage): Way | undefined {
  const check = rideChecks[message.type];
  if (check === undefined) return undefined;
  return {
    label: texts.OpenRide,
    async open() {
      const lead = beginIncomingLead();
      // A ride for later may have begun while the app was closed, and another
      // one was booked on another phone.
      if (!hasRide()) await quietly('No look for the ride of a safety alert:', () => checkFlowStatus(true));
      if (!hasRide()) return ['skipped', 'no_ride'];
      const decision = lead(wordsOf(message), texts.OpenRide, () => openTrip('ride_check', message));
      askIfSafe(check, message);
      return decision;
    },
  };
}

/**
 * Opens the bus of the ticket that "Your bus is near" is about, since the live tab may follow another
 * journey.
 */
async function openBus(message: PushMessage): Promise<Decision> {
  const lead = beginIncomingLead();
  const track = await quietly('The bus of the notification was not found:', async () => {
    const { findTicketedBus } = await import('@/transit/ticket-screens/open-ticketed-bus');
    return findTicketedBus(message.journeyId);
  });
  return lead(wordsOf(message), ticketTexts.TrackYourBus, () =>
    track ? show('ticketed_bus', track) : openTrip('live_journey', message),
  );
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
  const wanted = getStringItem('RIDER_TO_RETURN');
  const stop = store.subscribe(() => {
    const state = store.getState();
    if (selectNeedsOnboarding(state)) return;
    stop();
    // The friend of whoever had to sign in anew is nobody else's.
    if (wanted && wanted !== selectUserId(state)) return;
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
