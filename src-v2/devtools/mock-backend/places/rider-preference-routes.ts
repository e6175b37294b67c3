/*
 * Keeps usual pickup points per geohash cell and answers the app's preference requests from them.
 * A pickup gets into the record through addUsualPickup or a POST, and a GET finds it by turning
 * the query's coordinates into a cell again. The same address also carries the notification
 * choice, which is handed on to the profile's record.
 */
import type { LatLong } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { standInPosition } from '@/places/location/mock-position';
import { mockClock } from '../mock-clock';
import { createRoute } from '../mock-routes';
import { notificationPreference, saveNotificationPreference } from '../profile/preferences';
import { storedRecord } from '../stored-record';

/**
 * Writing in addUsualPickup and looking up in the GET route share this precision. With two
 * different ones the keys would not match.
 */
const CELL_PRECISION = 8;

const preferencesByCell = storedRecord<Record<string, object>>('rider_preferences', {});

const cellOf = (point: LatLong) => encodeGeoHash(point.lat, point.lon, CELL_PRECISION);

/** For whoever searches from where they are now: a few steps to the north. */
export function addUsualPickup() {
  const here = standInPosition();
  if (!here) return;
  const { lat: pickupLat, lon: pickupLon } = destinationPoint(here, 0, 60);
  const sourceGeohash = cellOf(here);
  const [createdAt, updatedAt] = [mockClock.iso(), mockClock.iso()];
  const source = { sourceGeohash, sourceLat: here.lat, sourceLon: here.lon };
  const pickup = { pickupLat, pickupLon, pickupAddress: 'Cubbon Road gate' };
  // The key is the cell the rider stands in, not that of the pickup, because a search asks with
  // its source. A second call from the same cell replaces the first.
  preferencesByCell.update({ [sourceGeohash]: { id: 'usual', createdAt, updatedAt, ...source, ...pickup } });
}

/** One address serves the usual pickups and the choice of notifications. */
export const getRiderPreferenceRoutes = () => [
  createRoute('GET', '/riderPreference', ({ query }) => {
    const cell = cellOf({ lat: Number(query.get('sourceLat')), lon: Number(query.get('sourceLon')) });
    const preference = preferencesByCell.get()[cell];
    return {
      locationPickups: preference ? [preference] : [],
      notificationPreference: notificationPreference.get().saved,
    };
  }),
  createRoute('POST', '/riderPreference', ({ body }) => {
    if (body.preferenceType === 'NOTIFICATION_PREFERENCE')
      saveNotificationPreference(body.notificationPreferenceData);
    else preferencesByCell.update({ [String(body.sourceGeohash)]: body });
    return { result: 'Success' };
  }),
];
