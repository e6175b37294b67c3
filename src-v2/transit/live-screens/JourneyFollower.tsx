import { Fragment, useEffect, useEffectEvent, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { mayGetThroughLater } from '@/app/http/api-error';
import { lazyPart } from '@/app/routes/lazy-screen';
import { navigationRef } from '@/app/routes/navigation-ref';
import { selectAppState, selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { useOverTime } from '@/app/time/use-over-time';
import { addUnderWay } from '@/auth/session/under-way';
import { selectAppConfig } from '@/config/selectors';
import { defineTexts } from '@/i18n/define-texts';
import { type LegRideEnd, legRideSettled, type MultimodalProps } from '@/ride/journey-leg';
import { shownTrip, tripInFront } from '@/ride/shown-trip';
import {
  selectIsJourneyOver,
  selectJourneyStatus,
  selectJourneysUnderWay,
} from '../journey/journey-selectors';
import { journeyActions } from '../journey/journey-slice';
import { journeyStageOf } from '../journey/journey-stage';
import { selectLiveJourney } from '../journey/live-journey-slice';
import { getOrder } from '../legs/leg-order';
import { completeJourney, leadFromJourney } from '../live/engine/handlers/complete-journey';
import { skipRide } from '../live/engine/handlers/leg-change';
import { journeyActionsFor, refreshStoredJourney } from '../live/engine/journey-actions';
import { type JourneyTracker, trackerOf } from '../live/engine/tracking/journey-tracker';
import {
  useJourneyNotificationSync,
  useJourneyRefresh,
  useLegSources,
} from '../live/engine/tracking/use-journey-refresh';
import { useRiderLocation } from '../live/engine/tracking/use-rider-location';
import { journeyLeft } from '../live/followed-journey';
import { hasTravelled, isDriverComing, phaseOf, whatFollows } from '../live/journey-end';
import { fetchTickets } from '../tickets/use-ticket-data';
import { PopupDismissalTracker, rideCompletePopupId } from './popups/popup-dismissal-tracker';

const TicketSheet = lazyPart(async () => (await import('../ticket-screens/TicketSheet')).TicketSheet);

const texts = defineTexts({ JourneyInProgress: 'Journey in progress' });

const isUnderWay = (state: AppState, journeyId: string | null) =>
  journeyStageOf(selectJourneyStatus(state, journeyId)) === 'underWay';

addUnderWay(
  state =>
    state.session.isOnJourney && isUnderWay(state, selectLiveJourneyId(state)) && texts.JourneyInProgress,
);

/** Applies the end of a leg's ride to the journey, once the rider is back from the ride screens. */
async function settleRide(
  { journeyId }: JourneyTracker,
  { currentLegOrder, isLastMile }: MultimodalProps,
  end: LegRideEnd,
) {
  const actions = journeyActionsFor(journeyId);
  dispatch(legRideSettled());
  dispatch(journeyActions.setJourneyRefreshFlag({ id: journeyId, payload: true }));
  if (end === 'skipped') await skipRide({ journeyId, actions }, currentLegOrder);
  if (end === 'expired') await actions.renewRide(getOrder(currentLegOrder));
  if (end !== 'completed') return;
  PopupDismissalTracker.dismiss(rideCompletePopupId(journeyId, currentLegOrder));
  void actions.markLegComplete(currentLegOrder);
  // `completeJourney` has already told the rider of a failure. The overview lets them try again.
  if (isLastMile) await completeJourney({ journeyId, actions }).catch(() => undefined);
}

function Following({ journeyId }: { journeyId: string }) {
  const tracker = trackerOf(journeyId);
  useEffect(() => tracker.start(), [tracker]);
  useJourneyRefresh(tracker);
  useLegSources(tracker);
  useRiderLocation(tracker);
  useJourneyNotificationSync(journeyId, tracker.getLegs);

  const { multimodalProps, end } = useAppSelector(state => state.journeyLegRide);
  const settle = useEffectEvent((how: LegRideEnd) => {
    if (multimodalProps?.journeyId === journeyId) void settleRide(tracker, multimodalProps, how);
  });
  useEffect(() => end && settle(end), [end]);
  return null;
}

const routeInFront = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined);
const isAtJourneys = () => ['liveTab_homeScreen', 'liveJourneyDetail'].includes(routeInFront() ?? '');

/** Whether the journey's steps are in front, and not a ride that has come to the same tab. */
const isJourneyInFront = (journeyId: string) =>
  journeyId ===
  (routeInFront() === 'liveJourneyDetail' ? selectLiveJourneyId(store.getState()) : tripInFront()?.journey);

const isOver = (journeyId: string) => phaseOf(store.getState(), journeyId) === 'over';

/** Ends a journey at the backend, which would otherwise name it again after each start. */
async function endAtBackend(journeyId: string) {
  // The rider may have set out, or bought another ticket, since the journey was stored.
  await refreshStoredJourney(journeyId);
  if (!isOver(journeyId) || !isUnderWay(store.getState(), journeyId)) return;
  await journeyActionsFor(journeyId).completeJourney();
  await refreshStoredJourney(journeyId);
}

/**
 * Asks what has become of a rider who should have arrived, and didn't look at the journey on the
 * way: the gates tell the backend alone. While a driver comes, the journey waits for them, and is
 * asked about until they are gone.
 */
function useNewsOfArrival(journeyId: string) {
  const refresh = () =>
    void quietly('The journey was not loaded again:', () => refreshStoredJourney(journeyId));
  const ask = useEffectEvent(refresh);
  const isAsked = useOverTime(
    state =>
      selectAppState(state) === 'active' &&
      selectLiveJourney(state, journeyId).stage !== 'begun' &&
      whatFollows(state, journeyId).isAsked,
  );
  useEffect(() => {
    if (isAsked) ask();
  }, [isAsked]);
  const isDriverAwaited = useOverTime(
    state => phaseOf(state, journeyId) === 'past' && isDriverComing(state, journeyId),
  );
  useRetryWhile(isDriverAwaited, refresh);
}

/**
 * Ends a journey that the rider has put away with their phone, as everybody does.
 * Asks the backend until it answers.
 */
function EndByItself({ journeyId }: { journeyId: string }) {
  useNewsOfArrival(journeyId);
  const isDone = useOverTime(state => phaseOf(state, journeyId) === 'over');
  const [isUnanswered, setIsUnanswered] = useState(false);
  const end = async () => {
    const isInFront = isJourneyInFront(journeyId);
    const isAnswered = await endAtBackend(journeyId).then(
      () => true,
      error => !mayGetThroughLater(error),
    );
    setIsUnanswered(!isAnswered);
    if (!isAnswered || !isOver(journeyId)) return;
    journeyLeft(journeyId, 'ranOut');
    // Its tickets count as used.
    void fetchTickets();
    // A ride may have come meanwhile.
    if (isInFront && isAtJourneys() && !shownTrip(store.getState()))
      leadFromJourney(journeyId, hasTravelled(store.getState(), journeyId));
  };
  const begin = useEffectEvent(() => void end());
  useEffect(() => (isDone ? begin() : undefined), [isDone]);
  useRetryWhile(isDone && isUnanswered, () => void end());
  return null;
}

/** Also those that the rider has left for another one are to end. */
const selectUnended = (state: AppState) =>
  [...new Set([selectLiveJourneyId(state), ...selectJourneysUnderWay(state).map(each => each.journeyId)])]
    .filter(Boolean)
    .join();

/**
 * Follows the rider's journey above all screens, so that it is tracked and reported
 * once whichever of them is open.
 */
export function JourneyFollower() {
  const journeyId = useAppSelector(selectLiveJourneyId);
  const isTracked = useOverTime(
    state =>
      !!journeyId &&
      selectAppConfig(state).flowConfig.enableLiveTracking &&
      selectLiveJourney(state, journeyId).stage === 'begun' &&
      // Whoever takes out their phone the next day is on no leg of it.
      phaseOf(state, journeyId) !== 'over',
  );
  const isOver = useAppSelector(state => selectIsJourneyOver(state, journeyId));
  const unended = useAppSelector(selectUnended);
  useEffect(() => {
    if (!isOver || !journeyId) return;
    journeyLeft(journeyId, 'over');
    // The journey was ended elsewhere, and its tickets count as used.
    void fetchTickets();
  }, [isOver, journeyId]);
  return (
    <>
      {unended.split(',').map(id => id && <EndByItself key={id} journeyId={id} />)}
      {journeyId && !isOver && (
        <Fragment key={journeyId}>
          {isTracked && <Following journeyId={journeyId} />}
          {/* Above all screens, the code stays before the gate's reader while a ride
              comes to the trips tab or leaves it. */}
          <TicketSheet journeyId={journeyId} />
        </Fragment>
      )}
    </>
  );
}
