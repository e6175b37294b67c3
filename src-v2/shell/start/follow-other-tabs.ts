import { selectToken } from '@/app/rider/auth-slice';
import { getStringItem } from '@/app/storage/storage';
import { dropWaiting } from '@/app/store/saved-state';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { newVersion } from '@/platform/new-version/new-version';
import { onChangeInOtherTab } from '@/platform/storage/other-tabs';

/**
 * Logs this tab out when its rider has logged out in another one. Otherwise it would write the rider's data
 * back.
 */
export function followOtherTabs() {
  onChangeInOtherTab('REGISTRATION_TOKEN', () => {
    const own = selectToken(store.getState());
    const stored = getStringItem('REGISTRATION_TOKEN');
    if (!own || own === stored) return;
    if (!stored) return loggingOutUser(dispatch);
    // Somebody else has signed in since. A logout here would delete their data and a last save would replace
    // it, so this tab drops what it has not saved yet, and restarts.
    dropWaiting();
    void newVersion.restart();
  });
}
