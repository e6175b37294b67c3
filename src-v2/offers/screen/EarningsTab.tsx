/*
 * Shows the linked payout account or a call to add one, and below it the payouts with their total.
 * The account id and the payouts query come in as props, while the need for a payout id is read
 * from the store. Both the card and the callout lead to the same handler, which opens the
 * verification. The list and its total are drawn from one history, so they change together.
 */
import { View } from 'react-native';
import type { PayoutHistory } from '@/api/entities/money/payouts';
import { useAppSelector } from '@/app/store/hooks';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { offerAmountText } from '@/i18n/formats/money';
import { earningsTexts as texts } from '../earnings/earnings-texts';
import { PayoutRow } from '../earnings/PayoutRow';
import { totalEarned } from '../earnings/payouts';
import { selectNeedsPayoutId } from '../payout-id/needs-payout-id';
import { NoUpiIdCallout } from './NoUpiIdCallout';
import { UpiLinkedCard } from './UpiLinkedCard';

interface EarningsTabProps {
  /**
   * Empty or blank when no account is linked.
   */
  upiId: string;
  payouts: Loadable<PayoutHistory>;
  onOpenUpiVerification(): void;
}

/** What offers and invitations have earned, and where it goes. */
export function EarningsTab({ upiId, payouts, onOpenUpiVerification }: EarningsTabProps) {
  const theme = useTheme();
  const needsPayoutId = useAppSelector(selectNeedsPayoutId);
  // An id of spaces alone counts as no account: '  ' trims to '' and the card stays away.
  const hasAccount = !!upiId.trim();
  // The empty state needs more than an empty history: it also stays away when the callout or the
  // linked card already fills the tab. With no payouts and a linked id, isEmpty is false and the
  // child draws nothing, which leaves the card alone.
  return (
    <View style={theme.style('grow gap-5')}>
      {hasAccount && <UpiLinkedCard upiId={upiId} onEditPress={onOpenUpiVerification} />}
      {needsPayoutId && (
        <NoUpiIdCallout hasEarnings={!!payouts.data?.history.length} onAddPress={onOpenUpiVerification} />
      )}
      <LoadedContent
        query={payouts}
        isEmpty={({ history }) => history.length === 0 && !needsPayoutId && !hasAccount}
        empty={{ icon: 'cash', titleKey: texts.NoPayoutsYet, descriptionKey: texts.NoPayoutsYetHint }}
      >
        {({ history }) =>
          history.length > 0 && (
            <View style={theme.style('rounded-2xl bg-surface px-4 py-2')}>
              <View style={theme.style('flex-row items-center justify-between py-2')}>
                <Text textKey={texts.TotalEarned} type="subhead-700" />
                <Text
                  testID="total-earned"
                  textWithoutTranslation={offerAmountText(totalEarned(history))}
                  type="title-2"
                  tone="success"
                />
              </View>
              {history.map(payout => (
                <View key={payout.orderId} style={theme.style('border-t border-line')}>
                  <PayoutRow payout={payout} amountText={offerAmountText(payout.amount)} />
                </View>
              ))}
            </View>
          )
        }
      </LoadedContent>
    </View>
  );
}
