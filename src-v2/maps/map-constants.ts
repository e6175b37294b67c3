/** The zoom of a look at where the rider is. */
export const MY_LOCATION_ZOOM = 17;
/** No camera that fits points comes nearer than this: single houses tell nothing about a route. */
export const STREET_ZOOM = 17;
