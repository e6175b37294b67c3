/*
 * Runs the side effects of the screen that greets a remembered rider: a view event, a check on
 * return from the background, and the move to the login screen. The two hooks meet only in the
 * store: a rejected probe discards the remembered login, and the changed status then sets off the
 * redirect.
 */
import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState as DeviceAppState } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppDispatch, useAppSelector, useAppStore } from '@/app/store/hooks';
import { probeRememberedLogin } from '../remembered-login/probe-remembered-login';
import {
  rememberedLoginDiscarded,
  selectRememberedLoginState,
} from '../remembered-login/remembered-login-slice';
import { clearRememberedLogin } from '../remembered-login/remembered-login-store';

const FOREGROUND_REVALIDATE_AFTER_MS = 30_000;

/**
 * After a while in the background, asks the backend again whether the remembered rider can still come back.
 */
function useForegroundCheck() {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const leftAt = useRef<number>(undefined);
  const isChecking = useRef(false);

  const check = async () => {
    const { token } = selectRememberedLoginState(store.getState());
    // Nothing is asked without a remembered token, once someone is signed in, or while an earlier
    // probe still runs.
    if (!token || selectToken(store.getState()) || isChecking.current) return;
    isChecking.current = true;
    const outcome = await probeRememberedLogin(token);
    isChecking.current = false;
    // The rider may have signed in during the wait, so the token is looked up again. Only a
    // rejection discards the login; a server error keeps it.
    if (outcome.kind !== 'rejected' || selectToken(store.getState())) return;
    logEvent('VR_USER_REMEMBERED_LOGIN_REJECTED', { source: 'foreground' });
    void clearRememberedLogin();
    dispatch(rememberedLoginDiscarded());
  };

  const onAppStateChange = useEffectEvent((appState: string) => {
    if (appState !== 'active') {
      // The first state other than active sets the time, so inactive followed by background keeps
      // the earlier moment.
      leftAt.current ??= Date.now();
      return;
    }
    const left = leftAt.current;
    leftAt.current = undefined;
    // Exactly 30 seconds away is enough, 29 are not.
    if (left !== undefined && Date.now() - left >= FOREGROUND_REVALIDATE_AFTER_MS) void check();
  });

  useEffect(() => {
    const subscription = DeviceAppState.addEventListener('change', state => onAppStateChange(state));
    return () => subscription.remove();
  }, []);
}

/** Puts the login screen in this one's place as soon as there is no remembered rider to welcome. */
export function useWelcomeBackEffects() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const { status, mobileNumber } = useAppSelector(selectRememberedLoginState);
  const isSignedIn = useAppSelector(state => selectToken(state) !== null);
  const lastNumber = useRef<string>(undefined);
  const hasRedirected = useRef(false);

  useEffect(() => logEvent('VR_USER_REMEMBERED_LOGIN_SCN_VIEW'), []);
  useForegroundCheck();

  useEffect(() => {
    // Remembers the last number seen, because it may be gone from the store by the time the
    // redirect wants to prefill it.
    lastNumber.current = mobileNumber ?? lastNumber.current;
    if (hasRedirected.current || isSignedIn || status === 'available') return;
    // Set before the dispatch, so that a later change of the dependencies can't replace the screen
    // a second time.
    hasRedirected.current = true;
    const params = {
      emailEnabledLogin: false,
      prefillMobileNumber: lastNumber.current,
      sessionExpired: true,
    };
    // Without the two keys it would replace whatever lies in front, such as the login
    // screen that the rider types in.
    const target = navigation.getState()?.key;
    navigation.dispatch({ ...StackActions.replace('LoginScreen', params), source: key, target });
  }, [status, mobileNumber, isSignedIn, navigation, key]);
}
