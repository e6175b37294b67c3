import { AccessibleBottomSheetBackground } from './AccessibleBottomSheetBackground';

/** For every `BottomSheet`. Without these the kit calls the sheet a slider, which hides its controls from screen readers. */
export const plainSheet = {
  accessible: false,
  accessibilityRole: null,
  accessibilityLabel: null,
  backgroundComponent: AccessibleBottomSheetBackground,
};
