import { navigate } from '@/app/routes/navigate';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectJourneyStatus, selectLatestInprogressJourneyId } from '@/transit/journey/journey-selectors';

const OVER: readonly (string | undefined)[] = [
  'FEEDBACK_PENDING',
  'COMPLETED',
  'CANCELLED',
  'EXPIRED',
  'FAILED',
];

/** The way to the journey under way. Nothing while there is none, or where journeys aren't followed. */
export function useLiveJourneyCard() {
  const journeyId = useAppSelector(
    state => selectLiveJourneyId(state) ?? selectLatestInprogressJourneyId(state),
  );
  // Only a finished journey hides the card: offline, the last known status can be one from before the start.
  const isOver = useAppSelector(
    state => !!journeyId && OVER.includes(selectJourneyStatus(state, journeyId) ?? undefined),
  );
  const isFollowed = useAppSelector(selectAppConfig).flowConfig.enableLiveTracking;
  if (isOver || !journeyId || !isFollowed) return undefined;
  return {
    onPress() {
      dispatch(sessionActions.setLiveJourneyId(journeyId));
      navigate('liveTab_homeScreen', { showsJourney: true });
    },
  };
}
