import { useEffect, useMemo, useState } from 'react';
import { type ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { Profiler } from '@/app/launch/Profiler';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useAppIconReconcile } from '@/config/app-icon/use-app-icon-reconcile';
import { MapProvider } from '@/maps/MapProvider';
import { MAP_BEFORE_RIDE } from '@/maps/map-slice';
import { RunningRidePill } from '@/ride/trip/pill/RunningRidePill';
import { RestrictionNotice } from '../gate/RestrictionNotice';
import { selectRestriction } from '../gate/select-restriction';
import { RiderAtHome } from '../RiderAtHome';
import { MapBandSlot } from './band/MapBandSlot';
import { druskHomeResetRef } from './drusk-home-reset';
import { setDruskHomeMapMode, setDruskHomeRestrictionType } from './drusk-home-slice';
import { HomeSections } from './HomeSections';
import { HeroBanner } from './header/HeroBanner';
import { HomeLocationHeader } from './header/HomeLocationHeader';
import { HomeMapScene } from './map/HomeMapScene';
import { SHEET_CAP_RISE, sheetRestFor } from './sheet/detents';
import { HomeSheetSurface } from './sheet/HomeSheetSurface';
import { HEADER_BLOCK_HEIGHT, HERO_OVERLAP, MAP_BAND_HEIGHT } from './sheet/home-layout';
import { useHomeSheet } from './sheet/use-home-sheet';
import { useStageScreen } from './stages/use-stage-screen';
import { DRUSK_TAB_BAR_HEIGHT } from './tab-bar-size';

const openMap = () => void dispatch(setDruskHomeMapMode('header'));

const AboveTabs = lazyHelper(
  'The journey under way is not shown:',
  async () => (await import('./AboveTabs')).AboveTabs,
);

function TransitHome() {
  useStageScreen('home');
  useAppIconReconcile();
  const restriction = useAppSelector(selectRestriction);
  useEffect(() => void dispatch(setDruskHomeRestrictionType(restriction ?? null)), [restriction]);

  const [height, setHeight] = useState(useWindowDimensions().height - DRUSK_TAB_BAR_HEIGHT);
  const detents = useMemo(
    () => ({ header: sheetRestFor(height, HEADER_BLOCK_HEIGHT, 0).progress }),
    [height],
  );
  const scrollOffset = useSharedValue(0);
  const { mode, progress, drag } = useHomeSheet({ height, detents, scrollOffset, isDisabled: false });
  const content = useAnimatedRef<ScrollView>();
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollOffset.set(contentOffset.y));
  const lowered = useAnimatedStyle(() => ({ transform: [{ translateY: height * (1 - progress.get()) }] }));

  useEffect(() => {
    druskHomeResetRef.current = isAnimated => {
      dispatch(setDruskHomeMapMode('card'));
      content.current?.scrollTo({ y: 0, animated: isAnimated });
    };
    return () => {
      druskHomeResetRef.current = undefined;
    };
  }, [content]);

  return (
    <View style={styles.screen} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <MapProvider mapId={MAP_BEFORE_RIDE} minZoomLevel={13} maxZoomLevel={19}>
        <HomeMapScene />
        <GestureDetector gesture={drag}>
          <Animated.View style={[styles.sheet, lowered]}>
            <Animated.ScrollView
              ref={content}
              onScroll={onScroll}
              scrollEventThrottle={16}
              scrollEnabled={mode === 'card'}
              bounces={false}
              overScrollMode="never"
              showsVerticalScrollIndicator={false}
              contentContainerStyle={styles.content}
            >
              <MapBandSlot onPress={openMap} />
              <View style={styles.hero}>
                <HeroBanner />
              </View>
              <View style={styles.body}>
                <HomeSheetSurface top={-SHEET_CAP_RISE} height={4000} />
                <HomeLocationHeader isDisabled={!!restriction} />
                {restriction && <RestrictionNotice restrictionType={restriction} style={styles.notice} />}
                <HomeSections isRestricted={!!restriction} />
              </View>
            </Animated.ScrollView>
          </Animated.View>
        </GestureDetector>
        <RunningRidePill />
        <AboveTabs />
      </MapProvider>
    </View>
  );
}

/** The home of the edition for public transport: a map, and over it a sheet with one search and what leaves next. */
export const HomeScreenRevamped = () => (
  <Profiler componentName="HomeScreen">
    <RiderAtHome>
      <TransitHome />
    </RiderAtHome>
  </Profiler>
);

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  sheet: { flex: 1 },
  content: { flexGrow: 1, paddingTop: MAP_BAND_HEIGHT },
  hero: {
    position: 'absolute',
    top: MAP_BAND_HEIGHT - HERO_OVERLAP,
    left: 0,
    right: 0,
    pointerEvents: 'none',
  },
  body: { flexGrow: 1, paddingBottom: 40 },
  notice: { marginTop: 24 },
});
