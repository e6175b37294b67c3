import { type Action, isRejected } from '@reduxjs/toolkit';
import { readCallAction } from '@/app/analytics/telemetry/cache-actions';
import { maskPersonalData } from '@/app/analytics/telemetry/mask-personal-data';
import { api } from '@/app/http/api';
import { isSilentAuthFailureEndpoint, isUnauthorized } from '@/app/http/api-error';
import { leavePendingRequests } from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import { selectToken, sessionEnded } from '@/app/rider/auth-slice';
import { selectUserId } from '@/app/rider/user-selectors';
import { setStringItem } from '@/app/storage/storage';
import { addMiddleware, dispatch, store } from '@/app/store/store';
import { isLeaving } from '@/auth/session/leave-by';
import { clearNativeLogin, loggingOutUser } from '@/auth/session/log-out';
import { signOutForGood } from '@/auth/session/sign-out-for-good';
import { showSnackbar } from '@/design/snackbar/snackbar-host';
import { getTranslationString } from '@/i18n/translate';

function endSession() {
  const riderId = selectUserId(store.getState());
  leavePendingRequests(riderId);
  setStringItem('RIDER_TO_RETURN', riderId ?? '');
  dispatch(sessionEnded());
  loggingOutUser(dispatch);
  clearNativeLogin({ CUSTOMER_FIRST_RIDE: '__failed' });
  showSnackbar({ message: getTranslationString('SessionEndedSignInAgain'), duration: 5000 });
}

/**
 * Whether an SOS has not been sent yet. Its screen tells the rider whom to call, and a logout would replace
 * it by onboarding.
 */
function isSosUnsent() {
  const { sos } = store.getState();
  return sos?.sosStage === 'Activating' || !!sos?.unsent;
}

/**
 * Other servers, such as the one for ads, don't know the rider's token: their refusals say nothing about it.
 */
const isOfBackend = ({ type }: Action) => type.startsWith(`${api.reducerPath}/`);

/**
 * Logs each failed call, and logs the rider out when the backend refuses their token. Refusals of an older
 * token don't get this far: `api` drops the answers to riders who have logged out.
 */
export function watchFailedCalls() {
  addMiddleware(() => next => action => {
    const result = next(action);
    const call = readCallAction(action);
    if (!call?.hasFailed || !isRejected(action)) return result;
    // An answer that can't be read leaves no payload, only the reason.
    const failure = call.payload ?? { endpoint: call.endpoint, error: call.errorMessage };
    logger.logError(JSON.stringify(maskPersonalData(failure)), 'QueryClient');
    const isRefused =
      isOfBackend(action) && isUnauthorized(call.payload) && !isSilentAuthFailureEndpoint(action);
    if (isRefused && selectToken(store.getState()) && !isSosUnsent())
      isLeaving() ? signOutForGood() : endSession();
    return result;
  });
}
