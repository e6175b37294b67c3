import { AccessibleBottomSheetBackground } from './AccessibleBottomSheetBackground';

/** How far a finger moves before it drags. */
const DRAG_AFTER = 8;

/** The props that every `BottomSheet` gets. */
export const plainSheet = {
  // Else the sheet takes each drag on a phone, also those along a row that scrolls sideways.
  activeOffsetY: [-DRAG_AFTER, DRAG_AFTER] as [number, number],
  failOffsetX: [-DRAG_AFTER, DRAG_AFTER] as [number, number],
  // Else the kit calls the sheet a slider, which hides its controls from screen readers.
  accessible: false,
  accessibilityRole: null,
  accessibilityLabel: null,
  backgroundComponent: AccessibleBottomSheetBackground,
};
