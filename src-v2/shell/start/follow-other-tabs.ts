import { selectToken } from '@/app/rider/auth-slice';
import { getStringItem } from '@/app/storage/storage';
import { stopSaving } from '@/app/store/saved-state';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { newVersion } from '@/platform/new-version/new-version';
import { onChangeInOtherTab } from '@/platform/storage/other-tabs';

/**
 * All tabs of a browser have one rider. This one logs out when its rider has done so in another tab, or it
 * would write the rider's data back.
 */
export function followOtherTabs() {
  onChangeInOtherTab('REGISTRATION_TOKEN', () => {
    const own = selectToken(store.getState());
    const stored = getStringItem('REGISTRATION_TOKEN');
    if ((own ?? '') === (stored ?? '')) return;
    if (!stored) return loggingOutUser(dispatch);
    // Somebody has signed in elsewhere. A logout here would delete their data and a save would replace it, so
    // this tab saves nothing more, and restarts.
    stopSaving();
    void newVersion.restart();
  });
}
