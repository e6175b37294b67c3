import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useAnimatedContextValues } from './AnimatedValuesProvider';
import { useRebroadcastSheetPosition } from './use-rebroadcast-sheet-position';

export interface SheetDockedViewProps {
  children?: ReactNode;
  /** How far above the sheet's top edge the view starts. */
  verticalPosition?: number;
  style?: StyleProp<ViewStyle>;
  sheetAnimatedPosition?: SharedValue<number>;
  hideUntilPositioned?: boolean;
  /** The view shows only as long as it starts below this line, above which something else stands. */
  hideAbove?: number;
}

/**
 * Stays in its place above a sheet while the sheet moves. What lies behind can be touched beside its content.
 */
export function SheetDockedView({
  children,
  verticalPosition = 70,
  style,
  sheetAnimatedPosition,
  hideUntilPositioned = false,
  hideAbove,
}: SheetDockedViewProps) {
  const home = useAnimatedContextValues();
  const position = sheetAnimatedPosition ?? home.sheetAnimatedPosition;
  useRebroadcastSheetPosition(position);

  const docked = useAnimatedStyle(() => {
    const top = position.get() - verticalPosition;
    const isUnplaced = hideUntilPositioned && position.get() < 1;
    const isTooHigh = hideAbove !== undefined && top < hideAbove;
    return { transform: [{ translateY: top }], opacity: isUnplaced || isTooHigh ? 0 : 1 };
  });
  return (
    <Animated.View pointerEvents="box-none" style={[{ zIndex: -50 }, docked, style]}>
      {children}
    </Animated.View>
  );
}
