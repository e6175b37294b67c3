import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { networkApi } from '../endpoints/network-endpoints';
import { mapCityToFrfsCityType, networkCityOf } from './transit-city';
import {
  clearTransportData,
  getTransportData,
  getTransportDataCity,
  isTransportDataConfirmed,
  noteTransportDataConfirmed,
  persistTransportData,
  whenTransportDataIsThere,
} from './transport-data-store';

/** The operating city as calls name it. */
export const selectTransitCity = (state: AppState) => mapCityToFrfsCityType(selectOperatingCity(state));

export const selectNetworkCity = (state: AppState) => networkCityOf(selectOperatingCity(state));

/** Whether the stored snapshot is this city's. While the city isn't known, any snapshot will do. */
export const isSnapshotOf = (city: string) => !city || city === getTransportDataCity();

/** The stored snapshot. That of another city is deleted, since its stops would mislead. */
function snapshotOf(city: string) {
  if (getTransportData() && !isSnapshotOf(city)) clearTransportData();
  return getTransportData();
}

function takeOver(answer: PublicTransportData, city: string, versionInUse: string | undefined) {
  const version = answer.publicTransportConfigVersion;
  try {
    logger.logWarn(
      `[PublicTransportData] Processing new data. Updating from ${versionInUse} -> ${version}`,
      'PublicTransportData',
    );
    persistTransportData(answer, city);
    const state = store.getState();
    const profile = selectUserProfile(state);
    if (!profile) return;
    const payload = { ...profile, publicTransportVersion: version };
    changeRider.setProfile(payload);
  } catch (error) {
    logger.error('[PublicTransportData] Error processing and caching data:', error);
    logger.logError(
      `[PublicTransportData] Error processing version: ${version} and caching data : ${error}`,
      'PublicTransportData',
    );
  }
}

/** Fetches a city's snapshot. The returned function stores it, if that is still the operating city. */
async function fetchSnapshot(city: string): Promise<() => void> {
  await whenTransportDataIsThere();
  const held = getTransportData();
  const version = city === getTransportDataCity() ? held?.publicTransportConfigVersion : undefined;
  const listed = mapCityToFrfsCityType(city);
  const request = { city: listed === 'AnyCity' ? undefined : listed, publicTransportConfigVersion: version };
  const answer = await answerOf(
    dispatch(networkApi.endpoints.publicTransportDataGet.initiate(request, { forceRefetch: true })),
  );
  return () => {
    if (city !== selectNetworkCity(store.getState())) return;
    // Stops may be corrected under the version that the device holds. Without any, there is nothing new.
    const isNew = answer.publicTransportConfigVersion !== version || answer.stations.length > 0;
    if (isNew) takeOver(answer, city, version);
    noteTransportDataConfirmed();
  };
}

const running = new Map<string, Promise<() => void>>();

/** Callers at the same time share one request and its failure. */
function fetchOnce(city: string) {
  const fetching = running.get(city) ?? fetchSnapshot(city).finally(() => running.delete(city));
  running.set(city, fetching);
  return fetching;
}

/** Asks the backend for the operating city's network. */
export async function refreshTransportData(): Promise<void> {
  const putInForce = await fetchOnce(selectNetworkCity(store.getState()));
  putInForce();
}

/** Fetches the snapshot of the rider's next city. Call the returned function once the city has changed. */
export const fetchTransportDataOf = (city: string) => fetchOnce(networkCityOf(city));

/** Makes the stored snapshot available at once. Once a day it asks whether there is a newer one. */
export async function loadTransportData(): Promise<void> {
  await whenTransportDataIsThere();
  const city = selectNetworkCity(store.getState());
  if (!snapshotOf(city) || !isTransportDataConfirmed()) await refreshTransportData();
}
