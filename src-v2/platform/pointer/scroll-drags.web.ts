/** A browser reports scrolling, but never a drag. */
export const reportsScrollDrags: boolean = false;
