import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { globalCache } from '@/app/cache/in-memory-cache';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { deleteItem, getNumberItem, setNumberItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { networkStore } from './network-store';
import { clearRouteCache } from './route-cache-slice';
import { prewarmTransitSearchIndex } from './search/transit-search';
import { PUBLIC_TRANSPORT_DATA_KEY } from './stored-network';

export const TRANSPORT_CACHE_TTL_MS = 86_400_000;

const CONFIRMED_AT_KEY = 'public_transport_confirmed_at';
const RETIRED_KEYS = ['public_transport_data_v20', 'public_transport_data_v22', 'public_transport_data_v25'];

let heldCity: string | undefined;
const subscribers = new Set<() => void>();

/**
 * Resolves once the device's copy can be read. Until then there seems to be none: a
 * browser fetches it from a file.
 */
export const whenTransportDataIsThere = () => networkStore.opened;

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
  deleteItem(CONFIRMED_AT_KEY);
  const version = snapshot.publicTransportConfigVersion;
  networkStore.write({ city: city ?? '', version, text: JSON.stringify(snapshot) });
  clearSnapshotMeta();
  publish(snapshot, city);
}

/** Brings the stored snapshot into memory, whatever its age. */
function hydrateTransportDataFromStorage() {
  for (const key of RETIRED_KEYS) keyValueStore.remove(key);
  const network = networkStore.read();
  if (!network) return;
  const stored = safeJsonParse<Partial<PublicTransportData> | null>(
    network.text,
    null,
    'public transport data',
  );
  if (!stored) {
    logger.logError('[PublicTransportData] cached snapshot failed to parse', 'PublicTransportData');
    return;
  }
  const empty = {
    publicTransportConfigVersion: network.version,
    stations: [],
    routes: [],
    routeStopMappings: [],
  };
  publish({ ...empty, ...stored }, network.city || undefined);
}

/** The snapshot, read again from the device once the copy in memory has expired. Not for use in a render. */
export function getTransportData() {
  if (!peekTransportData()) hydrateTransportDataFromStorage();
  return peekTransportData();
}

export function clearTransportData() {
  globalCache.delete(PUBLIC_TRANSPORT_DATA_KEY);
  heldCity = undefined;
  networkStore.remove();
  deleteItem(CONFIRMED_AT_KEY);
  clearSnapshotMeta();
  announce();
}
