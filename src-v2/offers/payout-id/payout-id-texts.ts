/*
 * Holds the wording that both payout sheets and the id field draw on.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * One state can use two entries: after a failure the button shows `FailedUpiId`, or
 * `TryUpiIdAgain` where a retry is allowed, while the line below it shows
 * `UpiIdVerificationFailed`. Change them together so that they still agree.
 */
export const payoutIdTexts = defineTexts({
  CollectReferralEarnings: 'Collect your referral earnings',
  CollectFirstRideCashbackEarnings: 'Collect your first-ride cashback',
  VerifyYourUpiIdToReceiveYourReferralEarnings: 'Enter your UPI ID to receive your referral earnings.',
  VerifyYourUpiIdToReceiveYourFirstRideCashback: 'Enter your UPI ID to receive your cashback.',
  CollectEarnings: 'Collect earnings',
  CollectEarningsImage: 'A phone that receives coins',
  EnterUpiIdInTheFormatNumberAtBankname: 'For example 9876543210@bank',
  UpiIdVerified: 'This UPI ID is verified',
  UpiIdVerificationFailed: 'We couldn’t verify this UPI ID. Check it and try again.',
  UpiIdInput: 'UPI ID',
  VerifyUpiId: 'Verify',
  VerifyingUpiId: 'Verifying',
  VerifiedUpiId: 'Verified',
  FailedUpiId: 'Failed',
  TryUpiIdAgain: 'Try again',
  WhereToSendCashback: 'Where should your cashback go?',
  EditUpiIdHint: 'You can change this ID later.',
  AddUpiDetails: 'Add UPI ID',
});
