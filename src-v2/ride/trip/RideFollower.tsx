import { useEffect, useState } from 'react';
import { usePush } from '@/app/push/use-push';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { resetIds } from '@/app/session/booking-flow-actions';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { useOverTime } from '@/app/time/use-over-time';
import { addUnderWay } from '@/auth/session/under-way';
import { isFarAhead, selectRidesUnderWay, selectRideToShow } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { defineTexts } from '@/i18n/define-texts';
import { settleRequest } from '../booking/confirm/settle-request';
import { DriverSearch } from '../lifecycle/driver-search/DriverSearch';
import { isTooOldToRate } from '../lifecycle/flow-status/rating-due';
import { hearOfRide } from '../lifecycle/news/hear-of-ride';
import { useNewsFromElsewhere } from '../lifecycle/news/learn-under-way';
import { keepNoDriverNotices } from '../lifecycle/news/no-driver-notice';
import { followRideNews } from '../lifecycle/news/ride-news';
import { useWhoRides } from '../lifecycle/news/use-who-rides';
import { useScheduledReallocationRecall } from '../lifecycle/reallocation/use-scheduled-reallocation-recall';
import { useSilentReallocationSwap } from '../lifecycle/reallocation/use-silent-reallocation-swap';
import { goOnStoppingSharing } from '../lifecycle/sharing/stop-sharing';
import { followRide } from '../lifecycle/updates/follow-ride';
import { askWhatWasMissed, takeRidePush } from '../lifecycle/updates/ride-pushes';
import { useBookingDetailsOnStatusChange } from '../lifecycle/updates/use-booking-details-on-status-change';
import { isRideOnScreen } from '../shown-trip';
import { isDoneBesidesRating } from '../sos-running';
import { useBetterDriverSwap } from './better-driver/use-better-driver-swap';
import { selectHasCall } from './call/in-app/call-slice';

const RideCalls = lazyHelper<{ front: string | null }>(
  'The driver can’t ring in the app:',
  async () => (await import('./call/in-app/RideCalls')).RideCalls,
);

const texts = defineTexts({ StepFindingDriver: 'Looking for a driver' });

addUnderWay(state => selectRidesUnderWay(state).length > 0 && 'RideInProgress');
addUnderWay(state => state.session.isSearchRunning && texts.StepFindingDriver);

/** Keeps one ride up to date, and does what its progress asks for. */
function FollowedRide({ bookingId }: { bookingId: string }) {
  useBookingDetailsOnStatusChange(bookingId);
  useWhoRides(bookingId);
  useSilentReallocationSwap({ bookingId });
  useBetterDriverSwap(bookingId);
  useEffect(() => followRide(bookingId), [bookingId]);
  usePush(message => void takeRidePush(bookingId, message));
  return null;
}

/**
 * Puts away a ride whose rating nobody asks for any more. Otherwise it would stay in front of the next ride.
 */
function OldRide({ bookingId }: { bookingId: string }) {
  const isTooOld = useOverTime(state => {
    const booking = selectBookingDetailsWithId(state, bookingId);
    // Whoever is looking at it is led home first.
    return (
      !!booking &&
      isDoneBesidesRating(state, bookingId) &&
      isTooOldToRate(booking) &&
      !isRideOnScreen(bookingId)
    );
  });
  useEffect(() => {
    if (isTooOld) resetIds(bookingId);
  }, [isTooOld, bookingId]);
  return null;
}

/** Doesn't follow a completed ride that only waits for its rating, unless an SOS is still running. */
function RideUnlessDone({ bookingId }: { bookingId: string }) {
  const [isDone] = useState(() => isDoneBesidesRating(store.getState(), bookingId));
  return (
    <>
      {!isDone && <FollowedRide bookingId={bookingId} />}
      <OldRide bookingId={bookingId} />
    </>
  );
}

const followedIdsOf = (state: AppState) =>
  selectActiveBookingIds(state)
    .filter(id => {
      const booking = selectBookingDetailsWithId(state, id);
      return !booking || !isFarAhead(booking);
    })
    .join();

/**
 * The ride that was opened last; once the rider has arrived, any other that is under way. One that was
 * cancelled stays in front until it is left, since another driver's booking may take its place.
 */
function frontOf(state: AppState) {
  const id = selectBookingId(state);
  const isOver = selectBookingDetailsWithId(state, id)?.status === 'COMPLETED';
  return (isOver && selectRidesUnderWay(state)[0]) || (selectRideToShow(state, id) ?? null);
}

function FollowedRides() {
  const followedIds = useOverTime(followedIdsOf);
  const front = useOverTime(frontOf);
  useEffect(() => {
    const state = store.getState();
    if (selectBookingId(state) !== front) changeRider.setBookingId(front);
  }, [front]);
  useEffect(followRideNews, []);
  useEffect(askWhatWasMissed, []);
  return (
    <>
      {followedIds.split(',').map(id => id && <RideUnlessDone key={id} bookingId={id} />)}
      <RideCalls front={front} />
    </>
  );
}

/**
 * Follows the search for a driver and each ride that is under way or about to be, above all screens, so that
 * the rider learns of what happens wherever they are. Screens read the stores.
 */
export function RideFollower() {
  // A call with the driver can outlast the ride, and needs its screen.
  const isNeeded = useAppSelector(state => selectActiveBookingIds(state).length > 0 || selectHasCall(state));
  useScheduledReallocationRecall();
  useNewsFromElsewhere();
  usePush(hearOfRide);
  useEffect(goOnStoppingSharing, []);
  useEffect(keepNoDriverNotices, []);
  return (
    <>
      <DriverSearch settleRequest={settleRequest} />
      {isNeeded && <FollowedRides />}
    </>
  );
}
