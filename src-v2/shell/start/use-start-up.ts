import { useEffect } from 'react';
import { AppState as DeviceAppState, StatusBar } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { initializeCrashlytics } from '@/app/analytics/services/crash-reports';
import { firebaseAnalytics } from '@/app/analytics/services/firebase-analytics';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { quietly } from '@/app/async/quietly';
import { whenFirstContentFrameDrawn, whenLaunchSettled } from '@/app/launch/first-frame';
import { fetchLaunchFlowStatus } from '@/app/launch/launch-flow-status';
import { otaUpdates } from '@/app/launch/ota-updates';
import { whenSplashHidden } from '@/app/launch/splash';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { letWritesWait } from '@/app/store/saved-state';
import { dispatch, store } from '@/app/store/store';
import { loadFonts } from '@/design/styling/load-fonts';
import { deviceInfo } from '@/platform/device/device-info';
import { removeOutgoing } from '@/platform/files/send-from-disk';
import { startFailures } from '@/platform/host/start-failures';
import { networkInfo } from '@/platform/network/network-info';
import { startServiceWorker } from '@/platform/service-worker/service-worker';
import { fetchConfiguration } from './fetch-configuration';
import { followOtherTabs } from './follow-other-tabs';
import { prefetchSplashForCurrentCity } from './splash/splash-prefetch';
import { startLanguage } from './start-language';

/** What the phone hands over when it starts the app for something. */
export interface LaunchProperties {
  /** A place that was shared to the app. */
  locationFromIntent?: LatLong;
  /** The notification that was tapped. */
  notificationDataFromIntent?: Record<string, string>;
}

function introduceToServices() {
  void quietly('CleverTap took no profile:', () =>
    cleverTapAnalytics.setProfile({ 'App Version': deviceInfo.appVersion, Platform: 'android' }),
  );
  void firebaseAnalytics.setUserProperty('app_name', store.getState().session.appName);
  moEngageAnalytics.initialize();
  void quietly('Crash reports did not start:', initializeCrashlytics);
}

function takeOver({ locationFromIntent, notificationDataFromIntent }: LaunchProperties) {
  if (locationFromIntent) dispatch(sessionActions.setLocationFromIntent(locationFromIntent));
  if (notificationDataFromIntent)
    dispatch(sessionActions.setPendingTappedNotification(notificationDataFromIntent));
}

/** Keeps the session informed whether the app is in front. */
function watchAppState() {
  DeviceAppState.addEventListener('change', state => {
    if (state === 'active' || state === 'background' || state === 'inactive')
      dispatch(sessionActions.setAppState(state));
    letWritesWait(state === 'active');
    if (state === 'active') void otaUpdates.lookForUpdate();
  });
}

/** Has the browser download the app's code, and go on with it whenever the connection is back. */
function keepAppOffline() {
  const download = () => {
    if (networkInfo.get().isConnected !== false)
      void quietly('The app is not kept for offline use:', startServiceWorker);
  };
  download();
  networkInfo.subscribe(download);
}

/** A recording that wasn't sent in its time, and what an upload has left when the app was closed. */
const deleteLeftOvers = () =>
  quietly('Files that nobody needs are still there:', async () => {
    removeOutgoing();
    await (await import('@/safety/recording/safety-recorder')).deleteOldRecordings();
  });

let hasStarted = false;

/** What the app does once when it starts, beside showing its first screen. */
export function useStartUp(launch: LaunchProperties) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the app starts once
  useEffect(() => {
    if (hasStarted) return;
    hasStarted = true;
    for (const { what, error } of startFailures) logger.error(`[Start] ${what}`, error);
    void fetchConfiguration();
    events.markOnCreateToApp();
    fetchLaunchFlowStatus();
    void quietly('The fonts did not load:', loadFonts);
    StatusBar.setBarStyle('dark-content');
    watchAppState();
    followOtherTabs();
    whenLaunchSettled(keepAppOffline);
    whenFirstContentFrameDrawn(introduceToServices);
    whenLaunchSettled(otaUpdates.lookForUpdate);
    whenLaunchSettled(deleteLeftOvers);
    // Waits for the end of the splash, since it could delete the media that are just being shown.
    whenSplashHidden(() => whenLaunchSettled(prefetchSplashForCurrentCity));
    logEvent('VR_USER_ENTERED_APP');
    startLanguage();
    takeOver(launch);
  }, []);
}
