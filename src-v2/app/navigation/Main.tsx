/*
 * On mount, starts an update check and a profile sync without waiting for either, and renders a
 * lazily loaded component with nothing in its place until it arrives.
 */
import { lazy, Suspense, useEffect } from 'react';
import { selectNewFeatureFlags } from '@/config/selectors';
import { appUpdate } from '@/platform/app-update/app-update';
import { quietly } from '../async/quietly';
import { store } from '../store/store';
import { syncProfile } from './sync-profile';

const EntryPoints = lazy(async () => ({ default: (await import('../links/EntryPoints')).EntryPoints }));

/**
 * The update method is read from the store when the check runs, so a later change of the flags
 * starts no second check.
 */
const checkForUpdates = () =>
  quietly('The update check failed:', () =>
    appUpdate.check(selectNewFeatureFlags(store.getState()).appUpdateMethod),
  );

/** What the app does whenever a signed-in rider comes to it. It shows nothing. */
export function Main() {
  useEffect(() => {
    void checkForUpdates();
    void syncProfile();
  }, []);
  return (
    <Suspense fallback={null}>
      <EntryPoints />
    </Suspense>
  );
}
