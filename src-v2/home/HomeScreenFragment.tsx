import BottomSheet from '@gorhom/bottom-sheet';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { markFirstContentFrame, whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage, selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { OwnHeightsContext } from '@/design/sheet/own-heights';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { type SheetHandle, useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useHolderOf } from '@/design/sheet/shared-refs/shared-ref';
import { useSheetAtRest } from '@/design/sheet/use-sheet-at-rest';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { sheetShadow } from '@/design/tokens/shadows';
import { selectEstimatesBanner } from '@/ride/banners/banner-type';
import { selectIsSingleEstimate } from '@/ride/search/record/search-selectors';
import { selectPillRoom } from '@/ride/trip/pill/pill-shape';
import { selectIsLiveBusTracking, selectShowsLiveBuses } from './nearby-bus/live-buses-slice';
import { selectHomeCardRise, useHomeCard } from './offers/home-card-slice';
import { homeSheetStands } from './sheet/home-sheet-stands';
import { BlankHandle, handleOf } from './sheet/sheet-handles';
import { useSheetInPlace } from './sheet/use-sheet-in-place';
import { stageTable } from './stage-table';

/** The background of the home sheet and of sheets that stand in its place. */
const homeSheetBg = '#FFFFFF';

const LEAST_HEIGHT = 200;
const LONGEST_WAY_MS = 1500;

homeSheetStands.whenOpen(markFirstContentFrame);

/** The heights of the home sheet. An edition can set others for while the map follows buses. */
function selectHomeSnapPoints(state: AppState) {
  const { uiConfig, flowConfig } = selectAppConfig(state);
  const { homeScreenSnapPoints: besideBuses } = flowConfig.nearByBusConfig;
  const followsBuses = selectShowsLiveBuses(state) && selectIsLiveBusTracking(state);
  return followsBuses && besideBuses.length > 0 ? besideBuses : uiConfig.homeScreenSnapPoints;
}

/** From the sheet's top edge to below "Where are you going?", without what an edition has above it. */
const SEARCH_BAR_ROOM = 100;

/**
 * In a low window, "Where are you going?" would be cut off or under the pills of rides if
 * the sheet didn't stand higher.
 */
const selectLeastHomeHeight = (state: AppState) =>
  SEARCH_BAR_ROOM + state.homeCard.heights.plain + selectPillRoom(state);

/** The same heights, with the lowest at `least` points or more, and raised by `rise`. */
function raised(points: readonly (number | string)[], rise: number, least: number, wholeHeight: number) {
  const [lowest = 0, ...others] = points;
  const inPoints = typeof lowest === 'number' ? lowest : (Number.parseFloat(lowest) / 100) * wholeHeight;
  const height = Math.max(inPoints, least) + rise;
  return height === inPoints ? points : [height, ...others];
}

/** The one sheet over the home map. The session's stage says what stands in it and how high it is. */
export function HomeScreenFragment() {
  const stage = useAppSelector(selectBottomSheetStage);
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  const isSingleEstimate = useAppSelector(selectIsSingleEstimate);
  const plainSnapPoints = useAppSelector(selectHomeSnapPoints);
  const cardRise = useHomeCard(selectHomeCardRise);
  const [wholeHeight, setWholeHeight] = useState(0);
  const leastHeight = useAppSelector(selectLeastHomeHeight);
  const homeSnapPoints = wholeHeight
    ? raised(plainSnapPoints, cardRise, leastHeight, wholeHeight)
    : plainSnapPoints;
  const hasBanner = useAppSelector(state => !!selectEstimatesBanner(state));
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const [contentHeight, setContentHeight] = useState(LEAST_HEIGHT);
  const [ownHeights, setOwnHeights] = useState<readonly number[]>();
  const { sheetAnimatedPosition, sheetAnimatedIndex } = useAnimatedContextValues();
  const sheet = useHolderOf<SheetHandle>(useRefsContext().newBookingFlowSheetRef);

  const onStage = useEffectEvent((now: BottomSheetStage) => {
    // The ride options open their list themselves.
    if (now !== BottomSheetStage.ChooseRide) sheet.current?.snapToIndex(0);
    const { next } = stageTable[now];
    if (next) whenFirstContentFrameDrawn(() => stageTable[next].preload?.());
  });
  useEffect(() => onStage(stage), [stage]);

  // Counts the sheet as open after this time even if the library never reports it.
  useEffect(() => {
    const timer = setTimeout(homeSheetStands.open, LONGEST_WAY_MS);
    return () => clearTimeout(timer);
  }, []);

  // The library leaves a sheet at its second height even when only one height remains.
  const onlyHeight = ownHeights?.length === 1 ? ownHeights[0] : undefined;
  useEffect(() => {
    if (onlyHeight) sheet.current?.snapToIndex(0);
  }, [onlyHeight, sheet]);

  const { Content, snapPoints, handle } = stageTable[stage];
  const { Handle, height: handleHeight, isPulled } = handleOf(handle, hasBanner);
  const fixedPoints =
    ownHeights?.map(own => own + handleHeight) ??
    snapPoints?.({ height, top, isScreenReaderOn, isSingleEstimate, homeSnapPoints });
  const isWholeScreen = fixedPoints?.[0] === '100%';
  const { animationConfigs, shownAtRest } = useSheetAtRest(sheetAnimatedPosition, isWholeScreen);
  useSheetInPlace(sheet, stage, {
    index: sheetAnimatedIndex,
    position: sheetAnimatedPosition,
    isWholeScreen,
  });
  return (
    <Animated.View
      pointerEvents="box-none"
      // A browser gives a hidden tab no height.
      onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setWholeHeight(layout.height)}
      style={[styles.layer, shownAtRest]}
    >
      <BottomSheet
        {...plainSheet}
        ref={sheet}
        snapPoints={fixedPoints ? [...fixedPoints] : [contentHeight + handleHeight]}
        enableDynamicSizing={false}
        animationConfigs={animationConfigs}
        onChange={homeSheetStands.open}
        enablePanDownToClose={false}
        enableContentPanningGesture={isPulled}
        enableHandlePanningGesture={isPulled}
        animatedPosition={sheetAnimatedPosition}
        animatedIndex={sheetAnimatedIndex}
        handleComponent={isPulled && onlyHeight ? BlankHandle : Handle}
        backgroundStyle={styles.background}
        style={styles.sheet}
      >
        {Content && (
          <View
            style={fixedPoints ? { flex: 1 } : { minHeight: LEAST_HEIGHT }}
            onLayout={({ nativeEvent }) => {
              if (!fixedPoints) setContentHeight(nativeEvent.layout.height);
            }}
          >
            <OwnHeightsContext value={setOwnHeights}>
              <Content key={stage} />
            </OwnHeightsContext>
          </View>
        )}
      </BottomSheet>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
  background: { backgroundColor: homeSheetBg, borderRadius: 24 },
  sheet: { ...sheetShadow, borderRadius: 24 },
});
