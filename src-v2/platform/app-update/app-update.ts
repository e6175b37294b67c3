import { addUpdateListener, checkForUpdate, startUpdate } from 'expo-in-app-updates';
import { AppState } from 'react-native';
import { hostEvents } from '../host/host-events';

let isDownloaded = false;
addUpdateListener('updateDownloaded', event => {
  isDownloaded = true;
  hostEvents.emit('AppUpdateDownloaded', event);
});

/** Set while the rider has to update: Back leaves the store's screen, so each return opens it again. */
let held: { mayCover: () => boolean } | undefined;
AppState.addEventListener('change', state => {
  if (state === 'active' && held?.mayCover()) startUpdate(true).catch(() => {});
});

/** Updates from the store. */
export const appUpdate = {
  /**
   * "force_update" holds the rider on the store's screen; "flexible_update" asks, and downloads meanwhile.
   * Neither covers the app while `mayCover` says no.
   */
  async checkAndUpdateApp(method: string, mayCover: () => boolean) {
    held = undefined;
    if (method === 'ignore_update') return;
    const { updateAvailable, immediateAllowed, flexibleAllowed } = await checkForUpdate();
    if (!updateAvailable) return;
    const isForced = method === 'force_update' && !!immediateAllowed;
    held = isForced ? { mayCover } : undefined;
    if (mayCover() && (isForced || flexibleAllowed)) await startUpdate(isForced);
  },
  /** Whether an update waits for its installation. */
  isDownloaded: () => isDownloaded,
  /** Installs a downloaded update, which starts the app again. */
  async completeUpdate() {
    await startUpdate(true);
  },
};
