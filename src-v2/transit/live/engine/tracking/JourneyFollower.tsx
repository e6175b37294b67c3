import { Fragment, useEffect, useEffectEvent, useState } from 'react';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { mayGetThroughLater } from '@/app/http/api-error';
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
import { convertJourneyToJourneyInfoResp } from '../../../journey/journey-record';
import {
  selectIsJourneyOver,
  selectJourneyStatus,
  selectJourneyWithId,
} from '../../../journey/journey-selectors';
import { journeyActions } from '../../../journey/journey-slice';
import { fetchTickets } from '../../../tickets/list/use-ticket-data';
import { getTicketStatus } from '../../../tickets/ticket-status';
import { PopupDismissalTracker, rideCompletePopupId } from '../../screens/popups/popup-dismissal-tracker';
import { completeJourney } from '../handlers/complete-journey';
import { journeyActionsFor, refreshStoredJourney } from '../journey-actions';
import { type JourneyTracker, trackerOf } from './journey-tracker';
import { selectLiveJourney } from './live-journey-slice';
import { stopFollowing } from './stop-following';
import { useJourneyNotificationSync, useJourneyRefresh, useLegSources } from './use-journey-refresh';
import { useRiderLocation } from './use-rider-location';

const texts = defineTexts({ JourneyInProgress: 'Journey in progress' });

addUnderWay(
  state => selectJourneyStatus(state, selectLiveJourneyId(state)) === 'INPROGRESS' && texts.JourneyInProgress,
);

/**
 * How long a journey is still followed after its tickets have expired.
 * Without a network the backend doesn't know that the rider boarded in time.
 */
const LONGEST_RIDE_MS = 3 * 3_600_000;

/** Whether a journey that hasn't begun needn't be followed further, as its tickets have expired. */
function haveTicketsRunOut(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  if (!journey || journey.status === 'INPROGRESS') return false;
  return (
    getTicketStatus(convertJourneyToJourneyInfoResp(journey), serverNow() - LONGEST_RIDE_MS) === 'expired'
  );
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

/** The rider may have set out since the journey was stored, so the backend is asked before it is given up. */
function EndWithTickets({ journeyId }: { journeyId: string }) {
  const haveRunOut = useOverTime(state => haveTicketsRunOut(state, journeyId));
  const [isUnknown, setIsUnknown] = useState(false);
  const check = async () => {
    const isAnswered = await refreshStoredJourney(journeyId).then(
      () => true,
      error => !mayGetThroughLater(error),
    );
    setIsUnknown(!isAnswered);
    if (isAnswered && haveTicketsRunOut(store.getState(), journeyId)) stopFollowing(journeyId);
  };
  const begin = useEffectEvent(() => void check());
  useEffect(() => (haveRunOut ? begin() : undefined), [haveRunOut]);
  useRetryWhile(haveRunOut && isUnknown, () => void check());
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
  if (!journeyId || isOver) return null;
  return (
    <Fragment key={journeyId}>
      <EndWithTickets journeyId={journeyId} />
      {isWanted && <Following journeyId={journeyId} />}
    </Fragment>
  );
}
