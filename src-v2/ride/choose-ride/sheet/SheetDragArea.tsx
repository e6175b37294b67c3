import { useBottomSheetGestureHandlers } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

/** A shorter movement counts as a press on what is inside the area. */
const DRAG_AFTER = 6;

/** An area that drags the sheet as its handle does, wherever the list below it is scrolled to. */
export function SheetDragArea({ children }: { children: ReactNode }) {
  const { handlePanGestureHandler: sheet } = useBottomSheetGestureHandlers();
  const drag = Gesture.Pan()
    .activeOffsetY([-DRAG_AFTER, DRAG_AFTER])
    .shouldCancelWhenOutside(false)
    .onStart(sheet.handleOnStart)
    .onChange(sheet.handleOnChange)
    .onEnd(sheet.handleOnEnd)
    .onFinalize(sheet.handleOnFinalize);
  return (
    <GestureDetector gesture={drag}>
      <View collapsable={false}>{children}</View>
    </GestureDetector>
  );
}
