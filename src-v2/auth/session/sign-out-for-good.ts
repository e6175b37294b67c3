import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { oauthService } from '../accounts/oauth-service';
import { clearRememberedLogin } from '../remembered-login/remembered-login-store';
import { clearNativeLogin, loggingOutUser } from './log-out';

/** For a rider who leaves by their own wish: whoever opens the app next must not be welcomed as them. */
export async function signOutForGood() {
  void oauthService.signOut();
  await quietly('The remembered sign-in is still there:', () => deadline(1000, clearRememberedLogin));
  loggingOutUser(dispatch);
  clearNativeLogin({ LOCAL_CUG_ENABLED: 'false' });
}
