import { hostEvents } from '../host/host-events';
import { nativeHost } from '../host/native-host';

/** How the store's updates reach the rider: "force_update", "flexible_update", "ignore_update". */
export const appUpdate = {
  check(method: string) {
    nativeHost.AppUpdate?.checkAndUpdateApp?.(method);
  },
  /** Tells when an update is on the phone and only needs a restart. */
  onDownloaded: (listener: () => void) => hostEvents.listen('AppUpdateDownloaded', listener),
  /** Installs the update and starts the app again. */
  complete() {
    nativeHost.AppUpdate?.completeUpdate?.();
  },
};
