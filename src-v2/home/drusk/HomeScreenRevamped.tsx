/*
 * Builds the public transport home: a map at the back, a sheet sized to the measured screen, and
 * the ride pill and other overlays on top. The rider's restriction is read from the store, handed
 * to the sheet and also copied into the home's own slice. The map counts as covered unless the
 * slice's map mode is 'header'.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Profiler } from '@/app/launch/Profiler';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useAppIconReconcile } from '@/config/app-icon/use-app-icon-reconcile';
import { MapProvider } from '@/maps/MapProvider';
import { MAP_BEFORE_RIDE } from '@/maps/map-slice';
import { RunningRidePill } from '@/ride/trip/pill/RunningRidePill';
import { selectRestriction } from '../gate/select-restriction';
import { HomeTitle } from '../HomeTitle';
import { RiderAtHome } from '../RiderAtHome';
import { selectDruskHomeMapMode, setDruskHomeRestrictionType } from './drusk-home-slice';
import { HomeMapIntroScene } from './map/HomeMapIntroScene';
import { HomeSheet } from './sheet/HomeSheet';
import { useStageScreen } from './stages/use-stage-screen';
import { DRUSK_TAB_BAR_HEIGHT } from './tab-bar-size';

const MAP_ZOOMS = { minZoomLevel: 13, maxZoomLevel: 19 };

/**
 * Loaded separately, so a failure here costs the overlays and their log line, while the map and
 * sheet stay.
 */
const AboveTabs = lazyHelper(
  'The journey under way is not shown:',
  async () => (await import('./AboveTabs')).AboveTabs,
);

function TransitHome() {
  useStageScreen('home');
  useAppIconReconcile();
  const restriction = useAppSelector(selectRestriction);
  const isMapOpen = useAppSelector(selectDruskHomeMapMode) === 'header';
  // A missing restriction is stored as null. The void matters: dispatch returns a value, and React
  // accepts only a cleanup function or undefined from an effect.
  useEffect(() => void dispatch(setDruskHomeRestrictionType(restriction ?? null)), [restriction]);
  // A first estimate, so the sheet has a height before layout: a window of 800 gives 800 minus the
  // tab bar. As initial state it is used once; later changes arrive through onLayout, which
  // ignores a height of 0.
  const [height, setHeight] = useState(useWindowDimensions().height - DRUSK_TAB_BAR_HEIGHT);
  return (
    <View
      style={styles.screen}
      // A browser gives a hidden tab no height.
      onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setHeight(layout.height)}
    >
      <HomeTitle />
      <MapProvider mapId={MAP_BEFORE_RIDE} isCovered={!isMapOpen} {...MAP_ZOOMS}>
        <HomeMapIntroScene />
        <HomeSheet height={height} restriction={restriction} />
        <RunningRidePill />
        <AboveTabs />
      </MapProvider>
    </View>
  );
}

/**
 * The home of the edition for public transport: a map, and over it a sheet with
 * one search and what leaves next.
 */
export const HomeScreenRevamped = () => (
  <Profiler componentName="HomeScreen">
    <RiderAtHome>
      <TransitHome />
    </RiderAtHome>
  </Profiler>
);

const styles = StyleSheet.create({ screen: { flex: 1, overflow: 'hidden' } });
