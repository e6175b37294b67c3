import { selectToken } from '@/app/rider/auth-slice';
import { getStringItem } from '@/app/storage/storage';
import { type AppDispatch, store } from '@/app/store/store';
import { authApi } from '../auth-endpoints';
import { forgetRider } from './log-out';

/**
 * Called before a sign-in is stored. While this browser tab stood at the login, another rider may have signed in in another
 * one. Nothing of theirs may mix with what belongs to this one, and their session ends. Their token stays until it is
 * replaced, since without one their tab would log out, and delete what this one stores.
 */
export function forgetRiderOfOtherTab(dispatch: AppDispatch, riderId: string | undefined) {
  const token = getStringItem('REGISTRATION_TOKEN');
  if (selectToken(store.getState()) || !token) return;
  const isSomebodyElse = riderId && getStringItem('USER_ID') !== riderId;
  forgetRider(dispatch);
  // The same rider's two sign-ins may be one session.
  if (isSomebodyElse) void dispatch(authApi.endpoints.logOut.initiate({ token }));
}
