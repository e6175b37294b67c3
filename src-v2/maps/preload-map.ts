/** The phone's map is part of the app. */
export function preloadMap() {}
