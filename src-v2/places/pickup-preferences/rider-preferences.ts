import { answerOf } from '@/app/http/answer-of';
import { changeRider } from '@/app/rider/change-rider';
import type { RiderPreference } from '@/app/rider/rider-record';
import { selectRider } from '@/app/rider/user-selectors';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { newId } from '@/platform/ids/new-id';
import { riderPreferenceApi } from './rider-preference-endpoints';

const RIDER_PREF_GEOHASH_PRECISION = 8;
/** A pickup this far from where the search began is a choice, and no slip of the finger. */
const MOVED_METRES = 20;
/** So many rides have to begin at a pickup before it is the usual one. A look at the fares, or a mistake, is none. */
const USUAL_AFTER_RIDES = 2;

const { riderPreferenceGet, riderPreferencePost } = riderPreferenceApi.endpoints;

const cellOf = ({ lat, lon }: LatLong) => encodeGeoHash(lat, lon, RIDER_PREF_GEOHASH_PRECISION);
const isEnabled = (state: AppState) => selectAppConfig(state).flowConfig.customPickupConfig.enabled;
const preferencesOf = (state: AppState) => (isEnabled(state) && selectRider(state).riderPreferences) || [];
const isPickupMoved = (from: LatLong, to: LatLong) => distanceMetres(from, to) >= MOVED_METRES;

const recordFor = (state: AppState, source: LatLong) =>
  preferencesOf(state).find(({ sourceGeohash }) => sourceGeohash === cellOf(source));

/** Where the rider likes to be picked up when a search begins at this point. */
export function getRiderPreferenceForLocation(state: AppState, source: LatLong) {
  const known = recordFor(state, source);
  return known && known.rideCount >= USUAL_AFTER_RIDES ? known : undefined;
}

const keep = (preference: RiderPreference) => changeRider.upsertRiderPreference(preference);

/** Takes in what the backend has for a source. The phone's own record stays when it is the newer one, or the call fails. */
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
    // The backend is told only of usual ones.
    keep({ ...fetched, pickupSubtitle: pickupAddressSubtitle, rideCount: USUAL_AFTER_RIDES });
  }
}

/** Notes a pickup that the rider has moved away from where their search began. It counts once a ride begins there. */
export function rememberPickup(source: LocationObject | null, pickup: LocationObject | null) {
  const state = store.getState();
  const [from, to] = [latLongOf(source), latLongOf(pickup)];
  if (!isEnabled(state) || !from || !to || pickup?.specialLocation || !isPickupMoved(from, to)) return;

  const now = new Date().toISOString();
  const { id = newId(), createdAt = now } = recordFor(state, from) ?? {};
  changeRider.setConfirmedPickup({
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
  });
}

/** Tells the backend of a usual pickup. Nothing waits for its answer. */
function tellBackend({ rideCount: _, pickupSubtitle: pickupAddressSubtitle, ...record }: RiderPreference) {
  const body = { preferenceType: 'LOCATION_PICKUP', ...record, pickupAddressSubtitle } as const;
  void dispatch(riderPreferencePost.initiate({ body }));
}

/** Counts a ride that has begun, for each preference whose pickup it began at. */
export function incrementPreferenceRideCountByPickup(pickup: LatLong) {
  const state = store.getState();
  const { confirmedPickup } = selectRider(state);
  const hasBegunAt = ({ pickupLat, pickupLon }: RiderPreference) =>
    !isPickupMoved(pickup, { lat: pickupLat, lon: pickupLon });
  const known = preferencesOf(state).filter(hasBegunAt);
  const isNew =
    confirmedPickup &&
    hasBegunAt(confirmedPickup) &&
    !known.some(({ sourceGeohash }) => sourceGeohash === confirmedPickup.sourceGeohash);
  for (const preference of isNew ? [...known, confirmedPickup] : known) {
    const counted = { ...preference, rideCount: preference.rideCount + 1 };
    keep(counted);
    if (counted.rideCount === USUAL_AFTER_RIDES) tellBackend(counted);
  }
}
