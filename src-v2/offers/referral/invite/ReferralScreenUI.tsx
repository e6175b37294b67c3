/*
 * Draws the invitation screen from ready-made props: a cover picture with headline, hint, code and
 * share button, then an optional earnings card, then a row that opens the questions. The screen
 * fetches nothing and keeps no state; its caller supplies the payout settings, the earnings and
 * the callbacks. One check of the payout picks headline and hint together, so the two can't
 * disagree about whether money is earned.
 */
import { View } from 'react-native';
import type { AppConfig } from '@/config/editions/app-config';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { inviteTexts as texts } from '../referral-texts';
import { CodeAndShareButtonView, type CodeAndShareProps } from './CodeAndShareButtonView';
import type { getBodyHeaderData } from './get-body-header-data';
import { paysForInvitations } from './pays-for-invitations';

interface ReferralScreenUIProps extends CodeAndShareProps {
  /**
   * Amounts and cover picture of the edition. With "₹", theyGet 50 and youGet 100, the headline
   * reads "Give ₹50, get ₹100", because its text numbers the arguments as theyGet, symbol, youGet.
   */
  payout: AppConfig['screenConfig']['referralPayoutConfig'];
  currencySymbol: string;
  /**
   * Undefined while invitations have earned nothing, and then the card is left out.
   */
  earnings: ReturnType<typeof getBodyHeaderData>;
  onOpenFaq(): void;
}

export function ReferralScreenUI(props: ReferralScreenUIProps) {
  // What remains in invite is what CodeAndShareProps asks for, so a prop added there reaches the
  // code view without a change here.
  const { payout, currencySymbol, earnings, onOpenFaq, ...invite } = props;
  const theme = useTheme();
  const pays = paysForInvitations(payout);
  return (
    <Screen titleKey={texts.ReferAndInvite} background="page" testID="referral-screen">
      <View style={theme.style('gap-4')}>
        <View style={theme.style('items-center gap-2 px-5 pt-5 pb-6 rounded-3xl bg-surface')}>
          <Image image={payout.coverImage} resizeMode="contain" style={theme.style('w-full h-40')} />
          <Text
            textKey={pays ? texts.InviteFriendsEarn : texts.InviteFriends}
            args={[payout.theyGet, currencySymbol, payout.youGet]}
            type="title-2"
            accessibilityRole="header"
            style={theme.style('text-center')}
          />
          <Text
            textKey={pays ? texts.InviteFriendsHint : texts.InviteFriendsPlainHint}
            type="body-2"
            tone="muted"
            style={theme.style('text-center')}
          />
          <CodeAndShareButtonView {...invite} />
        </View>
        {earnings && <EarningsCard {...earnings} />}
        <Pressable
          testID="referral_open_faq"
          eventName="referral_open_faq"
          accessibilityRole="button"
          onPress={onOpenFaq}
          style={theme.style('flex-row items-center gap-3 px-4 min-h-14 rounded-2xl bg-surface')}
        >
          <LineIcon name="info" size={20} />
          <Text textKey={texts.FAQs} type="subhead-1" style={theme.style('flex-1')} />
          <LineIcon name="chevron-right" size={20} color={theme.faint} />
        </Pressable>
      </View>
    </Screen>
  );
}

/**
 * The button gets both a text key and a ready label, of which getBodyHeaderData fills one. Pending
 * money makes the button secondary, since the user can only look at details; collecting money or
 * viewing the total is primary.
 */
function EarningsCard(earnings: NonNullable<ReferralScreenUIProps['earnings']>) {
  const theme = useTheme();
  return (
    <View
      testID="referral-earnings"
      style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-successSoft')}
    >
      <LineIcon name="wallet" size={24} color={theme.success} />
      <View style={theme.style('flex-1')}>
        <Text textKey={earnings.titleTextKey} type="subhead-700" />
        {earnings.subTitleTextKey && <Text textKey={earnings.subTitleTextKey} type="body-4" tone="muted" />}
      </View>
      <Button
        testID="referral_earnings_open"
        size="md"
        type={earnings.type === 'Pending Earnings' ? 'secondary' : 'primary'}
        textKey={earnings.btnTextKey}
        text={earnings.btnText}
        onPress={earnings.btnAction}
      />
    </View>
  );
}
