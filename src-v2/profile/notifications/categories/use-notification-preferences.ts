import { useState } from 'react';
import type { NotificationCategory } from '@/app/analytics/services/category-opt-ins';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { push } from '@/platform/push/push';
import { playsSound } from '@/platform/push/sound-choice';
import { useNotificationPermission } from '../permission/use-notification-permission';
import { toggleNotificationCategory } from './categories';
import { saveCategories } from './save-categories';
import { useSavedNotificationCategories } from './use-saved-notification-categories';

/** The switches show what the backend holds, and wait for its first answer. */
export function useNotificationPreferences() {
  const { query, savedEnabledCategories } = useSavedNotificationCategories();
  const { playSoundToggleEnabled } = useAppSelector(selectAppConfig).flowConfig.notificationPreferencesConfig;
  const [playSoundEnabled, setPlaySoundEnabled] = useState(playsSound);
  const [saving, setSaving] = useState<readonly NotificationCategory[]>([]);
  const isAnswered = query.data !== undefined;
  const { isGranted } = useNotificationPermission({
    onGrant: () => isAnswered && void saveCategories(saved => saved),
  });
  // A list that can't be changed until the call succeeds would hide that it has failed.
  const enabled = isAnswered || !query.isError ? savedEnabledCategories : undefined;

  async function onToggle(category: NotificationCategory) {
    if (saving.includes(category)) return;
    setSaving(others => [...others, category]);
    await saveCategories(saved => toggleNotificationCategory(saved, category));
    setSaving(all => all.filter(other => other !== category));
  }

  return {
    categories: { ...query, data: enabled },
    canToggle: isGranted && isAnswered,
    saving,
    onToggle,
    showPlaySound: playSoundToggleEnabled && !!enabled?.includes('RIDE_RELATED'),
    playSoundEnabled,
    onTogglePlaySound() {
      push.setPlaysSound(!playSoundEnabled);
      setPlaySoundEnabled(!playSoundEnabled);
    },
  };
}
