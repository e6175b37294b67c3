/*
 * Ties the SOS gestures and their upkeep to being signed in. A token mounts `SignedInListener`,
 * which picks up an open SOS, preloads what one needs and listens for shakes and quick SOS; both
 * gestures end in `trigger`. When the token goes, it unmounts and its clean-up runs.
 */
import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { selectToken } from '@/app/rider/auth-slice';
import { releaseFront } from '@/app/routes/hold-front';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { useQuickSOS, useShakeDetector } from '@/safety/gestures/use-gestures';
import { finishRecording } from '@/safety/recording/safety-recorder';
import { useEmergencySettings } from '@/safety/settings/emergency-settings-api';
import { useBackgroundLocationSharing } from '@/safety/sharing/use-background-location-sharing';
import '@/safety/safety-at-hand';
import { activateSos, resumeSos } from '@/safety/sos/countdown';
import { preloadSiren, stopSiren } from '@/safety/sos/siren';
import { findOpenSos } from '@/safety/sos/sos-commands';
import { sosRideOf } from '@/safety/sos/sos-ride';
import { selectMayRaiseSos, selectSosStage } from '@/safety/sos/sos-slice';
import { useFollowerPushes } from './follow/use-follower-pushes';

/** All that an SOS shows and plays, a friend's too, is fetched now: there may be no network when it is needed. */
function preloadSos() {
  // Neither load is awaited, so neither holds up the other or the caller. The imports start
  // together, and one that fails does not stop the rest.
  void preloadSiren();
  void quietly('The SOS screens did not load:', () =>
    Promise.all([
      import('@/safety/tools/SafetyTools'),
      import('@/safety/tools/EmergencyHelplines'),
      import('@/safety/centre/SafetyCentre'),
      import('@/design/sheet/PopUpSheet'),
      import('./follow/FollowRideWrapper'),
    ]),
  );
}

/**
 * Reads the store at the moment of the gesture, so the ride is the current one and not that of an
 * earlier render.
 */
const trigger = (source: string) => activateSos(source, sosRideOf(store.getState()));

function SignedInListener() {
  const { shakeConfig, quickSosConfig } = useAppSelector(selectAppConfig).sosConfig;
  const settings = useEmergencySettings();
  // Selects a boolean, so a change between two other stages causes no render here.
  const isCalm = useAppSelector(state => selectSosStage(state) === 'DeActivated');
  const mayRaiseSos = useAppSelector(selectMayRaiseSos);
  useBackgroundLocationSharing();
  useFollowerPushes();

  // Runs on mount, and its clean-up on unmount, so that siren, recording and the hold on the front
  // end with the sign-in.
  useEffect(() => {
    resumeSos();
    void findOpenSos();
    preloadSos();
    return () => {
      stopSiren();
      void finishRecording();
      releaseFront();
    };
  }, []);

  // Also runs on mount while calm, so `releaseFront` gets called even if nothing was held.
  useEffect(() => {
    if (isCalm) releaseFront();
  }, [isCalm]);

  // Until the settings have come, `settings?.shakeToActivate` is undefined and shakes are ignored.
  useShakeDetector({
    enabled: shakeConfig.enabled && !!settings?.shakeToActivate && mayRaiseSos,
    config: {
      requiredShakeCount: shakeConfig.requiredShakeCount.android,
      shakeThresholdGravity: shakeConfig.shakeThresholdGravity,
    },
    onShake() {
      logEvent('VR_USER_SOS_TRIGGERED_SHAKE');
      trigger('shake');
    },
  });

  useQuickSOS({
    ...quickSosConfig,
    // The kind of gesture goes into the logged event only. `activateSos` gets 'quick_sos' for each
    // kind.
    onSOSTrigger({ triggerType }) {
      logEvent('VR_USER_SOS_TRIGGERED_QUICK_SOS', { trigger_type: triggerType });
      trigger('quick_sos');
    },
  });
  return null;
}

/** Hears the SOS gestures on every screen, and keeps an SOS and a sharing going. It shows nothing. */
export const SafetyListener = () => (useAppSelector(selectToken) ? <SignedInListener /> : null);
