/** The zoom of a look at a chosen place, at a hot spot, at an edited destination. */
export const DEFAULT_CAMERA_ZOOM = 17;
export const DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP = 17.6;
/** The zoom of a look at where the rider is. */
export const MY_LOCATION_ZOOM = 17;
/** No camera that fits points comes nearer than this: single houses tell nothing about a route. */
export const STREET_ZOOM = 17;

/** Callouts stand above all pins, arrival times above all callouts. */
export const Z_INDEX_DEFAULT_MARKER = 100;

/** A vehicle this far from its route, in metres, still counts as being on it. */
export const COORD_ON_PATH_THRESHOLD_IN_M = 50;

/** Hot spots near a pickup, all in metres. */
export const HOTSPOT_MAX_RADIUS = 250;
export const HOTSPOT_AUTO_SNAP_DISTANCE = 20;
export const HOTSPOT_REFRESH_THRESHOLD = 30;
export const HOTSPOT_DISPLAY_LIMIT = 5;
