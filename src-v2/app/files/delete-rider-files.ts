import { fileStore } from '@/platform/files/file-store';
import { removeOutgoing } from '@/platform/files/send-from-disk';
import { quietly } from '../async/quietly';
import { getStringItem } from '../storage/storage';

/** Holds a map of each journey that the rider has made. */
export const MAP_SNAPSHOTS = 'map-snapshots';

async function deleteIn(folder: string, isRiders: (name: string) => boolean) {
  for (const name of await fileStore.list(folder))
    if (isRiders(name)) await fileStore.remove(folder ? `${folder}/${name}` : name);
}

export const deleteMapSnapshots = () => deleteIn(MAP_SNAPSHOTS, () => true);

export const SAFETY_RECORDING = 'safety-recording';
const isLeftForRider = (name: string) =>
  name.startsWith(SAFETY_RECORDING) && getStringItem('LEFT_RECORDING') !== undefined;

/**
 * Deletes the rider's recordings, sent or not, journeys, saved receipts and what the support chat has kept.
 * No other sounds lie among the app's own files.
 */
export const deleteRiderFiles = () =>
  quietly('The rider’s files were not deleted:', async () => {
    removeOutgoing();
    await deleteIn('', name => /\.(m4a|mp3)$|^issue-(doc|video)-/.test(name) && !isLeftForRider(name));
    await deleteMapSnapshots();
    await deleteIn('downloads', () => true);
  });
