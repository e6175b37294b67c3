import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { SheetHandleBar } from '@/design/sheet/SheetHandleBar';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';

const DOCKED_ABOVE = 55;
/**
 * Chromium skips the part of the map under a fully opaque bar. Without a graphics card it skips it at the
 * wrong end, which leaves a blank band at the map's top.
 */
const ALMOST_OPAQUE = 0.999;

/** Screen readers would announce the sheet library's own handle as a slider. */
const AccessibleBottomSheetHandle = () => <SheetHandleBar />;

interface TrackingSheetProps {
  testID: string;
  snapPoints: string[];
  /** Rides just above the sheet. */
  docked?: ReactNode;
  /** Stays at the bottom of the screen, however far the sheet is open. */
  footer?: ReactNode;
  children: ReactNode;
}

/** The sheet over the tracking map. It opens at its second height. */
export function TrackingSheet({ testID, snapPoints, docked, footer, children }: TrackingSheetProps) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const position = useSharedValue(0);
  const [footerHeight, setFooterHeight] = useState(0);
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);

  return (
    <>
      {docked && (
        <SheetDockedView
          sheetAnimatedPosition={position}
          verticalPosition={DOCKED_ABOVE}
          hideUntilPositioned
          style={theme.style('absolute top-0 left-4 right-4 z-0')}
        >
          {docked}
        </SheetDockedView>
      )}
      <BottomSheet
        {...plainSheet}
        // A screen reader can't drag the sheet, so there it stands at its full height.
        index={isScreenReaderOn ? snapPoints.length - 1 : 1}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        enableOverDrag={false}
        topInset={top}
        animatedPosition={position}
        handleComponent={AccessibleBottomSheetHandle}
        backgroundStyle={[theme.style('rounded-t-3xl bg-surface'), sheetShadow]}
      >
        <BottomSheetScrollView showsVerticalScrollIndicator={false} focusable>
          <View
            testID={testID}
            style={[theme.style('gap-3 px-4 pt-1'), { paddingBottom: 12 + (footer ? footerHeight : bottom) }]}
          >
            {children}
          </View>
        </BottomSheetScrollView>
      </BottomSheet>
      {footer && (
        <View
          onLayout={event => setFooterHeight(event.nativeEvent.layout.height)}
          style={[
            theme.style('absolute bottom-0 left-0 right-0 px-4 pt-2.5 border-t border-line bg-surface'),
            { paddingBottom: bottom, opacity: ALMOST_OPAQUE },
          ]}
        >
          {footer}
        </View>
      )}
    </>
  );
}
