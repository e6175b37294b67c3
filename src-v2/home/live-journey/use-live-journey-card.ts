import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig } from '@/config/selectors';
import { selectIsJourneyOver } from '@/transit/journey/journey-selectors';
import { journeyOpened, selectNextLiveJourneyId } from '@/transit/live/followed-journey';

/**
 * The way to the journey under way. Nothing while there is none, where journeys aren't followed, and beside
 * the pill of a ride: what the ride asks of the rider comes first.
 */
export function useLiveJourneyCard() {
  const journeyId = useAppSelector(state =>
    state.session.isOnJourney ? state.session.liveJourneyId : selectNextLiveJourneyId(state),
  );
  const isOver = useAppSelector(state => selectIsJourneyOver(state, journeyId));
  const hasRide = useAppSelector(state => selectRidesUnderWay(state).length > 0);
  const isFollowed = useAppSelector(selectAppConfig).flowConfig.enableLiveTracking;
  if (isOver || !journeyId || !isFollowed || hasRide) return undefined;
  return {
    onPress() {
      journeyOpened(journeyId);
      navigate('liveTab_homeScreen', { showsJourney: true });
    },
  };
}
