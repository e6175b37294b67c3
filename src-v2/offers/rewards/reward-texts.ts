/*
 * Holds the English wording for the rewards list, the voucher screens and the terms; {0} takes the
 * date or the code that a screen passes.
 */
import { defineTexts } from '@/i18n/define-texts';

export const rewardTexts = defineTexts({
  MyRewards: 'My rewards',
  YouHaveNoRewardsYet: 'You have no rewards yet',
  CompleteARideToUnlockYourFirstReward: 'Complete a ride to unlock your first reward',
  bookARideNow: 'Book a ride now',
  RewardValidTill: 'Valid until {0}',
  RedeemReward: 'Redeem now',
  HowToRedeem: 'How to redeem',
  RewardCode: 'Voucher code',
  CopyRewardCode: 'Copy the code {0}',
  TermsandConditions: 'Terms and conditions',
});
