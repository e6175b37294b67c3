import { selectToken } from '@/app/rider/auth-slice';
import { deleteItem, getStringItem } from '@/app/storage/storage';
import { type AppDispatch, store } from '@/app/store/store';
import { authApi } from '../auth-endpoints';
import { forgetMessages, forgetRider } from './log-out';
import { giveUpPushAddress } from './push-address';

/**
 * Who had to sign in anew goes on getting the messages about their ride, and finds those that
 * came meanwhile. They are nobody else's.
 */
function forgetMessagesOfOther(riderId: string | undefined) {
  const awaited = getStringItem('RIDER_TO_RETURN');
  deleteItem('RIDER_TO_RETURN');
  if (awaited && awaited === riderId) return;
  forgetMessages();
  if (awaited !== undefined) giveUpPushAddress();
}

/**
 * While this browser tab stood at the login, another rider may have signed in in another one. Nothing of
 * theirs may mix with what belongs to this one, and their session ends. Their token stays until it is
 * replaced, since without one their tab would log out, and delete what this one stores.
 */
function forgetRiderOfOtherTab(dispatch: AppDispatch, riderId: string | undefined) {
  const token = getStringItem('REGISTRATION_TOKEN');
  if (selectToken(store.getState()) || !token) return;
  const isSomebodyElse = riderId && getStringItem('USER_ID') !== riderId;
  forgetRider(dispatch);
  // The same rider's two sign-ins may be one session.
  if (!isSomebodyElse) return;
  void dispatch(authApi.endpoints.logOut.initiate({ token }));
  giveUpPushAddress();
}

/** Called before a sign-in is stored. */
export function forgetEarlierRider(dispatch: AppDispatch, riderId: string | undefined) {
  forgetMessagesOfOther(riderId);
  forgetRiderOfOtherTab(dispatch, riderId);
}
