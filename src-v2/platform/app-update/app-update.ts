import { addUpdateListener, checkForUpdate, startUpdate } from 'expo-in-app-updates';
import { AppState } from 'react-native';
import { hostEvents } from '../host/host-events';

let isDownloaded = false;
addUpdateListener('updateDownloaded', event => {
  isDownloaded = true;
  hostEvents.emit('AppUpdateDownloaded', event);
});

/** True while the rider has to update: Back leaves the store's screen, so each return opens it again. */
let isHeld = false;
AppState.addEventListener('change', state => {
  if (isHeld && state === 'active') startUpdate(true).catch(() => {});
});

/** Updates from the store. */
export const appUpdate = {
  /** "force_update" holds the rider on the store's screen; "flexible_update" asks, and downloads meanwhile. */
  async checkAndUpdateApp(method: string) {
    if (method === 'ignore_update') return;
    const { updateAvailable, immediateAllowed, flexibleAllowed } = await checkForUpdate();
    if (!updateAvailable) return;
    isHeld = method === 'force_update' && !!immediateAllowed;
    if (isHeld) await startUpdate(true);
    else if (flexibleAllowed) await startUpdate(false);
  },
  /** Whether an update waits for its installation. */
  isDownloaded: () => isDownloaded,
  /** Installs a downloaded update, which starts the app again. */
  async completeUpdate() {
    await startUpdate(true);
  },
};
