import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { push } from '@/platform/push/push';
import { oauthService } from '../accounts/oauth-service';
import { clearNativeLogin, loggingOutUser } from './log-out';

/** Logs out a rider who has asked for it, unless another call has found out before that the backend has done so. */
export function signOutForGood() {
  if (!selectToken(store.getState())) return;
  void oauthService.signOut();
  logEvent('VR_USER_LOGOUT');
  // Until the rider signs in elsewhere, the backend sends their messages here: on a phone that was lent, to its owner. Who has to
  // sign in anew goes on getting those about their ride.
  void quietly('The phone still gets the messages of the rider:', push.renewToken);
  loggingOutUser(dispatch);
  clearNativeLogin({ LOCAL_CUG_ENABLED: 'false' });
}
