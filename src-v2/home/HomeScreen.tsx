import { View } from 'react-native';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { Profiler } from '@/app/launch/Profiler';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { useAppIconReconcile } from '@/config/app-icon/use-app-icon-reconcile';
import { selectTabs } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { RunningRidePill } from '@/ride/trip/pill/RunningRidePill';
import { HomeScreenView } from './HomeScreenView';
import { HomeMap } from './map/HomeMap';
import { NavigationButtonOverlay } from './map/NavigationButtonOverlay';
import { NearbyVehicles } from './map/NearbyVehicles';
import { RiderAtHome } from './RiderAtHome';
import { useTabBar } from './tabs/use-tab-bar';
import { useForegroundFlowStatusRecheck } from './use-foreground-flow-status-recheck';
import { useStageChanges } from './use-stage-changes';
import { WayToJourney } from './WayToJourney';

/** Limits the recheck of the ride's state: only during this search can a driver have been found meanwhile. */
const selectIsLookingForDriver = (state: AppState) =>
  selectBottomSheetStage(state) === BottomSheetStage.LookingForRides;

/** The map marks stations where the app sells tickets, while no ride is being put together. */
const selectShowsStations = (state: AppState) =>
  selectBottomSheetStage(state) === BottomSheetStage.Home && selectTabs(state).includes('TicketsTab');

const NearbyStations = lazyHelper('The stations around the rider are not shown:', async () => {
  await new Promise<void>(whenLaunchSettled);
  return (await import('./map/NearbyStations')).NearbyStations;
});

/** What lies over the home map. */
function HomeLayers() {
  useStageChanges();
  useTabBar();
  useAppIconReconcile();
  useForegroundFlowStatusRecheck({ enabled: useAppSelector(selectIsLookingForDriver) });
  const hasStations = useAppSelector(selectShowsStations);
  return (
    <>
      <NearbyVehicles />
      {hasStations && <NearbyStations />}
      <NavigationButtonOverlay />
      <HomeScreenView />
      <RunningRidePill />
      <WayToJourney />
    </>
  );
}

/** The screen in which a ride is put together: one map, and one sheet over it. */
function HomeScreen() {
  return (
    <View style={tailwind.style('flex-1 overflow-hidden')}>
      <RiderAtHome>
        <HomeMap>
          <HomeLayers />
        </HomeMap>
      </RiderAtHome>
    </View>
  );
}

/** The home screen, which tells how long its first render took. */
export const ProfiledHomeScreen = () => (
  <Profiler componentName="HomeScreen">
    <HomeScreen />
  </Profiler>
);
