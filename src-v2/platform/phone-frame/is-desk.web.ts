const WIDEST_PHONE = 700;

/** Measured once: an app that has started in a narrow window stays there. */
export const isDesk = window === window.top && window.innerWidth > WIDEST_PHONE;
