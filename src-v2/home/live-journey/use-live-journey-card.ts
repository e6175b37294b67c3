import { navigate } from '@/app/routes/navigate';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectIsJourneyOver } from '@/transit/journey/journey-selectors';
import { selectNextLiveJourneyId } from '@/transit/live/engine/tracking/live-journey-slice';

/** The way to the journey under way. Nothing while there is none, or where journeys aren't followed. */
export function useLiveJourneyCard() {
  const journeyId = useAppSelector(state => selectLiveJourneyId(state) ?? selectNextLiveJourneyId(state));
  const isOver = useAppSelector(state => selectIsJourneyOver(state, journeyId));
  const isFollowed = useAppSelector(selectAppConfig).flowConfig.enableLiveTracking;
  if (isOver || !journeyId || !isFollowed) return undefined;
  return {
    onPress() {
      dispatch(sessionActions.setLiveJourneyId(journeyId));
      navigate('liveTab_homeScreen', { showsJourney: true });
    },
  };
}
