import { isRejectedWithValue } from '@reduxjs/toolkit';
import { loggingOutUser } from '@/auth/session/log-out';
import { showSnackbar } from '@/design/snackbar/snackbar-host';
import { getTranslationString } from '@/i18n/translate';
import { getRejectedEndpointName, isSilentAuthFailureEndpoint } from '../http/api-error';
import { logger } from '../log/logger';
import { selectToken } from '../rider/auth-slice';
import { addMiddleware, dispatch, store } from '../store/store';

const UNAUTHORIZED = 401;

/** A refusal whose body can't be read tells its status beside it. */
const isUnauthorized = (error: unknown) => {
  const { status, originalStatus } = error as { status?: unknown; originalStatus?: unknown };
  return status === UNAUTHORIZED || originalStatus === UNAUTHORIZED;
};

/**
 * Logs out when the backend refuses the rider's token. Refusals of an older token don't get this far: `api` drops
 * whatever was asked by someone who has left.
 */
export function signOutWhenRefused() {
  addMiddleware(() => next => action => {
    const result = next(action);
    if (!isRejectedWithValue(action) || !isUnauthorized(action.payload)) return result;
    const endpoint = getRejectedEndpointName(action);
    if (!endpoint || isSilentAuthFailureEndpoint(action) || !selectToken(store.getState())) return result;

    logger.logError(`${endpoint} was refused as unauthorized`, 'QueryClient');
    loggingOutUser(dispatch);
    showSnackbar({ message: getTranslationString('SessionEndedSignInAgain'), duration: 5000 });
    return result;
  });
}
