/*
 * Turns the saved categories into the options and handlers of the preference screen. A flip marks
 * its category as saving and queues a change. The switch itself moves only when the saved list
 * does, so a failed save needs no undoing here. Granting the permission sends the current list
 * once more, unchanged. The sound choice takes another path: it goes straight to the push module
 * and is mirrored in local state.
 */
import { useState } from 'react';
import {
  ALL_NOTIFICATION_CATEGORIES,
  type NotificationCategory,
} from '@/app/analytics/services/category-opt-ins';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import type { LineIconName } from '@/design/icons/line-icons';
import type { TextKey } from '@/i18n/english';
import { push } from '@/platform/push/push';
import { playsSound } from '@/platform/push/sound-choice';
import { notificationTexts as texts } from '../notification-texts';
import { useNotificationPermission } from '../permission/use-notification-permission';
import {
  type Categories,
  TRANSACTIONAL_NOTIFICATION_CATEGORIES,
  toggleNotificationCategory,
} from './categories';
import { saveCategories } from './save-categories';
import { useSavedNotificationCategories } from './use-saved-notification-categories';

/**
 * The record type demands an entry for every category, so a new one doesn't compile until it has
 * an icon and texts.
 */
const looks: Record<NotificationCategory, { icon: LineIconName; label: TextKey; subtitle: TextKey }> = {
  RIDE_RELATED: {
    icon: 'navigation',
    label: texts.RideUpdatesNotificationCategory,
    subtitle: texts.RideUpdatesNotificationCategoryDescription,
  },
  SAFETY: {
    icon: 'shield',
    label: texts.SafetyAlertsNotificationCategory,
    subtitle: texts.SafetyAlertsNotificationCategoryDescription,
  },
  PROMOTIONAL: {
    icon: 'tag',
    label: texts.PromotionalNotificationCategory,
    subtitle: texts.PromotionalNotificationCategoryDescription,
  },
  PAYMENTS: {
    icon: 'wallet',
    label: texts.PaymentsNotificationCategory,
    subtitle: texts.PaymentsNotificationCategoryDescription,
  },
  ACCOUNT: {
    icon: 'user',
    label: texts.AccountNotificationCategory,
    subtitle: texts.AccountNotificationCategoryDescription,
  },
};

/**
 * The order comes from the full list, so switching a category off and on again doesn't move its
 * row.
 */
const optionsOf = (enabled: Categories, saving: Categories) =>
  ALL_NOTIFICATION_CATEGORIES.map(category => ({
    ...looks[category],
    category,
    enabled: enabled.includes(category),
    isSaving: saving.includes(category),
  }));

export type CategoryOption = ReturnType<typeof optionsOf>[number];

/**
 * The two cards are this test and its opposite, so each option lands in exactly one of them.
 */
const isTransactional = ({ category }: CategoryOption) =>
  TRANSACTIONAL_NOTIFICATION_CATEGORIES.includes(category);

/** The switches show what the backend holds, and wait for its first answer. */
export function useNotificationPreferences() {
  const { query, savedEnabledCategories } = useSavedNotificationCategories();
  const { playSoundToggleEnabled } = useAppSelector(selectAppConfig).flowConfig.notificationPreferencesConfig;
  // The function itself is passed, so React calls it once for the first render and not again.
  const [playSoundEnabled, setPlaySoundEnabled] = useState(playsSound);
  // A list, because several categories can wait for their saves at the same time.
  const [saving, setSaving] = useState<Categories>([]);
  const isAnswered = query.data !== undefined;
  const { isGranted } = useNotificationPermission({
    // A grant before the first answer saves nothing. Afterwards the list goes out as it is, which
    // tells the backend that the permission is there.
    onGrant: () => isAnswered && void saveCategories(saved => saved),
  });
  // After a failed first call no list is shown. The last known one, which can't be changed yet, would hide
  // the failure.
  const enabled = isAnswered || !query.isError ? savedEnabledCategories : undefined;
  // Without a list all options count as off, but the query then has no data either.
  const options = optionsOf(enabled ?? [], saving);

  async function onToggle(category: NotificationCategory) {
    // A second press during the save would queue the opposite change and undo the first.
    if (saving.includes(category)) return;
    setSaving(others => [...others, category]);
    // The change is applied when its turn comes, to the list saved by then. With ride updates and
    // safety on, flipping both quickly sends first safety alone and then an empty list. A refused
    // save is handled inside, so the line below still runs.
    await saveCategories(saved => toggleNotificationCategory(saved, category));
    // Works on the current list, not on the one from the time of the press, since other flips may
    // have begun or ended meanwhile.
    setSaving(all => all.filter(other => other !== category));
  }

  return {
    query: { ...query, data: enabled },
    canToggle: isGranted && isAnswered,
    transactionalOptions: options.filter(isTransactional),
    otherOptions: options.filter(option => !isTransactional(option)),
    onToggle,
    showPlaySound: playSoundToggleEnabled && !!enabled?.includes('RIDE_RELATED'),
    playSoundEnabled,
    onTogglePlaySound() {
      push.setPlaysSound(!playSoundEnabled);
      setPlaySoundEnabled(!playSoundEnabled);
    },
  };
}
