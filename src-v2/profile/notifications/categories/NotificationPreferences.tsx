import { View } from 'react-native';
import {
  ALL_NOTIFICATION_CATEGORIES,
  type NotificationCategory,
} from '@/app/analytics/services/category-opt-ins';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { tailwind } from '@/design/styling/utility-classes';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { Card } from '../../parts/Card';
import { IconTile } from '../../parts/IconTile';
import { notificationTexts as texts } from '../notification-texts';
import { NotificationPromptPill } from '../permission/NotificationPromptPill';
import { type Categories, TRANSACTIONAL_NOTIFICATION_CATEGORIES as transactional } from './categories';
import { useNotificationPreferences } from './use-notification-preferences';

const looks: Record<NotificationCategory, [LineIconName, label: TextKey, subtitle: TextKey]> = {
  RIDE_RELATED: [
    'navigation',
    texts.RideUpdatesNotificationCategory,
    texts.RideUpdatesNotificationCategoryDescription,
  ],
  SAFETY: [
    'shield',
    texts.SafetyAlertsNotificationCategory,
    texts.SafetyAlertsNotificationCategoryDescription,
  ],
  PROMOTIONAL: [
    'tag',
    texts.PromotionalNotificationCategory,
    texts.PromotionalNotificationCategoryDescription,
  ],
  PAYMENTS: ['wallet', texts.PaymentsNotificationCategory, texts.PaymentsNotificationCategoryDescription],
  ACCOUNT: ['user', texts.AccountNotificationCategory, texts.AccountNotificationCategoryDescription],
};

const sections = [
  [texts.ImportantAlertsNotificationSection, transactional],
  [
    texts.YouChooseNotificationSection,
    ALL_NOTIFICATION_CATEGORIES.filter(each => !transactional.includes(each)),
  ],
] as const;

interface CategoryCardProps {
  headingKey: TextKey;
  categories: Categories;
  enabled: Categories;
  flow: ReturnType<typeof useNotificationPreferences>;
}

function CategoryCard({ headingKey, categories, enabled, flow }: CategoryCardProps) {
  const t = useTranslate();
  const rows = categories.map(category => {
    const [icon, label, subtitle] = looks[category];
    return (
      <View key={category}>
        <PreferenceItem
          testID={`notification-category-${category}`}
          icon={<IconTile name={icon} />}
          label={label}
          subtitle={t(subtitle)}
          value={enabled.includes(category)}
          disabled={!flow.canToggle}
          isSaving={flow.saving.includes(category)}
          onToggle={() => void flow.onToggle(category)}
        />
        {category === 'RIDE_RELATED' && flow.showPlaySound && (
          <PreferenceItem
            testID="notification-play-sound-toggle"
            icon={<LineIcon name="volume" size={20} />}
            label={texts.PlaySoundNotificationLabel}
            value={flow.playSoundEnabled}
            disabled={!flow.canToggle}
            onToggle={flow.onTogglePlaySound}
            style={tailwind.style('pl-13 pt-0 pb-2')}
          />
        )}
      </View>
    );
  });
  return (
    <Card headingKey={headingKey} style={tailwind.style('mb-5')}>
      {rows}
    </Card>
  );
}

export function NotificationPreferences() {
  const flow = useNotificationPreferences();
  return (
    <Screen titleKey={texts.NotificationPreferences} background="page">
      <NotificationPromptPill style={tailwind.style('mb-5')} />
      <LoadedContent query={flow.categories}>
        {enabled =>
          sections.map(([headingKey, categories]) => (
            <CategoryCard key={headingKey} {...{ headingKey, categories, enabled, flow }} />
          ))
        }
      </LoadedContent>
    </Screen>
  );
}
