export const CUSTOM_PICKUP_PREFERENCE_MARKER_ID = 'rider_preference_pickup_marker';
/** A free point is at least this many metres away from every gate. */
export const THRESHOLD_FOR_CUSTOM_GATE = 20;
