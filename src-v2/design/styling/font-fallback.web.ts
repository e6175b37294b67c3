/** Browsers would draw the first texts with serifs until the app's faces are there. */
export const fontFallback = ', system-ui, sans-serif';
