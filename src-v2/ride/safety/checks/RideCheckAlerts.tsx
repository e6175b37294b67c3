/*
 * Links a booking's ride checks to the one check type that the session holds, and draws the modal
 * if that type has an alert. One effect loads the checks or looks for added charges, a second
 * writes the due type to the session, and the render reads that type back as `kind`. Closing the
 * alert hands the kind to the booking's checks and then empties the session's type.
 */
import { useEffect } from 'react';
import { useHoldFront } from '@/app/routes/hold-front';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { RideChecksType } from '@/app/session/session-enums';
import { selectRideCheckBookingId, selectRideChecksType } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { selectFeatureFlags } from '@/config/selectors';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { warmUpPosition } from '@/safety/sos/sos-position';
import { selectIsSosRunning, selectSos } from '@/safety/sos/sos-slice';
import { checkAddedCharges, dueRideCheck, handleRideChecksBannerPopup, loadRideChecks } from './ride-checks';
import { getRideData, SafetyAlertModal } from './SafetyAlertModal';

/** Keeps the booking's checks, makes the due one the session's, and shows those that are alerts. */
export function RideCheckAlerts({ bookingId }: { bookingId: string }) {
  const { booking, ride } = useRide(bookingId);
  const checks = useAppSelector(state => selectBookingWithId(state, bookingId).rideChecks);
  const showACRidePopup = useAppSelector(state => selectFeatureFlags(state).showACRidePopup);
  const raised = useAppSelector(selectRideChecksType);
  // A check raised without a booking id counts as this booking's. With 'B2' stored and 'B1' shown,
  // `kind` is None, although `raised` still names the other ride's check.
  const isAboutOther = (useAppSelector(selectRideCheckBookingId) ?? bookingId) !== bookingId;
  const kind = isAboutOther ? RideChecksType.None : raised;
  const isInFront = useIsInFront();
  // Without checks the load runs; when they arrive, `checks` changes and the effect runs again,
  // this time for the added charges.
  useEffect(() => {
    if (booking && checks) checkAddedCharges(booking, checks);
    else if (booking) loadRideChecks(booking);
  }, [booking, checks]);

  const isInProgress = ride?.status === 'INPROGRESS';
  const isBeforeStart =
    !!ride && !isInProgress && ['CONFIRMED', 'TRIP_ASSIGNED'].includes(booking?.status ?? '');
  const due = checks
    ? dueRideCheck(checks, { isBeforeStart, isInProgress, showACRidePopup })
    : RideChecksType.None;
  const hasAskedForHelp = useAppSelector(
    state => selectIsSosRunning(state) && selectSos(state).rideId === ride?.id,
  );
  const wanted = getRideData(kind);
  // An alert that offers help is settled once the booking is over or an SOS runs for this very
  // ride. An SOS for another ride leaves it standing.
  const isSettled = wanted?.offersHelp
    ? isBookingOver(booking?.status) || hasAskedForHelp
    : // A start code that expired just as a driver took the ride.
      kind === RideChecksType.OtpRideExpired && !!ride;
  const alert = isSettled ? undefined : wanted;
  // `due !== kind` ends the cycle: after the dispatch the session holds `due` for this booking, so
  // the next run has nothing to write. If a settled alert has no successor, `due` is None and
  // clears it.
  useEffect(() => {
    // A check of the fare never replaces an alert, be it about another ride. One
    // that is settled doesn't come back.
    if ((isSettled || !getRideData(raised)) && due !== kind)
      dispatch(sessionActions.setRideCheckType(due, bookingId));
    if (alert?.offersHelp) warmUpPosition();
  }, [alert, due, isSettled, kind, raised, bookingId]);

  // Held just while a help alert is really on screen, so a rider on another screen isn't held up
  // by it.
  useHoldFront(isInFront && !!alert?.offersHelp);

  function handleRideChecksPopup() {
    // The modal's own close also ends up here, so this guard is what keeps an expired ride's alert
    // open.
    if (!alert?.dismissable) return;
    handleRideChecksBannerPopup(bookingId, kind);
    dispatch(sessionActions.setRideCheckType(RideChecksType.None));
  }
  return (
    alert &&
    isInFront && (
      <AnimatedModal visible onClose={handleRideChecksPopup}>
        <SafetyAlertModal kind={kind} bookingId={bookingId} onClose={handleRideChecksPopup} />
      </AnimatedModal>
    )
  );
}
