import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig, selectTabs } from '@/config/selectors';
import { shownTrip } from '@/ride/shown-trip';

const LiveJourneyPill = lazyHelper(
  'No way to the journey:',
  async () => (await import('@/transit/live-screens/pieces/LiveJourneyPill')).LiveJourneyPill,
);

function selectPlace(state: AppState) {
  const { isOnJourney, bottomSheetStage } = state.session;
  const isFollowed = selectAppConfig(state).flowConfig.enableLiveTracking;
  if (!isOnJourney || !isFollowed || bottomSheetStage !== BottomSheetStage.Home) return undefined;
  if (selectRidesUnderWay(state).length > 0) return 'overRides';
  // During an SOS, a ride that is over stays there.
  const isBehindRide = !!shownTrip(state)?.ride;
  return isBehindRide || !selectTabs(state).includes('LiveTab') ? 'alone' : undefined;
}

/**
 * A pill on the home screen leads to the rider's journey where no live tab does:
 * there is none, or it shows a ride.
 */
export function WayToJourney() {
  const place = useAppSelector(selectPlace);
  return place && <LiveJourneyPill isOverRides={place === 'overRides'} />;
}
