import { Fragment, useEffect, useEffectEvent, useState } from 'react';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { mayGetThroughLater } from '@/app/http/api-error';
import { lazyPart } from '@/app/routes/lazy-screen';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useOverTime } from '@/app/time/use-over-time';
import { addUnderWay } from '@/auth/session/under-way';
import { selectAppConfig } from '@/config/selectors';
import { tellFailure } from '@/design/toast/tell-failure';
import { defineTexts } from '@/i18n/define-texts';
import { type LegRideEnd, legRideSettled, type MultimodalProps } from '@/ride/journey-leg';
import {
  selectIsJourneyOver,
  selectJourneyStatus,
  selectJourneyWithId,
} from '../../../journey/journey-selectors';
import { journeyActions } from '../../../journey/journey-slice';
import { journeyStageOf } from '../../../journey/journey-stage';
import { getOrder } from '../../../legs/leg-order';
import { fetchTickets } from '../../../tickets/list/use-ticket-data';
import { ticketEndOf } from '../../../tickets/ticket-status';
import { PopupDismissalTracker, rideCompletePopupId } from '../../screens/popups/popup-dismissal-tracker';
import { completeJourney } from '../handlers/complete-journey';
import { journeyActionsFor, refreshStoredJourney } from '../journey-actions';
import { type JourneyTracker, trackerOf } from './journey-tracker';
import { liveJourneyActions, selectLiveJourney } from './live-journey-slice';
import { stopFollowing } from './stop-following';
import { useJourneyNotificationSync, useJourneyRefresh, useLegSources } from './use-journey-refresh';
import { useRiderLocation } from './use-rider-location';

const TicketSheet = lazyPart(async () => (await import('../../../tickets/TicketSheet')).TicketSheet);

const texts = defineTexts({ JourneyInProgress: 'Journey in progress' });

const isUnderWay = (state: AppState, journeyId: string | null) =>
  journeyStageOf(selectJourneyStatus(state, journeyId)) === 'underWay';

addUnderWay(state => isUnderWay(state, selectLiveJourneyId(state)) && texts.JourneyInProgress);

const HOUR_MS = 3_600_000;
/**
 * How long a journey is still followed after its last ticket has run out. Without
 * a network the backend doesn't know that the rider has set out in time.
 */
const FOLLOWED_MS = { notBegun: 3 * HOUR_MS, underWay: 24 * HOUR_MS };

/** Whether nobody can be on that journey any more. Where no ticket tells an end, the planned one counts. */
function hasRunOut(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  if (!journey) return false;
  const ticketEnds = journey.legs.flatMap(leg => ticketEndOf(leg) ?? []);
  const plannedEnd =
    Date.parse(journey.startTime ?? journey.createdAt) + (journey.estimatedDuration ?? 0) * 1000;
  const end = ticketEnds.length > 0 ? Math.max(...ticketEnds) : plannedEnd;
  return serverNow() > end + FOLLOWED_MS[isUnderWay(state, journeyId) ? 'underWay' : 'notBegun'];
}

/** Applies the end of a leg's ride to the journey, once the rider is back from the ride screens. */
async function settleRide(
  { journeyId, getLegs }: JourneyTracker,
  { currentLegOrder, isLastMile }: MultimodalProps,
  end: LegRideEnd,
) {
  const actions = journeyActionsFor(journeyId);
  dispatch(legRideSettled());
  dispatch(journeyActions.setJourneyRefreshFlag({ id: journeyId, payload: true }));
  if (end === 'skipped' && !(await actions.skipJourneyLeg(currentLegOrder)))
    tellFailure('UnabletoperformtheactionPleasetryagain');
  if (end === 'expired') await actions.renewRide(getOrder(currentLegOrder));
  if (end !== 'completed') return;
  PopupDismissalTracker.dismiss(rideCompletePopupId(journeyId, currentLegOrder));
  void actions.markLegComplete(currentLegOrder);
  // `completeJourney` has already told the rider of a failure. The overview lets them try again.
  if (isLastMile) await completeJourney({ journeyId, actions, allLegs: getLegs() }).catch(() => undefined);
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

/** Follows a journey no more that the rider isn't on. The app may have started on it. */
function giveUp(journeyId: string) {
  stopFollowing(journeyId);
  const isShown = navigationRef.getCurrentRoute()?.name === 'liveTab_homeScreen';
  if (isShown && !selectLiveJourneyId(store.getState())) navigate('homeTab_homeScreen');
}

/** Ends a journey at the backend, which would otherwise name it again after each start. */
async function endOldJourney(journeyId: string) {
  // The rider may have set out, or bought another ticket, since the journey was stored.
  await refreshStoredJourney(journeyId);
  if (!hasRunOut(store.getState(), journeyId) || !isUnderWay(store.getState(), journeyId)) return;
  await journeyActionsFor(journeyId).completeJourney();
  await refreshStoredJourney(journeyId);
}

function EndWithTickets({ journeyId }: { journeyId: string }) {
  const isOld = useOverTime(state => hasRunOut(state, journeyId));
  const [isUnanswered, setIsUnanswered] = useState(false);
  const end = async () => {
    const isAnswered = await endOldJourney(journeyId).then(
      () => true,
      error => !mayGetThroughLater(error),
    );
    setIsUnanswered(!isAnswered);
    if (isAnswered && hasRunOut(store.getState(), journeyId))
      dispatch(liveJourneyActions.setWasLeft({ id: journeyId, payload: true }));
  };
  const begin = useEffectEvent(() => void end());
  useEffect(() => (isOld ? begin() : undefined), [isOld]);
  useRetryWhile(isOld && isUnanswered, () => void end());
  return null;
}

/** Follows the rider's journey above all screens, so that it is tracked and reported once whichever of them is open. */
export function JourneyFollower() {
  const journeyId = useAppSelector(selectLiveJourneyId);
  const isWanted = useAppSelector(
    state =>
      selectAppConfig(state).flowConfig.enableLiveTracking && selectLiveJourney(state, journeyId).isFollowed,
  );
  const isOver = useAppSelector(state => selectIsJourneyOver(state, journeyId));
  useEffect(() => {
    if (!isOver || !journeyId) return;
    stopFollowing(journeyId);
    // It was ended elsewhere, and its tickets count as used.
    void fetchTickets();
  }, [isOver, journeyId]);
  const wasLeft = useAppSelector(state => !!selectLiveJourney(state, journeyId).wasLeft);
  useEffect(() => {
    if (wasLeft && journeyId) giveUp(journeyId);
  }, [wasLeft, journeyId]);
  if (!journeyId || isOver || wasLeft) return null;
  return (
    <Fragment key={journeyId}>
      <EndWithTickets journeyId={journeyId} />
      {isWanted && <Following journeyId={journeyId} />}
      {/* Above all screens, the code stays before the gate's reader while a ride comes to the trips tab or leaves it. */}
      <TicketSheet journeyId={journeyId} />
    </Fragment>
  );
}
