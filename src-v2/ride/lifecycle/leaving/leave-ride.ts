import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { logEvent } from '@/app/analytics/log-event';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { isCancelledAtCost } from '@/booking/booking-kind';
import { stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { paidFareText } from '../../fares/bill/compute-fare-breakdown';
import { putLegRideAway, returnToJourney, selectJourneyToGoOn } from '../../journey-leg';
import { isBetweenSearches, isFrontTaken, leadRider } from '../../lead-rider';
import { isRideOnScreen } from '../../shown-trip';
import { depositThatComesBack } from '../deposit/deposit-step';
import { searchEndTexts } from '../driver-search/end-search';
import { isTooOldToRate } from '../flow-status/rating-due';
import { tellRideNews } from '../news/ride-news';
import { rideTexts } from '../open-ride';
import { stopSharing } from '../sharing/stop-sharing';
import { goOnAsTold, searchOn } from './find-next-driver';
import { offerAnotherRide } from './offer-another-ride';
import { endingOf, type LeaveReason, type RideEnding } from './ride-ending';

/** Ends the ride on this device. The next one that is being put together, or looked for, stays as it is. */
export function endRide(bookingId: string, src: string) {
  if (isBetweenSearches(store.getState())) leaveSearch(src);
  resetIds(bookingId);
}

/** Leads home, or from the ride of a journey's leg back to that journey. */
export function returnHome(bookingId: string, src: string) {
  if (returnToJourney(src === 'ride_rated' ? 'completed' : 'open', bookingId)) return;
  endRide(bookingId, src);
  navigate('homeTab_homeScreen');
}

const texts = defineTexts({
  OtherRideIsOver: 'Your other ride is over. You can rate it later.',
  RideIsOverAtFare: 'Your ride is over. The fare is {0}.',
});

const RATING = 'HomeTab/reviewAndFeedback';

/** Names the fare over a screen that stays in front, such as a ticket: the driver wants to be paid now. */
const tellFare = (booking: BookingAPIEntity, onPress: () => void) =>
  tellUntilSeen({
    about: booking.id,
    message: texts.RideIsOverAtFare,
    options: {
      tone: 'info',
      args: [paidFareText(booking)],
      durationMs: 8000,
      action: { textKey: rideTexts.SeeRide, onPress, opensScreen: true },
      isTrue: state => selectActiveBookingIds(state).includes(booking.id),
    },
  });

/** Asks for the stars, as soon as the screen in front allows it. */
function leadToRating(bookingId: string, news: 'rideEnded' | 'otherRideEnded') {
  const leg = selectJourneyToGoOn(store.getState(), bookingId);
  // A rider who is looking at the journey goes on to its next leg, and can rate the ride there.
  if (leg && !leg.isLastMile && !isRideOnScreen(bookingId)) return resetIds(bookingId);
  const to = () => {
    takeBackNews(bookingId);
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    // It may have been rated in another tab, or on another phone, or have ended days ago behind a locked one.
    if (booking && (stageOf(booking) === 'rated' || isTooOldToRate(booking)))
      return isRideOnScreen(bookingId)
        ? returnHome(bookingId, 'ride_rated')
        : endRide(bookingId, 'ride_rated');
    // The ride that ends a journey is rated with the journey.
    if (leg?.isLastMile && returnToJourney('completed', bookingId)) return;
    logEvent('NAV_CROSS_TAB_POP_EXECUTING', { target: RATING });
    navigate('reviewAndFeedback', { bookingId });
  };
  const isLed = leadRider(news, { bookingId, to });
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  if (!isLed && booking && news === 'rideEnded') tellFare(booking, to);
}

/** The answer may take long, and another phone can cancel, too: the rider may be buying a ticket by then. */
function leadHome(bookingId: string) {
  void stopSharing(bookingId, 'cancelled');
  const isOnScreen = isRideOnScreen(bookingId);
  if (!putLegRideAway('open', bookingId))
    leadRider('rideCancelled', {
      bookingId,
      to: () => returnHome(bookingId, 'rc_onRideConfirmedCancel'),
    });
  // The trips tab goes on to the journey by itself. Who is elsewhere, as at their next ride, stays there.
  else if (!isOnScreen) showToast('RideWasCancelled', { durationMs: 5000 });
}

const tellCancelled = (booking?: BookingAPIEntity) =>
  tellFailure(
    booking && isCancelledAtCost(booking) ? searchEndTexts.YourDriverCancelledForFee : 'YourDriverCancelled',
    5000,
  );
/** Names the ride, and stays until it is read. */
const tellWhichWasCancelled = (booking: BookingAPIEntity) => tellRideNews('cancelled', booking);

interface Consequence {
  /** Leads the rider on, and gives the ride up. */
  lead(bookingId: string): unknown;
  /** Comes after that, since a ride's news is silent while the ride is on screen. */
  tell?(booking: BookingAPIEntity): void;
  /** What can't be left, such as an SOS, comes first. There the rider only hears of it. */
  waitsForFront?: true;
}

/** What follows when the driver or the backend has cancelled the ride in front. */
const lost = ({ lead, tell }: Consequence): Consequence => ({
  lead(bookingId) {
    void stopSharing(bookingId, 'cancelled');
    lead(bookingId);
  },
  tell(booking) {
    if (depositThatComesBack(booking)) tellWhichWasCancelled(booking);
    else tell?.(booking);
  },
  waitsForFront: true,
});

/** What follows when a ride is over, or has lost its driver. */
const consequences: Record<RideEnding, Consequence> = {
  completed: { lead: id => leadToRating(id, 'rideEnded') },
  completedBehindCode: {
    lead: id => leadToRating(id, 'otherRideEnded'),
    tell: () => showToast(texts.OtherRideIsOver, { tone: 'info', durationMs: 5000 }),
  },
  calledOff: { lead: leadHome },
  calledOffAside: { lead: resetIds },
  // Home's sheet says what has happened, and what it costs.
  cancelled: lost({ lead: offerAnotherRide }),
  parcelCancelled: lost({ lead: offerAnotherRide, tell: tellCancelled }),
  legCancelled: lost({ lead: id => returnToJourney('open', id), tell: tellCancelled }),
  cancelledLongAgo: lost({ lead: id => returnHome(id, 'driver_cancelled'), tell: tellWhichWasCancelled }),
  cancelledAside: { lead: resetIds, tell: tellWhichWasCancelled },
  givenBack: { lead: id => searchOn(id) },
  givenBackUnheard: { lead: goOnWithoutDriver },
  givenBackAside: { lead: goOnWithoutDriver },
};

async function goOnWithoutDriver(bookingId: string) {
  const isAnybodyAsked = await goOnAsTold(bookingId);
  if (!isAnybodyAsked) leaveRide('nobodyAsked', bookingId);
}

/** The only way off the ride screen. A ride that was left already isn't left again. */
export function leaveRide(reason: LeaveReason, bookingId: string) {
  const state = store.getState();
  if (!selectActiveBookingIds(state).includes(bookingId)) return;
  const { lead, tell, waitsForFront } = consequences[endingOf(state, bookingId, reason)];
  const booking = selectBookingDetailsWithId(state, bookingId);
  if (waitsForFront && isFrontTaken()) {
    tellCancelled(booking);
    return void leadRider('rideCancelled', { bookingId, to: () => leaveRide(reason, bookingId) });
  }
  lead(bookingId);
  if (booking) tell?.(booking);
}
