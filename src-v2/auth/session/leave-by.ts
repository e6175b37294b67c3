import { profileApi } from '@/app/endpoints/profile-endpoints';
import { isUnanswered } from '@/app/http/api-error';
import { untilHeard } from '@/app/http/connection/until-heard';
import { selectToken } from '@/app/rider/auth-slice';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { whenInUse } from '@/app/session/when-in-use';
import { deleteItem, getBoolItem, setBoolItem } from '@/app/storage/storage';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';
import { orFind } from '@/payments/lost-answers/until-answered';
import { probeRememberedLogin } from '../remembered-login/probe-remembered-login';

/**
 * Whether the rider has asked to leave, and nothing tells yet that they haven't. Then a
 * refused token means that they have.
 */
export const isLeaving = () => getBoolItem('IS_LEAVING') === true;
const stay = () => deleteItem('IS_LEAVING');
/** Until the call has ended, the backend may tell the profile and get to the call only then. */
let isAsking = false;
onAction({ match: profileApi.endpoints.getProfile.matchFulfilled }, () => isAsking || stay());

/** The profile tells that the rider is still signed in; a refused token, that they have left. */
async function askWhetherLeft() {
  await whenInUse();
  return refreshProfile().catch(() => undefined);
}

/** The backend no longer knows the token of who has left. */
async function findLeft() {
  const token = selectToken(store.getState());
  const { kind } = token ? await probeRememberedLogin(token) : { kind: 'rejected' };
  if (kind === 'unavailable') throw { status: 'FETCH_ERROR' };
  if (kind === 'rejected') return {};
  stay();
  return undefined;
}

/**
 * Makes the call with which the rider leaves: logging out, or deleting the account. Its answer may get lost,
 * or the app be closed before it comes.
 */
export async function leaveBy(call: () => Promise<object>) {
  setBoolItem('IS_LEAVING', true);
  isAsking = true;
  try {
    await orFind(call, findLeft);
  } catch (error) {
    if (isUnanswered(error)) void untilHeard(askWhetherLeft, isLeaving);
    else stay();
    throw error;
  } finally {
    isAsking = false;
  }
}
