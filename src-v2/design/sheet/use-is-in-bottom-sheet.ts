import { useBottomSheetInternal } from '@gorhom/bottom-sheet';

/** A text field takes `SheetTextInput` only inside a sheet: anywhere else that one throws. */
export const useIsInBottomSheet = () => useBottomSheetInternal(true) !== null;
