import { navigate } from '@/app/routes/navigate';
import { Card } from '@/design/lists/Card';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { useSavedNotificationCategories } from '@/notifications/categories/use-saved-notification-categories';
import { notificationTexts } from '@/notifications/notification-texts';
import { useNotificationPermission } from '@/notifications/permission/use-notification-permission';
import { push } from '@/platform/push/push';
import { SpecialAssistance } from '../assistance/SpecialAssistance';
import { CreateBusinessProfileModal } from '../business/CreateBusinessProfileModal';
import { profileTexts } from '../profile-texts';
import { PreferenceRow } from './PreferenceRow';
import { preferenceTexts } from './preference-texts';
import { type Preference, usePersonalPreferences, useRidePreferenceItems } from './use-preference-items';

const onNotificationPreferencesPress = () => navigate('notificationPreferences');

/**
 * Its switch only tells whether any notification comes; pressed, it leads to the categories as the row does.
 */
function NotificationsRow() {
  const t = useTranslate();
  const { isGranted } = useNotificationPermission();
  const { savedEnabledCategories } = useSavedNotificationCategories();
  const notificationsEnabled = isGranted && savedEnabledCategories?.length !== 0;
  return (
    <PreferenceRow
      onOpen={onNotificationPreferencesPress}
      item={{
        id: 'notification-preferences',
        icon: 'bell',
        title: notificationTexts.NotificationPreferences,
        subtitle: t(notificationTexts.ChooseTheUpdatesYouReceive),
        value: notificationsEnabled,
        toggle: onNotificationPreferencesPress,
      }}
    />
  );
}

const rowOf = (item: Preference) => (
  <PreferenceRow
    key={item.id}
    item={item}
    onOpen={() => navigate('preferenceDetailScreen', { id: item.id })}
  />
);

/** The rider's standing choices in one list. */
export function PreferencesFlow() {
  const rides = useRidePreferenceItems();
  const personal = usePersonalPreferences();
  return (
    <Screen titleKey={profileTexts.Preferences} background="page">
      {rides.preferenceItems.length > 0 && (
        <Card headingKey={preferenceTexts.PreferencesForRides} style={tailwind.style('mb-5')}>
          {rides.preferenceItems.map(rowOf)}
        </Card>
      )}
      <Card headingKey={preferenceTexts.PreferencesForYou}>
        {personal.preferenceItems.map(rowOf)}
        {push.isServed && <NotificationsRow />}
      </Card>
      <CreateBusinessProfileModal {...rides.businessSheet} />
      <SpecialAssistance {...personal.assistanceSheet} />
    </Screen>
  );
}
