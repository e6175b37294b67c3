/*
 * Draws one bottom sheet whose content, heights and handle come from the stageTable entry for the
 * session's stage. A stage with snapPoints gets those heights; without them the sheet follows the
 * measured height of its content. Through SheetContext, both the content and what is passed as
 * `over` can reach the sheet, its moving edge and the function that reports a height.
 */
import BottomSheet from '@gorhom/bottom-sheet';
import { type ReactNode, Suspense, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { SheetContext } from './sheet-context';
import { stageTable } from './stage-table';

/** The background of the home sheet and of sheets that stand in its place. */
export const homeSheetBg = '#FFFFFF';

const GrabBar = () => (
  <View style={tailwind.style('items-center pt-2 pb-1')}>
    <View style={tailwind.style('w-11 h-1 rounded-full bg-neutral400')} />
  </View>
);

/** The one sheet over the home map. The session's stage says what stands in it and how high it is. */
export function HomeSheet({ over }: { over?: ReactNode }) {
  const stage = useAppSelector(({ session }) => session.bottomSheetStage);
  const isScreenReaderOn = useAppSelector(({ session }) => session.screenReaderEnabled);
  const homeSnapPoints = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenSnapPoints);
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Stays 0 until something inside the context reports a height, so a stage's snapPoints must cope
  // with 0.
  const [reportedHeight, reportHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const sheetRef = useRef<BottomSheet>(null);
  // Begins at the window's height, which puts the edge at the bottom until the library writes the
  // sheet's real position.
  const edge = useSharedValue(height);
  const { Content, snapPoints, handle } = stageTable[stage];

  // Without this, a sheet pulled up in one stage would keep that index in the next.
  useEffect(() => sheetRef.current?.snapToIndex(0), [stage]);

  const fixedPoints = snapPoints?.({ height, top, bottom, reportedHeight, isScreenReaderOn, homeSnapPoints });
  // Content 300 high gives a sheet of 300; content of 80, or not yet measured, gives 120.
  const points = fixedPoints ? [...fixedPoints] : [Math.max(contentHeight, 120)];
  // The key makes the content start afresh even when two stages share a component.
  return (
    <SheetContext value={{ sheetRef, edge, reportHeight }}>
      {over}
      <BottomSheet
        ref={sheetRef}
        snapPoints={points}
        enableDynamicSizing={false}
        animatedPosition={edge}
        enablePanDownToClose={false}
        handleComponent={handle === 'grab-bar' ? GrabBar : null}
        backgroundStyle={styles.sheet}
        style={styles.shadow}
      >
        <Suspense fallback={null}>
          {Content &&
            (fixedPoints ? (
              <Content key={stage} />
            ) : (
              <View onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}>
                <Content key={stage} />
              </View>
            ))}
        </Suspense>
      </BottomSheet>
    </SheetContext>
  );
}

const styles = StyleSheet.create({
  sheet: { backgroundColor: homeSheetBg, borderRadius: 24 },
  shadow: { boxShadow: '0 -4px 24px rgba(20, 23, 31, 0.10)', borderRadius: 24 },
});
