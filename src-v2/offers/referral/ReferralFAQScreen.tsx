/*
 * Lists the questions riders ask about inviting friends in one card, choosing the entries from the
 * referral payout config. The outer component reads the config and settles both the list and the
 * terms handler, while the inner one only draws what it is given. Entries are text keys, so they
 * are translated where they are drawn.
 */
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectReferralPayoutConfigV2 } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { paysForInvitations } from './invite/pays-for-invitations';
import { inviteTexts as texts } from './referral-texts';

/**
 * Takes the second and third place when `paysForInvitations` holds; otherwise one no-reward text
 * stands in for both, which makes the list two entries long instead of three.
 */
const aboutRewards = [texts.ReferralFAQItem2Numbered, texts.ReferralFAQItem3Numbered];

/** What riders ask about inviting friends. */
export function ReferralFAQScreen() {
  const payout = useAppSelector(selectReferralPayoutConfigV2);
  // Without a link the handler stays undefined, and that alone removes the terms button.
  const { termsLink } = payout;
  return (
    <ReferralFAQUI
      items={[
        texts.ReferralFAQItem1Numbered,
        ...(paysForInvitations(payout) ? aboutRewards : [texts.ReferralFAQNoRewardNumbered]),
      ]}
      onTermsPress={termsLink ? () => navigate('webView', { url: termsLink }) : undefined}
    />
  );
}

/**
 * Each text key is also its React key, so `items` must not hold the same key twice.
 */
function ReferralFAQUI({ items, onTermsPress }: { items: readonly AnyTextKey[]; onTermsPress?(): void }) {
  const theme = useTheme();
  return (
    <Screen titleKey={texts.FAQs} background="page" testID="referral-faq">
      <View style={theme.style('gap-5 p-5 rounded-3xl bg-surface')}>
        {items.map(item => (
          <Text key={item} textKey={item} type="subhead-700" />
        ))}
        {onTermsPress && (
          <Button
            testID="handle_terms_press_2"
            type="link"
            accessibilityRole="link"
            textKey={texts.ReadTermsAndConditions}
            onPress={onTermsPress}
          />
        )}
      </View>
    </Screen>
  );
}
