import { navigate } from '@/app/routes/navigate';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectJourneyStatus, selectLatestInprogressJourneyId } from '@/transit/journey/journey-selectors';

/** The way to the journey under way. Nothing while there is none. */
export function useLiveJourneyCard() {
  const journeyId = useAppSelector(
    state => selectLiveJourneyId(state) ?? selectLatestInprogressJourneyId(state),
  );
  const isUnderWay = useAppSelector(
    state => !!journeyId && selectJourneyStatus(state, journeyId) === 'INPROGRESS',
  );
  if (!isUnderWay || !journeyId) return undefined;
  return {
    onPress() {
      dispatch(sessionActions.setLiveJourneyId(journeyId));
      navigate('liveTab_homeScreen', { showsJourney: true });
    },
  };
}
