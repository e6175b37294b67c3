import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig, selectTabs } from '@/config/selectors';

const LiveJourneyPill = lazyHelper(
  'No way to the journey:',
  async () => (await import('@/transit/live/pieces/LiveJourneyPill')).LiveJourneyPill,
);

/** A pill on the home screen leads to the rider's journey where no live tab does: there is none, or it shows a ride. */
export function WayToJourney() {
  const hasRide = useAppSelector(state => selectRidesUnderWay(state).length > 0);
  const isNeeded = useAppSelector(
    state =>
      !!state.session.liveJourneyId &&
      state.session.bottomSheetStage === BottomSheetStage.Home &&
      selectAppConfig(state).flowConfig.enableLiveTracking &&
      (hasRide || !selectTabs(state).includes('LiveTab')),
  );
  return isNeeded && <LiveJourneyPill isOverRides={hasRide} />;
}
