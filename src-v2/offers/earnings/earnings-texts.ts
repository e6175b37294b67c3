/*
 * Holds the English texts for the earnings screen and its payouts, including the status words that
 * `PayoutRow` shows and the wording for having no payouts or UPI ID.
 */
import { defineTexts } from '@/i18n/define-texts';

export const earningsTexts = defineTexts({
  Earnings: 'Earnings',
  EarningsCreditedToAccount: 'Your earnings are paid to this UPI ID',
  TransactionHistory: 'Payouts',
  TotalEarned: 'Total earned',
  NoPayoutsYet: 'No payouts yet',
  NoPayoutsYetHint: 'Money you earn from invitations and offers will appear here.',
  Pending: 'Pending',
  PayoutFailed: 'Failed',
  UnderReview: 'Under review',
  Paid: 'Paid',
  CopyPayoutId: 'Copy the reference {0}',
  NoUpiIdYet: 'No UPI ID yet',
});
