/*
 * Joins the phone's cell towers with the position held in the session, and sends the result to the
 * backend. The first read and `refetch` take the same path.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { type CellTowerReport, cellTowersApi } from '@/api/endpoints/cell-towers';
import { readCellTowers } from '@/platform/telephony/cell-towers';
import { selectCurrentLocation } from '../../session/session-selectors';
import { dispatch, store } from '../../store/store';

/** The network cells around the rider. */
async function fetchTelephonyData(): Promise<CellTowerReport | undefined> {
  // Awaited before the store is read, so that the position is the one known when the cells have
  // arrived.
  const towers = await readCellTowers();
  const { lat, lng, distanceFromCurrentLocation } = selectCurrentLocation(store.getState()) ?? {};
  if (!towers || lat === undefined || lng === undefined) return undefined;
  // The accuracy comes from a text: "12.5 m" would give 12.5, while a missing or unreadable one
  // gives NaN and so 0.
  return {
    towerInfo: towers.map(({ signalStrengthDbm, cellId, ...tower }) => ({
      ...tower,
      cellId: String(cellId),
      signalStrength: signalStrengthDbm,
    })),
    userLat: lat,
    userLng: lng,
    latLngAccuracy: Number.parseFloat(distanceFromCurrentLocation ?? '') || 0,
    timeStamp: new Date().toISOString(),
  };
}

/** Reads the cells when a screen opens and reports them; a report that gets lost is no harm. */
export function useTelephonyInfo() {
  const [data, setData] = useState<CellTowerReport>();
  const refetch = async () => {
    const body = await fetchTelephonyData();
    // An undefined body also replaces the data of an earlier read.
    setData(body);
    // Not awaited, so `refetch` is done before the backend has answered.
    if (body) void dispatch(cellTowersApi.endpoints.storeTowerInfoPost.initiate({ body }));
  };
  const readOnce = useEffectEvent(refetch);
  useEffect(() => void readOnce(), []);
  return { data, refetch };
}
