/*
 * Shows the account that earnings go to, then the total and the list of payouts. The account card
 * depends only on the currency and the stored id, so it does not wait for the history.
 * `LoadedContent` takes the query and passes its data on to the list, which works out the total
 * from the same entries it shows.
 */
import { View } from 'react-native';
import type { PayoutItem } from '@/api/entities/money/payouts';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { offerAmountText } from '@/i18n/formats/money';
import { hasUpi } from '@/payments/has-upi';
import { earningsTexts as texts } from '../../earnings/earnings-texts';
import { PayoutRow } from '../../earnings/PayoutRow';
import { totalEarned } from '../../earnings/payouts';

interface TransactionHistoryScreenProps {
  /**
   * The whole query is passed rather than its data, so that `LoadedContent` can deal with its
   * states; an empty `history` brings the hint that there are no payouts yet.
   */
  payoutHistory: Loadable<{ history: PayoutItem[] }>;
  /**
   * When missing, the card says that there is no UPI id yet; the button to edit it stays.
   */
  payoutVpa?: string;
  /**
   * Decides only whether the account card is shown. The amounts below are formatted by
   * `offerAmountText`, which is not given this symbol.
   */
  currencySymbol: string;
  onEditAccount(): void;
}

export function TransactionHistoryScreen(props: TransactionHistoryScreenProps) {
  const { payoutHistory, payoutVpa, currencySymbol, onEditAccount } = props;
  const theme = useTheme();
  // The card's title gets a text key or the id as it stands: with an id the key is undefined, so
  // nothing tries to translate it.
  return (
    <Screen titleKey={texts.Earnings} background="page" testID="referral-earnings-screen">
      <View style={theme.style('grow gap-5')}>
        {hasUpi(currencySymbol) && (
          <View style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-surface')}>
            <LineIcon name="wallet" size={24} />
            <View style={theme.style('flex-1')}>
              <Text
                textKey={payoutVpa ? undefined : texts.NoUpiIdYet}
                textWithoutTranslation={payoutVpa}
                type="subhead-700"
                numberOfLines={1}
              />
              <Text textKey={texts.EarningsCreditedToAccount} type="body-4" tone="muted" numberOfLines={2} />
            </View>
            <Button
              testID="referral_earnings_edit_account"
              type="secondary"
              size="md"
              textKey="Edit"
              onPress={onEditAccount}
            />
          </View>
        )}
        <LoadedContent
          query={payoutHistory}
          isEmpty={({ history }) => history.length === 0}
          empty={{ icon: 'cash', titleKey: texts.NoPayoutsYet, descriptionKey: texts.NoPayoutsYetHint }}
        >
          {({ history }) => <Payouts history={history} />}
        </LoadedContent>
      </View>
    </Screen>
  );
}

/**
 * Draws the total above the rows. It is rendered for a history with at least one entry, since the
 * empty case is caught before.
 */
function Payouts({ history }: { history: PayoutItem[] }) {
  const theme = useTheme();
  // `orderId` is the React key, so two payouts in one history must not share it. The dividing line
  // is a top border on each row but the first, where `index > 0` is false: three payouts get two
  // lines.
  return (
    <View>
      <Text textKey={texts.TransactionHistory} type="subhead-700" accessibilityRole="header" />
      <View
        style={theme.style('flex-row items-center justify-between mt-3 px-4 py-3 rounded-2xl bg-successSoft')}
      >
        <Text textKey={texts.TotalEarned} type="subhead-2" />
        <Text
          testID="total-earned"
          textWithoutTranslation={offerAmountText(totalEarned(history))}
          type="title-3"
        />
      </View>
      <View style={theme.style('mt-3 px-4 rounded-2xl bg-surface')}>
        {history.map((payout, index) => (
          <View key={payout.orderId} style={theme.style(index > 0 && 'border-t border-fill')}>
            <PayoutRow payout={payout} amountText={offerAmountText(payout.amount)} />
          </View>
        ))}
      </View>
    </View>
  );
}
