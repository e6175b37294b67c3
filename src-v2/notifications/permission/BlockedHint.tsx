import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { canOpenAppSettings } from '@/platform/location/app-settings';
import { notificationTexts as texts } from '../notification-texts';

/** How to allow notifications once the system asks no more. */
export const BlockedHint = () => (
  <Text
    testID="notifications-blocked"
    role="alert"
    aria-live="polite"
    textKey={canOpenAppSettings ? texts.NotificationsBlockedInSettings : texts.NotificationsBlockedInBrowser}
    type="body-4"
    style={tailwind.style('px-4 pb-4')}
  />
);
