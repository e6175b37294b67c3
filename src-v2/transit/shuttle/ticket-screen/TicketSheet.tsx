import BottomSheet, { BottomSheetScrollView, useBottomSheetTimingConfigs } from '@gorhom/bottom-sheet';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { plainSheet } from '@/design/sheet/plain-sheet';
import {
  SHUTTLE_TICKET_DEFAULT_SNAP_INDEX,
  SHUTTLE_TICKET_SHEET_ANIMATION_MS,
  SHUTTLE_TICKET_SHEET_TOP_GUTTER,
} from '../ticket/ticket-layout';

/** The ticket can be dragged by the strip above it, where its handle is. */
const Gutter = () => (
  <View style={styles.gutter}>
    <View style={styles.bar} />
  </View>
);

interface TicketSheetProps {
  snapPoints: number[];
  position: SharedValue<number>;
  /** What the driver's card covers at the ticket's end. */
  bottomClearance: number;
  children: ReactNode;
}

/** Lets the ticket slide over the map. The sheet itself can't be seen. */
export function TicketSheet({ snapPoints, position, bottomClearance, children }: TicketSheetProps) {
  const sheet = useRef<BottomSheet>(null);
  const { top } = useSafeAreaInsets();
  const animationConfigs = useBottomSheetTimingConfigs({ duration: SHUTTLE_TICKET_SHEET_ANIMATION_MS });
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  // A screen reader can't drag the sheet, so there it stands at its full height.
  const restsAt = isScreenReaderOn ? snapPoints.length - 1 : SHUTTLE_TICKET_DEFAULT_SNAP_INDEX;
  return (
    <BottomSheet
      ref={sheet}
      {...plainSheet}
      backgroundComponent={null}
      index={restsAt}
      snapPoints={snapPoints}
      animationConfigs={animationConfigs}
      animatedPosition={position}
      enableDynamicSizing={false}
      enableOverDrag={false}
      topInset={top}
      handleComponent={Gutter}
    >
      <BottomSheetScrollView
        {...openWithoutFinger(sheet, snapPoints.length - 1)}
        showsVerticalScrollIndicator={false}
        focusable
        contentContainerStyle={{ paddingBottom: bottomClearance }}
      >
        {children}
      </BottomSheetScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  gutter: { height: SHUTTLE_TICKET_SHEET_TOP_GUTTER, alignItems: 'center', justifyContent: 'flex-end' },
  bar: { width: 44, height: 5, marginBottom: 8, borderRadius: 3, backgroundColor: '#1C1B1D', opacity: 0.55 },
});
