import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { push } from '@/platform/push/push';
import { oauthService } from '../accounts/oauth-service';
import { clearRememberedLogin } from '../remembered-login/remembered-login-store';
import { clearNativeLogin, loggingOutUser } from './log-out';

/**
 * Logs out a rider who has asked for it. The remembered login is deleted too, so that the next person to
 * open the app isn't welcomed as this rider.
 */
export async function signOutForGood() {
  void oauthService.signOut();
  await quietly('The remembered sign-in is still there:', () => deadline(1000, clearRememberedLogin));
  // Until the rider signs in elsewhere, the backend sends their messages here: on a phone that was lent, to its owner. Who has to
  // sign in anew goes on getting those about their ride.
  void quietly('The phone still gets the messages of the rider:', push.renewToken);
  loggingOutUser(dispatch);
  clearNativeLogin({ LOCAL_CUG_ENABLED: 'false' });
}
