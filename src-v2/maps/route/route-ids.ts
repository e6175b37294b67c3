export const ROUTE_START_MARKER_ID = 'routeStart';
export const ROUTE_END_MARKER_ID = 'routeEnd';
export const waypointMarkerId = (stop: number) => `routeWaypoint-${stop}`;
export const DEFAULT_ROUTE_POLYLINE_ID = 'defaultPolyline';
export const ROUTE_STROKE_COLOR = '#5F8FE2';

/** The ride's route with its pins: removing it clears the map of the ride. */
export const DEFAULT_ROUTE_ID = 'defaultRoute';

/** Where the driver first takes another rider. */
export const PREVIOUS_DROP_MARKER_ID = 'oldRideDestination';
export const TO_PREVIOUS_DROP_ID = 'driverToPrevDest';
export const AFTER_PREVIOUS_DROP_ID = 'prevDestToPickup';
