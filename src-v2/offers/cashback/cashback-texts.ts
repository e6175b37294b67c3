/*
 * Holds the English texts about ride cashback: its promise before and during a ride, its arrival
 * within 48 hours, and the UPI ID needed to receive it. Callers refer to a text by its key and
 * supply the values for numbered placeholders.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Placeholders are filled by position, so argument order matters: 2 and 5 turn “{0} of {1} rides
 * completed” into “2 of 5 rides completed”.
 */
export const cashbackTexts = defineTexts({
  CashbackEarned: 'Cashback earned',
  AmountWillBeTransferredIn48Hours: 'It arrives within 48 hours.',
  PleaseAddUpiIdInEarningsSectionToReceiveIt: 'To get it, add your UPI ID in “Offers and earnings”.',
  CashbackTransferIn48Hours: 'Your cashback arrives within 48 hours',
  PleaseAddUpiIdInEarningsSection: 'Add your UPI ID under “Offers and earnings” to receive it',
  CompleteYourRideToEarnCashbackGeneric: 'Complete your ride to earn cashback',
  CompleteYourRideToEarnCashback: 'Complete your ride to earn {0}{1} cashback',
  CashbacksCreditedTo: 'Goes to {0}',
  AddUpiId: 'Add UPI ID',
  LearnMore: 'Learn more',
  CashbackOnEveryRideMilestoneTitle: '{0}{1} cashback on every ride, up to {2}{3} on your first {4} rides',
  RidesCompleted: '{0} of {1} rides completed',
  CashbackIllustration: 'Cashback illustration',
});
