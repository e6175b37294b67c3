const WIDEST_PHONE = 700;
/** A phone that is held sideways is as wide as a small desk, but its screen stays narrow the other way. */
const isPhone = Math.min(screen.width, screen.height) < 500;

/** Measured once: an app that has started in a narrow window stays there. */
export const isDesk = window === window.top && !isPhone && window.innerWidth > WIDEST_PHONE;
