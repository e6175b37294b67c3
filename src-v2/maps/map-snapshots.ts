import type { RefObject } from 'react';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { deleteMapSnapshots, MAP_SNAPSHOTS } from '@/app/files/delete-rider-files';
import { watchRider } from '@/app/rider/watch-rider';
import { deleteItem, getJsonItem, setJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { fileStore } from '@/platform/files/file-store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import type { MapHandle } from './scene/map-handle';

const PREFIX = 'map_snapshot_';
const LIFETIME_MS = 86_400_000;
const SETTLE_MS = 1000;

type MapRef = RefObject<MapHandle | null>;

const setMapSnapshotWithExpiry = (journeyId: string, uri: string) =>
  setJsonItem(`${PREFIX}${journeyId}`, { uri, expiry: Date.now() + LIFETIME_MS });

const clearMapSnapshot = (journeyId: string) => deleteItem(`${PREFIX}${journeyId}`);

export function getMapSnapshotWithExpiryCheck(journeyId: string) {
  const { uri, expiry } = getJsonItem(`${PREFIX}${journeyId}`, { uri: '', expiry: 0 });
  if (uri && Date.now() <= expiry) return uri;
  clearMapSnapshot(journeyId);
  return null;
}

export function clearAllMapSnapshots() {
  for (const key of keyValueStore.getAllKeys()) if (key.startsWith(PREFIX)) keyValueStore.remove(key);
  void quietly('[MapSnapshot] Failed to clear all map snapshots:', deleteMapSnapshots);
}

/** Browsers hand over the picture itself, which is too large for the key-value store: it becomes a file. */
async function asFile(uri: string, journeyId: string) {
  if (!uri.startsWith('data:')) return uri;
  const path = `${MAP_SNAPSHOTS}/${encodeURIComponent(journeyId)}.jpg`;
  await fileStore.write(
    path,
    Uint8Array.from(atob(uri.slice(uri.indexOf(',') + 1)), char => char.charCodeAt(0)),
  );
  return path;
}

/** The address under which a stored snapshot can be shown. */
export const showableUri = async (uri: string) =>
  uri.startsWith(MAP_SNAPSHOTS) ? fileStore.uriOf(uri) : uri;

async function captureMapSnapshot(mapRef: MapRef, journeyId: string) {
  if (!mapRef.current) return null;
  const isSameRider = watchRider();
  await wait(SETTLE_MS);
  const stored = await quietly(
    `[MapSnapshot] takeSnapshot map snapshot failed for journey ${journeyId}:`,
    async () => {
      // The whole map: Android would squeeze it into any other shape.
      const uri = await mapRef.current?.takeSnapshot({ format: 'jpg', quality: 1, result: 'file' });
      const file = uri && (await asFile(uri, journeyId));
      if (!file || isSameRider()) return file;
      if (file.startsWith(MAP_SNAPSHOTS)) await fileStore.remove(file);
      return undefined;
    },
  );
  return stored || null;
}

export const isMapSnapshotDue = (journeyId: string) =>
  selectAppConfig(store.getState()).flowConfig.enableMapSnapshot && !getMapSnapshotWithExpiryCheck(journeyId);

/** The journey's picture: the stored one, else a new one where the edition takes them. */
export async function captureMapSnapshotSafely(
  mapRef: MapRef,
  journeyId: string,
  appState: string,
  delayMs = 0,
) {
  if (!selectAppConfig(store.getState()).flowConfig.enableMapSnapshot) return null;
  const known = getMapSnapshotWithExpiryCheck(journeyId);
  if (known) return known;
  if (delayMs > 0) await wait(delayMs);
  const uri = appState === 'active' ? await captureMapSnapshot(mapRef, journeyId) : null;
  if (uri) setMapSnapshotWithExpiry(journeyId, uri);
  return uri;
}

/** Whole seconds from a time until now. @public No screen tells a picture's age yet. */
export const calculateTimeDifference = (time: string | number | Date) =>
  Math.trunc((Date.now() - new Date(time).getTime()) / 1000);
