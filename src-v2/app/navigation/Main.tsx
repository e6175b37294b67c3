import { useEffect } from 'react';
import { selectNewFeatureFlags } from '@/config/selectors';
import { nativeHost } from '@/platform/host/native-host';
import { quietly } from '../async/quietly';
import { store } from '../store/store';
import { syncProfile } from './sync-profile';

const checkForUpdates = () =>
  quietly('The update check failed:', () =>
    nativeHost.AppUpdate?.checkAndUpdateApp?.(selectNewFeatureFlags(store.getState()).appUpdateMethod),
  );

/** What the app does whenever a signed-in rider comes to it. It shows nothing. */
export function Main() {
  useEffect(() => {
    void checkForUpdates();
    void syncProfile();
  }, []);
  return null;
}
