/*
 * Renders one payout as a row, with its date, UPI ID and copyable reference on one side and its
 * amount and status on the other. The status is looked up in a table that yields both the wording
 * and the colour. The row only displays: it formats the date itself but takes the amount as
 * finished text.
 */
import { View } from 'react-native';
import type { PayoutItem } from '@/api/entities/money/payouts';
import { CopyButton } from '@/design/button/CopyButton';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { formatDateTime } from '@/i18n/formats/dates';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { earningsTexts as texts } from './earnings-texts';

/**
 * The `Record` type requires an entry for each payout status, so a status added to the type fails
 * to compile until it gets a text and a tone here. Processing and ManualReview share the warning
 * tone and differ only in their wording.
 */
const statuses: Record<PayoutItem['payoutStatus'], { statusTextKey: AnyTextKey; tone: Tone }> = {
  Success: { statusTextKey: texts.Paid, tone: 'success' },
  Processing: { statusTextKey: texts.Pending, tone: 'warning' },
  Failed: { statusTextKey: texts.PayoutFailed, tone: 'danger' },
  ManualReview: { statusTextKey: texts.UnderReview, tone: 'warning' },
};

interface PayoutRowProps {
  payout: PayoutItem;
  /** With the currency's symbol. */
  amountText: string;
}

/**
 * One payment to the rider: when, to which UPI id, and whether it has arrived. Its reference can be copied.
 */
export function PayoutRow({ payout, amountText }: PayoutRowProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { statusTextKey, tone } = statuses[payout.payoutStatus];
  // Filtering before joining leaves no stray bullet when a part is empty: a payout without a `vpa`
  // shows just “05 Mar 2025”.
  const facts = [formatDateTime(payout.payoutAt, 'DD MMM YYYY'), payout.vpa].filter(Boolean).join(' • ');
  return (
    <View testID={`payout-${payout.orderId}`} style={theme.style('flex-row items-center gap-3 py-3')}>
      <View style={theme.style('flex-1 items-start')}>
        <Text textWithoutTranslation={facts} type="body-1" numberOfLines={1} />
        <CopyButton
          testID="copy-payout-id"
          value={payout.orderId}
          label={t(texts.CopyPayoutId, [payout.orderId])}
        >
          <Text textWithoutTranslation={payout.orderId} type="body-4" tone="muted" numberOfLines={1} />
        </CopyButton>
      </View>
      <View style={theme.style('items-end')}>
        <Text textWithoutTranslation={amountText} type="subhead-700" />
        <Text textKey={statusTextKey} type="body-4" tone={tone} />
      </View>
    </View>
  );
}
