import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig, selectTabs } from '@/config/selectors';

const LiveJourneyPill = lazyHelper(
  'No way to the journey:',
  async () => (await import('@/transit/live/pieces/LiveJourneyPill')).LiveJourneyPill,
);

/** Where the tab bar has no live tab, a pill on the home screen leads to the rider's journey. */
export function WayToJourney() {
  const isNeeded = useAppSelector(
    state =>
      !!state.session.liveJourneyId &&
      state.session.bottomSheetStage === BottomSheetStage.Home &&
      selectAppConfig(state).flowConfig.enableLiveTracking &&
      !selectTabs(state).includes('LiveTab') &&
      selectRidesUnderWay(state).length === 0,
  );
  return isNeeded && <LiveJourneyPill />;
}
