import { newVersion } from '@/platform/new-version/new-version';
import { quietly } from '../async/quietly';
import { selectUserId } from '../rider/user-selectors';
import { sessionActions } from '../session/session-slice';
import { dispatch, persistor, store } from '../store/store';

const LOOK_AGAIN_AFTER_MS = 5 * 60_000;

let lookedAt = Number.NEGATIVE_INFINITY;
let waiting: string | undefined;
let reported: string | undefined;

/**
 * New versions of the app's scripts: they are loaded beside the running ones and take over at the next start.
 */
export const otaUpdates = {
  /** Offers a restart when a new version waits; again after a logout, which takes the offer back. */
  async lookForUpdate() {
    const now = performance.now();
    if (now - lookedAt >= LOOK_AGAIN_AFTER_MS) {
      lookedAt = now;
      waiting = (await quietly('No look for a new version:', newVersion.waiting)) ?? waiting;
    }
    if (!waiting) return;
    if (waiting !== reported) dispatch(sessionActions.setOtaPendingDownloadVersion(waiting));
    dispatch(sessionActions.setOtaReloadPromptShown(true));
    void otaUpdates.flushPendingOTADownloadReport(selectUserId(store.getState()));
  },

  /** A download is reported once, as soon as it is known whose it is. */
  async flushPendingOTADownloadReport(userId: string | undefined) {
    const version = store.getState().session.otaPendingDownloadVersion;
    if (!version || !userId) return;
    reported = version;
    dispatch(sessionActions.setOtaPendingDownloadVersion(null));
    await quietly('The download was not reported:', async () =>
      (await import('./download-report')).reportVersionDownload({ version, userId }),
    );
  },

  async applyOTAReload() {
    persistor.flush();
    return (await quietly('No restart:', newVersion.restart)) ?? false;
  },
  getOTAPackageVersion: newVersion.running,
};
