/*
 * Defines the English texts of the home overlay; header buttons use the resulting keys directly,
 * and the cancellation banner falls back to two of them.
 */
import { defineTexts } from '@/i18n/define-texts';

export const overlayTexts = defineTexts({
  GotAReferralCode: 'Got a referral code?',
  BeforeYourFirstRide: 'Enter it before your first ride',
  ClaimCashback: 'Claim your cashback',
  TakeRideAndEarn: 'Take a ride and earn',
  CollectEarnings: 'Collect earnings',
  ReferAndEarn: 'Invite and earn',
  Okay: 'Okay',
  HighCancellationRate: 'High cancellation rate!',
  AvoidCancelling: 'Avoid cancelling to ensure uninterrupted service.',
  BusCode: 'Bus code',
});
