import { useEffect } from 'react';
import { selectToken } from '@/app/rider/auth-slice';
import { selectMobileNumber } from '@/app/rider/user-selectors';
import { useAppSelector, useAppStore } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { getRememberedLogin, saveRememberedLogin } from './remembered-login-store';

/** Keeps the remembered login that of the rider who is signed in. */
export function useRememberedLoginSync() {
  const store = useAppStore();
  const isEnabled = useAppSelector(state => selectAppConfig(state).flowConfig.enableRememberedLogin);
  const token = useAppSelector(selectToken);

  useEffect(() => {
    if (!isEnabled || !token) return;
    let isOver = false;
    void getRememberedLogin().then(remembered => {
      if (isOver || remembered?.token === token) return;
      void saveRememberedLogin({ token, mobileNumber: selectMobileNumber(store.getState()) });
    });
    return () => {
      isOver = true;
    };
  }, [isEnabled, token, store]);
}
