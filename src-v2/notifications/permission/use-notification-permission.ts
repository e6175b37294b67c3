import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { canOpenAppSettings, openAppSettings } from '@/platform/location/app-settings';
import { push } from '@/platform/push/push';
import type { PushPermission } from '@/platform/push/push-facility';
import {
  notificationPermissionStatusObserved,
  selectCachedLastKnownNotificationGranted,
  selectNotificationPermissionBlocked,
} from '../notification-preference-slice';

async function record(ask: () => Promise<PushPermission>) {
  const status = await quietly('The notification permission is unknown:', ask);
  if (status) dispatch(notificationPermissionStatusObserved(status));
  return status;
}

const refresh = () => record(push.checkPermission);

async function checkAfterSettings() {
  await openAppSettings();
  return push.checkPermission();
}

/**
 * The notification permission, checked when the caller appears and whenever the app comes back to the front.
 */
export function useNotificationPermission({ onGrant }: { onGrant?: () => void } = {}) {
  const isGranted = !!useAppSelector(selectCachedLastKnownNotificationGranted);
  const isBlocked = useAppSelector(selectNotificationPermissionBlocked);
  const [isChecked, setIsChecked] = useState(false);
  const [wasRefused, setWasRefused] = useState(false);

  useEffect(() => {
    void refresh().then(() => setIsChecked(true));
    const subscription = AppState.addEventListener('change', state => state === 'active' && void refresh());
    return () => subscription.remove();
  }, []);

  // Whether the permission was missing before. If the first check finds it granted, that is no news: it may
  // have been granted long ago.
  const wasMissing = useRef(false);
  const tellGrant = useEffectEvent(() => onGrant?.());
  useEffect(() => {
    if (!isChecked) return;
    if (isGranted && wasMissing.current) tellGrant();
    wasMissing.current = !isGranted;
  }, [isChecked, isGranted]);

  /** True when notifications are allowed afterwards. */
  async function requestOrOpenSettings() {
    const status = await record(
      isBlocked && canOpenAppSettings ? checkAfterSettings : push.requestPermission,
    );
    setWasRefused(status === 'blocked');
    return status === 'granted';
  }

  return { isChecked, isGranted, isBlocked, needsExplaining: isBlocked && wasRefused, requestOrOpenSettings };
}
