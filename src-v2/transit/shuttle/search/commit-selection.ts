/*
 * Writes a chosen place into the shuttle booking together with the stop that serves it, for the
 * search list and the map picker alike. It reads and writes the store directly, and its result
 * tells the caller where to go next. The stop is resolved at this moment from the stops passed in,
 * so callers should have them loaded first.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { logEvent } from '@/app/analytics/log-event';
import type { LocationObject } from '@/app/session/places';
import { selectSearchedSource } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { shuttleActions as actions, getShuttleBookingState, type ShuttleField } from '../shuttle-slice';
import { resolveStopForLocation } from '../stops/shuttle-stops';
import { recordShuttleRecent } from './shuttle-recents';

/** The text under which a place is shown. */
export const placeLabel = (place: LocationObject | undefined) =>
  place?.title || place?.formattedAddress || '';

/**
 * Compares with undefined, so a coordinate of 0 counts as placed. A missing place gives false.
 */
const isPlaced = (place: LocationObject | null | undefined) =>
  place?.lat !== undefined && place.lng !== undefined;

const chosenEvents = {
  source: 'RP_USER_SELECTS_PICKUP',
  destination: 'RP_USER_SELECTS_DESTINATION',
} as const;

/** Takes a place as an end of the ride, with the stop that serves it. A destination needs a start first. */
export function commitShuttleSelection(
  field: ShuttleField,
  place: LocationObject,
  mapStops: readonly TransportStation[],
): ShuttleField | 'invalid' {
  const state = store.getState();
  const { source, sourceStop } = getShuttleBookingState();
  const start = source ?? selectSearchedSource(state);
  // Returns before the first dispatch, so a refused destination leaves no recent and no event
  // behind.
  if (field === 'destination' && (!start || !isPlaced(start))) return 'invalid';

  const radius = selectAppConfig(state).flowConfig.shuttleStopPlotRadiusMeters;
  const stopFor = (at: LocationObject) => resolveStopForLocation(at, mapStops, radius);
  dispatch(actions.setShuttleRecents(recordShuttleRecent(place)));
  logEvent(chosenEvents[field], { serviceTier: 'SHUTTLE', stopName: placeLabel(place) });
  if (field === 'source') {
    dispatch(actions.setShuttleSource(place));
    dispatch(actions.setShuttleSourceStop(stopFor(place)));
  } else {
    // Takes over the searched start if the booking has none, and resolves the stop again for a
    // start that was booked without one.
    if (start && !(source && sourceStop)) {
      dispatch(actions.setShuttleSource(start));
      dispatch(actions.setShuttleSourceStop(stopFor(start)));
    }
    dispatch(actions.setShuttleDestination(place));
    dispatch(actions.setShuttleDestinationStop(stopFor(place)));
  }
  // Follows either choice, so that after a start the rider goes on with the destination.
  dispatch(actions.setShuttleActiveField('destination'));
  dispatch(actions.resetShuttleSearch());
  return field;
}
