/*
 * Turns the places of a trip and the answer to a search into analytics events. The functions keep
 * no state; they take the trip from the caller, and only `logSearchAnswered` also reads the store,
 * for the rider's position.
 */
import { logEvent } from '@/app/analytics/log-event';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import type { LocationObject } from '@/app/session/places';
import { store } from '@/app/store/store';
import type { Trip } from '../request/ride-search-payload';

const lookedForEvents = [
  'VR_USER_SOURCE_AND_DESTINATION',
  'VR_USER_SOURCE_AND_DESTINATION_7D',
  'VR_USER_SOURCE_AND_DESTINATION_30D',
] as const;

/**
 * Each of the three names is logged twice, first with the places alone and then with the time
 * added, which makes six events per call. The second round shares one timestamp.
 */
export function logPlacesLookedFor({ source, stops }: Trip) {
  const places = { vr_user_enter_source: source, vr_user_enter_destination: stops };
  for (const name of lookedForEvents) logEvent(name, places);
  const now = new Date().toISOString();
  for (const name of lookedForEvents) logEvent(name, { ...places, 'Latest Search': now });
  cleverTapAnalytics.setProfile({ 'Latest Search From': `lat: ${source?.lat} long: ${source?.lng}` });
}

/**
 * The end becomes the prefix of the keys, so 'source' gives `source_lat`. Without a place the keys
 * remain, with undefined values.
 */
export const placeProperties = (end: 'source' | 'destination', place: LocationObject | null | undefined) => ({
  [`${end}_lat`]: place?.lat,
  [`${end}_lng`]: place?.lng,
  [`${end}_title`]: place?.title,
  [`${end}_city`]: place?.serviceabilityCity,
});

/**
 * The destination is the last stop; those in between aren't logged.
 */
export const logScheduledPlaces = ({ source, stops, pickupTime }: Trip) =>
  logEvent('USER_ENTERED_LOCATION_SCHEDULED_ONEWAY', {
    ...placeProperties('source', source),
    ...placeProperties('destination', stops.at(-1)),
    pickup_time: pickupTime,
  });

export function logSearchAnswered({ source, stops }: Trip, searchId: string) {
  // Without a known position `lat` and `lon` are undefined, and the event is logged all the same.
  const { latitude: lat, longitude: lon } = store.getState().session.currentLocationCoords?.coords ?? {};
  logEvent('VR_USER_ESTIMATE', { search_id: searchId, current_location: { lat, lon } });
  const [pickupZone, dropZone] = [source?.specialLocation, stops.at(-1)?.specialLocation];
  if (pickupZone) logEvent('VR_SPECIAL_LOCATION_SEARCH', { special_zone_id: pickupZone.id });
  if (dropZone) logEvent('VR_SPECIAL_LOCATION_DROP_SEARCH', { special_zone_id: dropZone.id });
}
