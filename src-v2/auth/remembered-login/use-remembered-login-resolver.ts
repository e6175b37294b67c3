import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { deadline } from '@/app/async/deadline';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { probeRememberedLogin } from './probe-remembered-login';
import {
  type AvailableLogin,
  rememberedLoginResolved,
  selectRememberedLoginStatus,
} from './remembered-login-slice';
import { clearRememberedLogin, getRememberedLogin } from './remembered-login-store';

const REMEMBERED_LOGIN_READ_TIMEOUT_MS = 3000;

async function getRememberedLoginWithTimeout(limitMs: number) {
  try {
    return { login: await deadline(limitMs, getRememberedLogin), timedOut: false };
  } catch {
    return { login: null, timedOut: true };
  }
}

/**
 * Finds out who can come back without a code. It stops, without a trace, as soon as `abandoned` is aborted.
 */
export async function resolveRememberedLogin(abandoned: AbortSignal): Promise<AvailableLogin | null> {
  const { login, timedOut } = await getRememberedLoginWithTimeout(REMEMBERED_LOGIN_READ_TIMEOUT_MS);
  if (abandoned.aborted) return null;
  if (!login) {
    if (timedOut) logEvent('VR_USER_REMEMBERED_LOGIN_UNAVAILABLE', { stage: 'read' });
    else logEvent('VR_USER_REMEMBERED_LOGIN_ABSENT');
    return null;
  }

  // From here on the backend is asked, which may take a while. What waits for the
  // first screen doesn't wait for that.
  markFirstContentFrame();
  const start = Date.now();
  const outcome = await probeRememberedLogin(login.token);
  const durationMs = Date.now() - start;
  if (abandoned.aborted) return null;
  if (outcome.kind === 'valid') return { ...login, profile: outcome.profile };
  if (outcome.kind === 'rejected') {
    logEvent('VR_USER_REMEMBERED_LOGIN_REJECTED', { source: 'launch', durationMs });
    void clearRememberedLogin();
  } else {
    logEvent('VR_USER_REMEMBERED_LOGIN_UNAVAILABLE', { stage: 'probe', durationMs });
  }
  return null;
}

/**
 * Decides once for each start of the app, while nobody is signed in, whether somebody can be welcomed back.
 */
export function useRememberedLoginResolver() {
  const dispatch = useAppDispatch();
  const isEnabled = useAppSelector(state => selectAppConfig(state).flowConfig.enableRememberedLogin);
  const isUndecided = useAppSelector(
    state => selectRememberedLoginStatus(state) === 'unknown' && !selectToken(state),
  );

  useEffect(() => {
    if (!isUndecided) return;
    if (!isEnabled) {
      dispatch(rememberedLoginResolved(null));
      return;
    }
    const abandoned = new AbortController();
    void resolveRememberedLogin(abandoned.signal).then(login => {
      if (!abandoned.signal.aborted) dispatch(rememberedLoginResolved(login));
    });
    return () => abandoned.abort();
  }, [isUndecided, isEnabled, dispatch]);
}
