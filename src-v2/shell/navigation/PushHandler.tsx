/*
 * Keeps the device's push token up to date with the profile and the two analytics services, and
 * mounts the hooks that handle notifications.
 */
import { useEffect } from 'react';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { logger } from '@/app/log/logger';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { useSyncPlaySoundToggleFlag } from '@/notifications/use-sync-play-sound-toggle-flag';
import { push } from '@/platform/push/push';
import { useHandleNotifications } from '../notifications/use-handle-notifications';
import { syncProfile } from './sync-profile';

function keepToken(token: string) {
  // A token that is already kept ends here, so nothing is sent again for it. A new one is stored
  // before anyone is told.
  if (token === getStringItem('FCM_TOKEN')) return;
  setStringItem('FCM_TOKEN', token);
  void syncProfile();
  moEngageAnalytics.passFcmPushToken(token);
  cleverTapAnalytics.setPushToken(token);
}

/**
 * Tells everyone who sends push messages where this device is reached, and
 * follows what comes. It shows nothing.
 */
export function PushHandler() {
  useHandleNotifications();
  useSyncPlaySoundToggleFlag();
  // What `watchToken` returns becomes the effect's cleanup, so the watch belongs to this
  // component's lifetime.
  useEffect(() => push.watchToken(keepToken, error => logger.info('There is no push token:', error)), []);
  return null;
}
