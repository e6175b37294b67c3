import { selectToken } from '@/app/rider/auth-slice';
import { getStringItem } from '@/app/storage/storage';
import { dropWaiting } from '@/app/store/saved-state';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { newVersion } from '@/platform/new-version/new-version';
import { onChangeInOtherTab } from '@/platform/storage/other-tabs';

/** A tab whose rider has logged out elsewhere must not stay signed in: it would write their data back. */
export function followOtherTabs() {
  onChangeInOtherTab('REGISTRATION_TOKEN', () => {
    const own = selectToken(store.getState());
    const stored = getStringItem('REGISTRATION_TOKEN');
    if (!own || own === stored) return;
    if (!stored) return loggingOutUser(dispatch);
    // Somebody else has signed in since, whose data a logout would delete and a last write would replace.
    dropWaiting();
    void newVersion.restart();
  });
}
