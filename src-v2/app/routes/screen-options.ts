/** For the screens of every stack: those behind the one in front rest, and each draws its own header. */
export const defaultScreenOptions = {
  freezeOnBlur: true,
  headerShown: false,
  // Otherwise a phone shows its clock and battery in white, on the app's white screens.
  statusBarStyle: 'dark',
} as const;

/**
 * How a screen comes in, for the `options` of its declaration. The browser swaps screens without a movement.
 */
export const slideFromRightOptions = { animation: 'slide_from_right' } as const;
/** @public No screen comes in this way yet. */
export const slideFromLeftOptions = { animation: 'slide_from_left' } as const;
/** @public No screen comes in this way yet. */
export const slideFromBottomOptions = { animation: 'slide_from_bottom' } as const;
export const fadeOptions = { animation: 'fade' } as const;
