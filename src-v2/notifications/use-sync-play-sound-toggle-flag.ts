import { useEffect } from 'react';
import { setBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';

/** Keeps on the device whether the edition offers the choice of a sound. */
export function useSyncPlaySoundToggleFlag() {
  const { enabled, playSoundToggleEnabled } =
    useAppSelector(selectAppConfig).flowConfig.notificationPreferencesConfig;
  const isOffered = enabled && playSoundToggleEnabled;
  useEffect(() => setBoolItem('PLAY_SOUND_TOGGLE_ENABLED', isOffered), [isOffered]);
}
