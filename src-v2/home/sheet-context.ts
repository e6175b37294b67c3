import type BottomSheet from '@gorhom/bottom-sheet';
import { createContext, type RefObject } from 'react';
import { makeMutable, type SharedValue } from 'react-native-reanimated';

export interface SheetContextValue {
  sheetRef: RefObject<BottomSheet | null>;
  /** Where the sheet's upper edge is, from the top of the screen. */
  edge: SharedValue<number>;
  reportHeight(height: number): void;
}

/** The home sheet, for what stands in it and above it. */
export const SheetContext = createContext<SheetContextValue>({
  sheetRef: { current: null },
  edge: makeMutable(0),
  reportHeight() {},
});
