import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { globalCache } from '@/app/cache/in-memory-cache';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import {
  deleteItem,
  getNumberItem,
  getStringItem,
  setJsonItem,
  setNumberItem,
  setStringItem,
} from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { clearRouteCache } from './route-cache-slice';
import { prewarmTransitSearchIndex } from './search/transit-search';

export const PUBLIC_TRANSPORT_DATA_KEY = 'public_transport_data_v26';
const PUBLIC_TRANSPORT_CONFIG_VERSION_KEY = 'public_transport_config_version';
export const TRANSPORT_CACHE_TTL_MS = 86_400_000;

const CITY_KEY = 'public_transport_city';
const CONFIRMED_AT_KEY = 'public_transport_confirmed_at';
const RETIRED_KEYS = ['public_transport_data_v20', 'public_transport_data_v22', 'public_transport_data_v25'];

let heldCity: string | undefined;
const subscribers = new Set<() => void>();

const getStoredTransportVersion = () => getStringItem(PUBLIC_TRANSPORT_CONFIG_VERSION_KEY) || undefined;
export const getTransportDataCity = () => heldCity;

/** The snapshot, if it is in memory. Safe to call while rendering. */
export const peekTransportData = () => globalCache.get<PublicTransportData>(PUBLIC_TRANSPORT_DATA_KEY);

export function subscribeTransportData(callback: () => void) {
  subscribers.add(callback);
  return () => void subscribers.delete(callback);
}

function announce() {
  for (const callback of subscribers) callback();
}

function publish(snapshot: PublicTransportData, city: string | undefined) {
  globalCache.set(PUBLIC_TRANSPORT_DATA_KEY, snapshot, TRANSPORT_CACHE_TTL_MS);
  heldCity = city;
  announce();
  void prewarmTransitSearchIndex(snapshot);
}

function removeStoredCopy() {
  deleteItem(PUBLIC_TRANSPORT_CONFIG_VERSION_KEY);
  deleteItem(PUBLIC_TRANSPORT_DATA_KEY);
  deleteItem(CITY_KEY);
  deleteItem(CONFIRMED_AT_KEY);
}

/** Remembers that the backend has no newer snapshot than the stored one. */
export const noteTransportDataConfirmed = () => setNumberItem(CONFIRMED_AT_KEY, Date.now());

/** Whether the stored snapshot was confirmed lately. A time in the future comes from a wrong clock. */
export function isTransportDataConfirmed() {
  const age = Date.now() - (getNumberItem(CONFIRMED_AT_KEY) ?? 0);
  return age >= 0 && age < TRANSPORT_CACHE_TTL_MS;
}

/** Forgets what was fetched for the previous snapshot: its routes may have changed. */
const clearSnapshotMeta = () => dispatch(clearRouteCache());

/** When the device's store is full, the snapshot still works from memory. */
export function persistTransportData(snapshot: PublicTransportData, city?: string) {
  // Should the new copy not fit, the old one must not stay behind under the new version.
  removeStoredCopy();
  setJsonItem(PUBLIC_TRANSPORT_DATA_KEY, snapshot);
  if (city) setStringItem(CITY_KEY, city);
  setStringItem(PUBLIC_TRANSPORT_CONFIG_VERSION_KEY, snapshot.publicTransportConfigVersion);
  clearSnapshotMeta();
  publish(snapshot, city);
}

/** Brings the stored snapshot into memory, whatever its age, and tells its version. */
function hydrateTransportDataFromStorage(): string | undefined {
  for (const key of RETIRED_KEYS) keyValueStore.remove(key);
  const version = getStoredTransportVersion();
  if (!version || peekTransportData()) return version;
  const text = getStringItem(PUBLIC_TRANSPORT_DATA_KEY);
  if (!text) return undefined;
  const stored = safeJsonParse<Partial<PublicTransportData> | null>(text, null, 'public transport data');
  if (!stored) {
    logger.logError('[PublicTransportData] cached snapshot failed to parse', 'PublicTransportData');
    return undefined;
  }
  const empty = { publicTransportConfigVersion: version, stations: [], routes: [], routeStopMappings: [] };
  publish({ ...empty, ...stored }, getStringItem(CITY_KEY));
  return version;
}

/** The snapshot, read again from the device once the copy in memory has expired. Not for use in a render. */
export function getTransportData() {
  if (!peekTransportData()) hydrateTransportDataFromStorage();
  return peekTransportData();
}

export function clearTransportData() {
  globalCache.delete(PUBLIC_TRANSPORT_DATA_KEY);
  heldCity = undefined;
  removeStoredCopy();
  clearSnapshotMeta();
  announce();
}
