/** Without the phone's own bottom inset. */
export const DRUSK_TAB_BAR_HEIGHT = 64;
/** How far the round button stands out of the bar. */
export const CODE_BUTTON_RISE = 16;
/** Between the tab bar and a toast above it. */
const TOAST_ABOVE_TAB_BAR_GAP = 12;
/** Kept free below the bar on phones without an inset of their own. */
const LEAST_INSET = 24;

/** How far above the screen's lower edge a toast or snackbar clears the bar. */
export const aboveTabBar = (bottomInset: number) =>
  DRUSK_TAB_BAR_HEIGHT + (bottomInset || LEAST_INSET) + TOAST_ABOVE_TAB_BAR_GAP;
