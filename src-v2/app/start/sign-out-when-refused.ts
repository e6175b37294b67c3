import { isRejectedWithValue } from '@reduxjs/toolkit';
import { loggingOutUser } from '@/auth/session/log-out';
import { getRejectedEndpointName, isSilentAuthFailureEndpoint } from '../http/api-error';
import { logger } from '../log/logger';
import { selectToken } from '../rider/auth-slice';
import { sessionActions } from '../session/session-slice';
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
    const notice = { visible: true, messageTextKey: 'SessionEndedSignInAgain', autoDismissAfter: 5000 };
    dispatch(sessionActions.setToastProps(notice));
    return result;
  });
}
