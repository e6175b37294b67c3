import { logEvent } from '@/app/analytics/log-event';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { oauthService } from '../accounts/oauth-service';
import { clearNativeLogin, loggingOutUser } from './log-out';
import { giveUpPushAddress } from './push-address';

/**
 * Logs out a rider who has asked for it, unless another call has found out
 * before that the backend has done so.
 */
export function signOutForGood() {
  if (!selectToken(store.getState())) return;
  void oauthService.signOut();
  logEvent('VR_USER_LOGOUT');
  giveUpPushAddress();
  loggingOutUser(dispatch);
  clearNativeLogin({ LOCAL_CUG_ENABLED: 'false' });
}
