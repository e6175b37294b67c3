import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { resetIds } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { isLongEnded, stageOf } from '@/booking/rides';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { getRideAppliedOffer } from '@/offers/fares/offer-fares';
import { recordCompletedTrips } from '@/places/memory/record-completed-trips';
import { incrementPreferenceRideCountByPickup } from '@/places/pickup-preferences/rider-preferences';
import { isStartCodeOnScreen } from '../../shown-trip';
import { isSosRunning } from '../../sos-running';
import { leaveRide } from '../leaving/leave-ride';
import type { LeaveReason } from '../leaving/ride-ending';
import { learnRides } from '../news/learn-rides';
import { selectIsSilentReallocationActive } from '../reallocation/silent-reallocation';
import { stopSharing } from '../sharing/stop-sharing';
import { successorOf } from './better-driver-slice';
import { isNightRide, rideCompletedDetails } from './completed-ride';

/** The car stands still for a moment before the rating comes. */
const RATING_DELAY_MS = 150;

const rideEvents = { INPROGRESS: 'VR_USER_RIDE_STARTED', NEW: 'VR_FS_DRIVER_ASSIGNMENT' } as const;

function noteCompletion(booking: BookingAPIEntity, ride: RideAPIEntity | undefined) {
  const details = rideCompletedDetails(booking, ride);
  logger.logDebug(`[RideConfirmed] Ride completed -> ${JSON.stringify(details)}`, 'RideConfirmed');
  logEvent('VR_RIDER_RIDE_COMPLETED', details);
  if (isNightRide(booking)) logEvent('VR_USER_NIGHT_RIDE_COMPLETED', details);
  void stopSharing(booking.id, 'completed');
  // The booking also tells of an SOS that was a mere call for help. The rating mustn't wait for that one.
  if (ride && isSosRunning(store.getState(), booking.id))
    void quietly('The ride’s reports are not known:', async () =>
      (await import('@/safety/sos/sos-commands')).noteReportsOf(ride.id),
    );
  void recordCompletedTrips([booking]);
}

/** The booking stays open for the next driver, who is looked for, and the rider is to know. */
const isDriverLost = (booking: BookingAPIEntity) =>
  stageOf(booking) === 'searched' &&
  booking.rideList.length > 0 &&
  !selectIsSilentReallocationActive(store.getState(), booking.id);

/** Why the ride screen has to be left, once it has to. */
function reasonToLeave(booking: BookingAPIEntity): LeaveReason | undefined {
  const { status, cancellationReason } = booking;
  if (successorOf(store.getState(), booking)) return undefined;
  if (status === 'COMPLETED') return 'completed';
  if (status === 'REALLOCATED' || isDriverLost(booking)) return 'reallocated';
  if (status !== 'CANCELLED') return undefined;
  return cancellationReason?.source === 'ByUser' ? 'cancelled' : 'driverCancelled';
}

async function isNextRideFirst() {
  const { showRideFirst } = await import('../flow-status/resume-flow-status');
  return showRideFirst(quietly('No look for the next ride:', learnRides));
}

/**
 * Asks for the rating. Who hears of the ride's end late, after an SOS or with the phone put away, may have
 * the next car by now, and would take the stars for that one's: then they wait for a later start of the app.
 */
async function askForRating(booking: BookingAPIEntity, hasWaited: boolean, reason: LeaveReason) {
  const isLate = hasWaited || isLongEnded(booking);
  if (isLate && (await quietly('The next ride is not known:', isNextRideFirst))) resetIds(booking.id);
  else leaveRide(reason, booking.id);
}

/**
 * Does what a ride's progress asks for, up to leaving the ride screen. It works also while nothing is drawn.
 */
export function followRide(bookingId: string): () => void {
  let rideStatus: RideAPIEntity['status'];
  let isCompletionNoted = false;
  let isBehindCode = false;
  let isLeaving = false;
  let hasWaited = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const look = () => {
    const state = store.getState();
    const { bookingDetails: booking, rideId } = selectBookingWithId(state, bookingId);
    const ride = selectRideDetailsWithId(state, rideId);
    if (ride && ride.status !== rideStatus) {
      const hasJustStarted = rideStatus === 'NEW' && ride.status === 'INPROGRESS';
      rideStatus = ride.status;
      if (hasJustStarted && booking?.fromLocation)
        incrementPreferenceRideCountByPickup(booking.fromLocation, bookingId);
      const event = rideEvents[rideStatus as keyof typeof rideEvents];
      const offer = getRideAppliedOffer(ride.selectedOffers);
      if (event)
        logEvent(event, { rideStatus, bookingId, offerId: offer?.offerId, offerCode: offer?.offerCode });
    }

    const reason = booking && reasonToLeave(booking);
    // The next driver may have taken over this booking.
    isLeaving &&= !!reason;
    if (!reason || isLeaving) return;
    if (reason !== 'completed') {
      isLeaving = true;
      leaveRide(reason, bookingId);
      return;
    }
    // The rating waits until a running SOS has ended.
    isLeaving = !isSosRunning(state, bookingId);
    hasWaited ||= !isLeaving;
    if (!isCompletionNoted) {
      isCompletionNoted = true;
      // The next ride comes to the front in a moment, and this one is what the rider was looking at.
      isBehindCode = isStartCodeOnScreen();
      noteCompletion(booking, ride);
    }
    if (!isLeaving) return;
    logEvent('NAV_CROSS_TAB_POP_SCHEDULED', {
      target: 'HomeTab/reviewAndFeedback',
      delay_ms: RATING_DELAY_MS,
    });
    timer = setTimeout(
      () => void askForRating(booking, hasWaited, isBehindCode ? 'completedBehindCode' : reason),
      RATING_DELAY_MS,
    );
  };

  const stop = store.subscribe(look);
  look();
  return () => {
    stop();
    clearTimeout(timer);
  };
}
