/*
 * Renders a one-line greeting in the colour its caller passes, or nothing when the configuration
 * turns it off or no first name is known.
 */
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';

const texts = defineTexts({ HiUser: 'Hi {0}' });

/** Greets the rider by first name on the card, where the edition does that. */
export function PromoCardGreeting({ textColor }: { textColor: string }) {
  const isShown = useAppSelector(state => selectAppConfig(state).uiConfig.showPromoCardGreeting);
  // Trimmed before the check below, so a name of spaces becomes "" and gives no greeting, rather
  // than "Hi" with nothing after it.
  const firstName = useAppSelector(selectUserProfile)?.firstName?.trim();
  if (!isShown || !firstName) return null;
  return (
    <Text
      textKey={texts.HiUser}
      args={[firstName]}
      type="subhead-700"
      accessibilityRole="text"
      numberOfLines={1}
      style={{ color: textColor }}
    />
  );
}
