/*
 * Defines the wording of refunds once, and hands out a key for each text, which `refundTable`
 * stores in place of the words themselves. A screen turns the key into words when it draws.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` and `{1}` stand for values given by position, so their numbers must stay as they are when
 * a sentence is reworded: `RefundOfLeg` with "Metro" and 2 reads "Metro - Leg 2". Some entries
 * read the same, such as `RefundInitiated` and `RefundStepInitiated`. They are separate keys, so
 * rewording one leaves the other alone.
 */
export const refundTexts = defineTexts({
  RefundPending: 'Refund pending',
  RefundInitiated: 'Refund initiated',
  RefundInProgress: 'Refund in progress',
  RefundSuccess: 'Refund successful',
  RefundComplete: 'Refund complete',
  RefundFailed: 'Refund failed',
  UnderReview: 'Under review',
  NotEligible: 'Not eligible',
  NotEligibleForRefund: 'Not eligible for a refund',
  UnknownStatus: 'Unknown',
  Pending: 'Pending',
  YourRefundWillBeInitiatedSoon: 'Your refund will be on its way soon.',
  YourRefundIsUnderProcess: 'Your refund {0} is being processed.',
  RefundCreditedToYourAccount: 'Credited to your account',
  RefundCompletedMessage: 'It may take a few days to show on your statement.',
  RefundFailedMessage: 'Your bank didn’t accept the refund. Please contact support.',
  ContactSupport: 'Contact support',
  RefundStatusTitle: 'Refund status',
  RefundId: 'Refund ID',
  RefundIdLabel: '{0}:',
  RefundOfLeg: '{0} - Leg {1}',

  YourARNIs: 'Your ARN is',
  WhatIsARN: 'What is ARN?',
  ARNTooltipText:
    'The Acquirer Reference Number identifies your refund. Your bank can trace the money with it.',
  CopyARN: 'Copy ARN',
  ARNCopied: 'ARN copied',
  CloseTooltip: 'Close tooltip',

  RefundDetailsTitle: 'Refund details',
  RefundToLabel: 'Refund to',
  RefundStepInitiated: 'Refund initiated',
  RefundStepBankProcessed: 'Processed by the bank',
  RefundStepCredited: 'Credited to your account',
  YourRRNIs: 'Your reference number is',
  RefundBankContactNote:
    'Banks can take 5 to 7 working days to show a refund. If it hasn’t come by then, ask your bank and give them the reference number.',
});
