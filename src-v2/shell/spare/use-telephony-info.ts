/*
 * Reads the cells around the phone, keeps the reading as a snapshot for the caller and sends a
 * converted copy to the backend. The snapshot keeps null for an unknown position and a time in
 * milliseconds; only the report turns these into zeros and ISO text. A reading of null becomes the
 * hook's error, and nothing is sent then.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { readCellTowers } from '@/platform/telephony/cell-towers';
import { cellTowersApi } from './cell-towers-endpoint';

interface Position {
  lat?: number;
  lng?: number;
  /** Metres. */
  accuracy?: number;
}

/** The network cells around the phone, and where it was then; null where the phone doesn't tell. */
async function fetchTelephonyData({ lat, lng, accuracy }: Position = {}) {
  const towers = await readCellTowers();
  if (!towers) return null;
  // Only the signal strength gets another name; the other fields of a cell pass through as they
  // are.
  return {
    towerInfo: towers.map(({ signalStrengthDbm, ...tower }) => ({
      ...tower,
      signalStrength: signalStrengthDbm,
    })),
    userLat: lat ?? null,
    userLng: lng ?? null,
    latLngAccuracy: accuracy ?? null,
    timeStamp: Date.now(),
  };
}
type Snapshot = NonNullable<Awaited<ReturnType<typeof fetchTelephonyData>>>;

function riderPosition(): Position {
  const { lat, lng, distanceFromCurrentLocation } = selectCurrentLocation(store.getState()) ?? {};
  // Without a location the empty text parses to NaN, which becomes undefined here, then null in
  // the snapshot and 0 in the report.
  const accuracy = Number.parseFloat(distanceFromCurrentLocation ?? '');
  return { lat, lng, accuracy: Number.isNaN(accuracy) ? undefined : accuracy };
}

/** The backend takes 0/0 for an unknown position. */
async function report({ towerInfo, userLat, userLng, latLngAccuracy, timeStamp }: Snapshot) {
  // The spread comes first so that the text form of cellId replaces the number: 12345 goes out as
  // '12345'.
  await dispatch(
    cellTowersApi.endpoints.storeTowerInfoPost.initiate({
      body: {
        towerInfo: towerInfo.map(tower => ({ ...tower, cellId: String(tower.cellId) })),
        userLat: userLat ?? 0,
        userLng: userLng ?? 0,
        latLngAccuracy: latLngAccuracy ?? 0,
        timeStamp: new Date(timeStamp).toISOString(),
      },
    }),
  );
}

/** Reads the cells when a screen opens and reports them; a report that gets lost is no harm. */
export function useTelephonyInfo({ fetchOnMount = true, includeLocation = true } = {}) {
  const [data, setData] = useState<Snapshot | null>(null);
  const [isLoading, setIsLoading] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const refetch = async () => {
    setIsLoading(true);
    setError(null);
    // With includeLocation off, the empty position gives null coordinates, which are reported as
    // 0/0.
    const snapshot = await fetchTelephonyData(includeLocation ? riderPosition() : {});
    if (snapshot) {
      // Set before the report goes out, so the caller has the cells without waiting for the
      // backend. isLoading stays true until the report is done.
      setData(snapshot);
      await quietly('The cells were not reported:', () => report(snapshot));
    } else setError('Failed to fetch telephony data');
    setIsLoading(false);
    return snapshot;
  };
  // An effect event sees the current props without being a dependency, so the effect below can run
  // on mount alone.
  const readOnce = useEffectEvent(() => {
    if (fetchOnMount) void refetch();
  });
  useEffect(() => readOnce(), []);
  return { data, isLoading, error, refetch };
}
