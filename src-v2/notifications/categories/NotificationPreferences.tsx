/*
 * Shows the notification categories as two cards of switches, one for the transactional categories
 * and one for the others. All state comes from one hook, and both cards get the same handlers and
 * the same lock from it. The permission pill stands outside the loaded content, so it doesn't
 * depend on how the query for the categories fares. The switch for the sound is no category: it
 * hangs below the ride updates and has its own handler.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { FadeInDown, LinearTransition } from 'react-native-reanimated';
import type { NotificationCategory } from '@/app/analytics/services/category-opt-ins';
import { IconTile } from '@/design/icons/IconTile';
import { LineIcon } from '@/design/icons/LineIcon';
import { Card } from '@/design/lists/Card';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { tailwind } from '@/design/styling/utility-classes';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { notificationTexts as texts } from '../notification-texts';
import { NotificationPromptPill } from '../permission/NotificationPromptPill';
import { type CategoryOption, useNotificationPreferences } from './use-notification-preferences';

interface CategoryCardProps {
  headingKey: TextKey;
  options: readonly CategoryOption[];
  /**
   * Locks every switch of the card at once, whereas the saving state belongs to a single option.
   */
  disabled: boolean;
  onToggle: (category: NotificationCategory) => void;
  /** What stands under a category's own switch. */
  renderSubRow: (category: NotificationCategory) => ReactNode;
}

/**
 * Keeps no state of its own: a press only reports the category, and the switch moves once new
 * options come in. The sub row shares the keyed view with its category, so the two stay together.
 */
function CategoryCard({ headingKey, options, disabled, onToggle, renderSubRow }: CategoryCardProps) {
  const t = useTranslate();
  return (
    <Card headingKey={headingKey} style={tailwind.style('mb-5')}>
      {options.map(({ category, icon, label, subtitle, enabled, isSaving }) => (
        <View key={category}>
          <PreferenceItem
            testID={`notification-category-${category}`}
            icon={<IconTile name={icon} />}
            label={label}
            subtitle={t(subtitle)}
            value={enabled}
            disabled={disabled}
            isSaving={isSaving}
            onToggle={() => onToggle(category)}
          />
          {renderSubRow(category)}
        </View>
      ))}
    </Card>
  );
}

/**
 * Built once outside the component, so that each render passes the same animation objects.
 */
const rising = FadeInDown.duration(300);
/**
 * Lets the cards glide to their new place when the layout above them changes, for instance when
 * the pill goes.
 */
const closingUp = LinearTransition.duration(250);

export function NotificationPreferences() {
  const flow = useNotificationPreferences();
  // The lock covers both a missing permission and a first answer that hasn't come yet.
  const card = {
    disabled: !flow.canToggle,
    onToggle: flow.onToggle,
    // For any other category this yields false, which React renders as nothing. The sound row has
    // no saving state, since its choice isn't sent with the categories.
    renderSubRow: (category: NotificationCategory) =>
      category === 'RIDE_RELATED' &&
      flow.showPlaySound && (
        <PreferenceItem
          testID="notification-play-sound-toggle"
          icon={<LineIcon name="volume" size={20} />}
          label={texts.PlaySoundNotificationLabel}
          value={flow.playSoundEnabled}
          disabled={!flow.canToggle}
          onToggle={flow.onTogglePlaySound}
          style={tailwind.style('ps-13 pt-0 pb-2')}
        />
      ),
  };
  // The render function takes no data from the query, because the options already hold it in
  // display form.
  return (
    <Screen titleKey={texts.NotificationPreferences} background="page">
      <NotificationPromptPill style={tailwind.style('mb-5')} />
      <LoadedContent query={flow.query}>
        {() => (
          <Animated.View entering={rising} layout={closingUp}>
            <CategoryCard
              {...card}
              headingKey={texts.ImportantAlertsNotificationSection}
              options={flow.transactionalOptions}
            />
            <CategoryCard
              {...card}
              headingKey={texts.YouChooseNotificationSection}
              options={flow.otherOptions}
            />
          </Animated.View>
        )}
      </LoadedContent>
    </Screen>
  );
}
