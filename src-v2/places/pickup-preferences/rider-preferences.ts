import { answerOf } from '@/app/http/answer-of';
import { changeRider } from '@/app/rider/change-rider';
import type { RiderPreference } from '@/app/rider/rider-record';
import { selectRider, selectRideSearch } from '@/app/rider/user-selectors';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { newId } from '@/platform/ids/new-id';
import { riderPreferenceApi } from './rider-preference-endpoints';

const RIDER_PREF_GEOHASH_PRECISION = 8;
/** A pickup this far from where the search began is a choice, and no slip of the finger. */
const MOVED_METRES = 20;

const { riderPreferenceGet, riderPreferencePost } = riderPreferenceApi.endpoints;

const cellOf = ({ lat, lon }: LatLong) => encodeGeoHash(lat, lon, RIDER_PREF_GEOHASH_PRECISION);
const isEnabled = (state: AppState) => selectAppConfig(state).flowConfig.customPickupConfig.enabled;
const preferencesOf = (state: AppState) => (isEnabled(state) && selectRider(state).riderPreferences) || [];
const isPickupMoved = (from: LatLong, to: LatLong) => distanceMetres(from, to) >= MOVED_METRES;

const pickupOf = ({ pickupLat, pickupLon }: RiderPreference) => ({ lat: pickupLat, lon: pickupLon });

/**
 * Where the rider likes to be picked up when a search begins at this point: there
 * their last ride from here began.
 */
export const getRiderPreferenceForLocation = (state: AppState, source: LatLong) =>
  preferencesOf(state).find(({ sourceGeohash }) => sourceGeohash === cellOf(source));

const keep = (preference: RiderPreference) => changeRider.upsertRiderPreference(preference);

/**
 * Takes in what the backend has for a source. The phone's own record stays when it is
 * the newer one, or the call fails.
 */
export async function fetchRiderPreferences({ lat, lon }: LatLong) {
  if (!isEnabled(store.getState())) return;
  const request = dispatch(
    riderPreferenceGet.initiate({ sourceLat: lat, sourceLon: lon }, { forceRefetch: true }),
  );
  const found = await answerOf(request).catch(() => undefined);
  for (const { pickupAddressSubtitle, ...fetched } of found?.locationPickups ?? []) {
    const own = preferencesOf(store.getState()).find(
      ({ sourceGeohash }) => sourceGeohash === fetched.sourceGeohash,
    );
    if (own && Date.parse(own.updatedAt) >= Date.parse(fetched.updatedAt)) continue;
    keep({ ...fetched, pickupSubtitle: pickupAddressSubtitle, rideCount: 0 });
  }
}

/**
 * Notes where the rider has moved the pickup of this search. It is the usual one once a ride has begun there.
 */
export function rememberPickup(source: LocationObject | null, pickup: LocationObject | null) {
  const state = store.getState();
  const [from, to] = [latLongOf(source), latLongOf(pickup)];
  const known = from && getRiderPreferenceForLocation(state, from);
  const isNew =
    isEnabled(state) &&
    from &&
    to &&
    !pickup?.specialLocation &&
    isPickupMoved(from, to) &&
    (!known || isPickupMoved(pickupOf(known), to));
  if (!isNew) return void dispatch(sessionActions.setConfirmedPickup(null));

  const now = new Date().toISOString();
  const { id = newId(), createdAt = now } = known ?? {};
  dispatch(
    sessionActions.setConfirmedPickup({
      id,
      createdAt,
      updatedAt: now,
      sourceGeohash: cellOf(from),
      sourceLat: from.lat,
      sourceLon: from.lon,
      sourceAddress: source?.title,
      pickupLat: to.lat,
      pickupLon: to.lon,
      pickupAddress: pickup?.title,
      pickupSubtitle: pickup?.subtitle,
      rideCount: 0,
    }),
  );
}

/** Tells the backend of a usual pickup. Nothing waits for its answer. */
function tellBackend({ rideCount: _, pickupSubtitle: pickupAddressSubtitle, ...record }: RiderPreference) {
  const body = { preferenceType: 'LOCATION_PICKUP', ...record, pickupAddressSubtitle } as const;
  void dispatch(riderPreferencePost.initiate({ body }));
}

/**
 * Counts a ride that has begun for each preference whose pickup it began at, and stores
 * the one that was chosen for it.
 */
export function incrementPreferenceRideCountByPickup(pickup: LatLong, bookingId: string) {
  const hasBegunAt = (preference: RiderPreference) => !isPickupMoved(pickup, pickupOf(preference));
  const chosen = selectRideSearch(store.getState(), bookingId)?.confirmedPickup;
  if (chosen && hasBegunAt(chosen)) {
    keep(chosen);
    tellBackend(chosen);
  }
  for (const preference of preferencesOf(store.getState()).filter(hasBegunAt))
    keep({ ...preference, rideCount: preference.rideCount + 1 });
}
