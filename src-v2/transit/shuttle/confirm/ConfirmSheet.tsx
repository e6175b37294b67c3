/*
 * Sets up the bottom sheet of the confirmation and measures what is inside it. The heights of the
 * whole content and of its top section go to the layout, which gives back the snap points and the
 * padding below the content. The sheet writes its position and index into shared values of the
 * parent, where the map's button picks them up.
 */
import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { SheetHandleBar } from '@/design/sheet/SheetHandleBar';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import type { useShuttleSheetLayout } from './sheet-layout';

/**
 * Defined outside the component to stay the same between renders. A function made inside would be
 * a new component type each time, and React would mount the handle again.
 */
const Handle = () => <SheetHandleBar />;

interface ConfirmSheetProps {
  layout: ReturnType<typeof useShuttleSheetLayout>;
  /**
   * Owned by the parent and only written here, so the map can follow the sheet without a render.
   */
  position: SharedValue<number>;
  index: SharedValue<number>;
  /** What shows while the sheet is low. */
  top: ReactNode;
  /**
   * Stands below the top section and counts towards the content's height, but not towards the top
   * section's.
   */
  children: ReactNode;
}

/** The sheet over the map of the confirmation, as high as its content. */
export function ConfirmSheet({ layout, position, index, top, children }: ConfirmSheetProps) {
  const sheet = useRef<BottomSheet>(null);
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  // With a screen reader the sheet starts at its second snap point, so the layout has to offer at
  // least two.
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  return (
    <BottomSheet
      ref={sheet}
      {...plainSheet}
      index={isScreenReaderOn ? 1 : 0}
      snapPoints={layout.snapPoints}
      enableDynamicSizing={false}
      enableOverDrag={false}
      topInset={insets.top}
      animatedPosition={position}
      animatedIndex={index}
      handleComponent={Handle}
      backgroundStyle={[theme.style('rounded-t-3xl bg-surface'), sheetShadow]}
    >
      <BottomSheetScrollView {...openWithoutFinger(sheet, 1)} showsVerticalScrollIndicator={false} focusable>
        <View style={{ paddingBottom: layout.contentBottomPadding }}>
          <View
            style={theme.style('gap-4 px-4 pt-1')}
            onLayout={({ nativeEvent }) => layout.onContentLayout(nativeEvent.layout.height)}
          >
            <View
              style={theme.style('gap-4')}
              onLayout={({ nativeEvent }) => layout.onTopSectionLayout(nativeEvent.layout.height)}
            >
              {top}
            </View>
            {children}
          </View>
        </View>
      </BottomSheetScrollView>
    </BottomSheet>
  );
}
