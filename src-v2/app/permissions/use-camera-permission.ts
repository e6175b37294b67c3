import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { openAppSettings } from '@/platform/location/app-settings';
import type { PermissionStatus } from '@/platform/permissions/permission-types';
import { quietly } from '../async/quietly';
import { checkCameraPermission, requestCameraPermission } from './camera-permission';

const RECHECK_AFTER_MS = 1000;

interface Standing {
  status: PermissionStatus | 'checking';
  isLoading: boolean;
}

/**
 * The camera permission of a screen that shows the camera. It asks after a delay,
 * for as long as the system will.
 */
export function useCameraPermission(reRequestDelayMs = 2000) {
  const [standing, setStanding] = useState<Standing>({ status: 'checking', isLoading: true });
  const { status, isLoading } = standing;
  const lastRecheck = useRef(0);
  const isAsking = useRef(false);
  const wasInSettings = useRef(false);

  async function learn(ask: () => Promise<PermissionStatus>) {
    setStanding(before => ({ ...before, isLoading: true }));
    setStanding({ status: await ask(), isLoading: false });
  }
  const learnLater = useEffectEvent(learn);

  /**
   * The system's question pauses the app. What a check at its end finds is less than the
   * answer: it can't tell "for good".
   */
  async function request() {
    isAsking.current = true;
    return requestCameraPermission().finally(() => {
      isAsking.current = false;
      lastRecheck.current = Date.now();
    });
  }
  const requestLater = useEffectEvent(() => learn(request));

  /**
   * A refusal for good holds until the rider was in the settings. Asking again
   * at each return would never end.
   */
  async function recheck() {
    const mayHaveChanged = wasInSettings.current;
    wasInSettings.current = false;
    const now = await checkCameraPermission();
    return now === 'denied' && status === 'blocked' && !mayHaveChanged ? status : now;
  }
  const recheckLater = useEffectEvent(() => learn(recheck));

  useEffect(() => void learnLater(checkCameraPermission), []);

  useEffect(() => {
    if (standing.status !== 'denied' || standing.isLoading) return;
    const timer = setTimeout(() => requestLater(), reRequestDelayMs);
    return () => clearTimeout(timer);
  }, [standing, reRequestDelayMs]);

  useEffect(() => {
    if (status === 'granted') return;
    // The rider may be coming back from the settings.
    const subscription = AppState.addEventListener('change', state => {
      if (state !== 'active' || isAsking.current || Date.now() - lastRecheck.current <= RECHECK_AFTER_MS)
        return;
      lastRecheck.current = Date.now();
      void recheckLater();
    });
    return () => subscription.remove();
  }, [status]);

  return {
    permissionStatus: status,
    isPermissionGranted: status === 'granted',
    isLoading,
    requestPermission: () => learn(request),
    openSettings() {
      wasInSettings.current = true;
      return quietly('Error opening settings:', openAppSettings);
    },
  };
}

export type CameraPermission = ReturnType<typeof useCameraPermission>;
