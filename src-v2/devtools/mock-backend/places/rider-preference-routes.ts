import { encodeGeoHash } from '@/maps/geometry/geohash';
import { createRoute } from '../mock-routes';
import { notificationPreference, saveNotificationPreference } from '../profile/preferences';
import { storedRecord } from '../stored-record';

const CELL_PRECISION = 8;

const preferencesByCell = storedRecord<Record<string, object>>('rider_preferences', {});

export const usualPickups = () => Object.values(preferencesByCell.get());

/** One address serves the usual pickups and the choice of notifications. */
export const getRiderPreferenceRoutes = () => [
  createRoute('GET', '/riderPreference', ({ query }) => {
    const cell = encodeGeoHash(
      Number(query.get('sourceLat')),
      Number(query.get('sourceLon')),
      CELL_PRECISION,
    );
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
