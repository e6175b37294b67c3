/*
 * Turns the raw amounts into the title, label and action of the earnings card. Money still to
 * collect comes before money already paid: the paid amount is looked at only when nothing waits.
 */
import { navigate } from '@/app/routes/navigate';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { formatCurrencyAmount, getCurrencyApiType } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import { hasUpi } from '@/payments/has-upi';
import { inviteTexts as texts } from '../referral-texts';

interface ReferralMoney {
  payoutVpa?: string;
  /** Earned, but not paid out yet. */
  amountToCollect: number;
  amountPaid?: number;
  currencySymbol: string;
}

interface BodyHeaderData {
  type: 'Total Earnings' | 'Pending Earnings' | 'Referral Earnings';
  titleTextKey: AnyTextKey;
  subTitleTextKey?: AnyTextKey;
  btnTextKey?: AnyTextKey;
  /** A label that is ready to show. */
  btnText?: string;
  btnAction(): void;
}

const openEarnings = () => navigate('referralEarningsScreen');

/** What the referral screen says about the money that invitations have earned; nothing before the first. */
export function getBodyHeaderData(money: ReferralMoney): BodyHeaderData | undefined {
  const { payoutVpa, amountToCollect, amountPaid = 0, currencySymbol } = money;
  const currency = getCurrencyApiType(currencySymbol);
  // An empty UPI id counts as none. A currency without UPI needs no id, so its money is pending
  // straight away.
  const hasPayout = !!payoutVpa || !hasUpi(currencySymbol);
  if (hasPayout && amountToCollect > 0) {
    return {
      type: 'Pending Earnings',
      titleTextKey: texts.TotalEarnings,
      subTitleTextKey: texts.YouHaveSomePendingTransactions,
      btnTextKey: texts.Details,
      btnAction: openEarnings,
    };
  }
  // Reached only when a UPI id is possible but not yet given, for example "₹", no id and 10 to
  // collect. The button then asks for it instead of opening the earnings.
  if (amountToCollect > 0) {
    return {
      type: 'Referral Earnings',
      titleTextKey: texts.YayReferralEarnings,
      btnTextKey: texts.CollectNow,
      // The ref is read at the press, not when the data is built, and nothing happens if no modal
      // is mounted then.
      btnAction: () => refsContext.collectReferralEarningModalRef.current?.present(),
    };
  }
  if (amountPaid <= 0) return undefined;
  const paid = formatCurrencyAmount(amountPaid, currency);
  return {
    type: 'Total Earnings',
    titleTextKey: texts.TotalEarningsReceived,
    btnText: `${currencySymbol}${paid}  ➔`,
    btnAction: openEarnings,
  };
}
