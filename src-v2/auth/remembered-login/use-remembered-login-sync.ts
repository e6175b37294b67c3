/*
 * Compares the token in the store with the remembered one once a rider is signed in, and saves it
 * when they differ. A failed read gives null, so it leads to a save too.
 */
import { useEffect } from 'react';
import { selectToken } from '@/app/rider/auth-slice';
import { selectMobileNumber } from '@/app/rider/user-selectors';
import { useAppSelector, useAppStore } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { getRememberedLogin, saveRememberedLogin } from './remembered-login-store';

/** Remembers the login of the rider who is signed in, in place of any earlier one. */
export function useRememberedLoginSync() {
  const store = useAppStore();
  const isEnabled = useAppSelector(state => selectAppConfig(state).flowConfig.enableRememberedLogin);
  const token = useAppSelector(selectToken);

  useEffect(() => {
    if (!isEnabled || !token) return;
    // Set when the token changes or goes. Otherwise a slow read could finish after a logout and
    // save the old login again.
    let isOver = false;
    void getRememberedLogin().then(remembered => {
      if (isOver || remembered?.token === token) return;
      // The number is read at this moment, so a change of it alone doesn't run the effect again.
      void saveRememberedLogin({ token, mobileNumber: selectMobileNumber(store.getState()) });
    });
    return () => {
      isOver = true;
    };
  }, [isEnabled, token, store]);
}
