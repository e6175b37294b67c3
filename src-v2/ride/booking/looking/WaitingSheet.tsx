import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type ReactNode, use, useEffect, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { OwnHeightsContext } from '@/design/sheet/own-heights';
import { standingSheetHeight } from '@/design/sheet/room-above-sheets';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { useScrollWithSheet } from '@/design/sheet-position/use-scroll-with-sheet';
import { useTheme } from '@/design/theme/theme';
import { useVisiblePart } from '../../search/map/use-estimates-sheet';

/** What stays free above the sheet: the pill with the trip's ends, and the sheet's handle. */
const KEPT_FREE = 80;
/** The least difference between the sheet's two heights, also where the phone has room for only one. */
const LEAST_PULL = 24;

interface WaitingSheetProps {
  testID: string;
  children: ReactNode;
  /** Comes into sight when the sheet is pulled up. */
  more?: ReactNode;
  /** In sight at every height. */
  footer: ReactNode;
  /** Tells how much of the map the sheet covers at its lowest. */
  onLowest?(height: number): void;
}

/**
 * The frame of the stages that wait for a driver: as high as its contents, which
 * scroll where the phone is small.
 */
export function WaitingSheet({ testID, children, more, footer, onLowest }: WaitingSheetProps) {
  const theme = useTheme();
  const setOwnHeights = use(OwnHeightsContext);
  const visiblePart = useVisiblePart();
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const { top, bottom } = useSafeAreaInsets();
  const highest = useWindowDimensions().height - top - KEPT_FREE;
  const [heights, setHeights] = useState({ head: 0, more: 0, footer: 0 });
  const measure =
    (part: keyof typeof heights) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      // A browser gives a hidden screen no size.
      if (layout.height > 0) setHeights(known => ({ ...known, [part]: layout.height }));
    };

  const isMeasured = heights.head > 0 && heights.footer > 0;
  const hasMore = !!more;
  const upper = Math.min(heights.head + heights.footer + (hasMore ? heights.more : 0), highest);
  const lower = Math.min(heights.head + heights.footer, upper - (hasMore ? LEAST_PULL : 0));
  useEffect(() => {
    if (!isMeasured) return;
    setOwnHeights(hasMore ? [lower, upper] : [upper]);
    onLowest?.(lower);
  }, [isMeasured, hasMore, lower, upper, setOwnHeights, onLowest]);
  useEffect(() => () => setOwnHeights(undefined), [setOwnHeights]);
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isMeasured || !isInFront) return;
    standingSheetHeight.set(lower);
    return () => standingSheetHeight.set(0);
  }, [isMeasured, isInFront, lower]);
  // On a short phone the pulled-up sheet shows only the first lines of `more`, so it also scrolls to them.
  const overflow = heights.head + heights.more + heights.footer - upper;
  const scrollView = useScrollWithSheet(sheetAnimatedIndex, hasMore ? Math.min(overflow, heights.head) : 0);

  return (
    <Animated.View testID={testID} style={visiblePart}>
      <BottomSheetScrollView
        {...openWithoutFinger(refsContext.newBookingFlowSheetRef, hasMore ? 1 : 0)}
        ref={scrollView}
        style={{ flex: 1 }}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        <View onLayout={measure('head')} style={theme.style('px-5 pb-3 gap-4')}>
          {children}
        </View>
        {more && (
          <View onLayout={measure('more')} style={theme.style('px-5 pt-1 pb-3')}>
            {more}
          </View>
        )}
      </BottomSheetScrollView>
      <View
        onLayout={measure('footer')}
        style={[theme.style('px-5 pt-2 gap-1 bg-surface'), { paddingBottom: bottom }]}
      >
        {footer}
      </View>
    </Animated.View>
  );
}
