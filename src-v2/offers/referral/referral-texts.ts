/*
 * Holds the English wording of the referral screens in two groups, one for entering a friend's
 * code and one for inviting friends. Numbers in braces stand for the arguments that a screen
 * passes along with the key, counted from zero. They name a position in that list and not in the
 * sentence, so a wording may use them in another order or more than once.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Texts for the friend who was invited. In the benefit line the amount is {0} and the symbol {1}:
 * the arguments 50 and "₹" give "You get ₹50 for your first ride".
 */
export const referralTexts = defineTexts({
  haveReferral: 'Got a referral code?',
  EnterReferralCode: 'Enter your friend’s code',
  ReferralCodeInput: 'Referral code',
  invalidCode: 'This code isn’t valid. Check it and try again.',
  Apply: 'Apply',
  WhatisReferralProgram: 'How referrals work',
  NewlineReferralProgramContext:
    'Invite friends to {0} with your code. When a friend takes their first ride, you both earn money.',
  NewlineReferTAndC: 'Read the terms and conditions',
  GetXReferralBenefit: 'You get {1}{0} for your first ride',
  GetReferralBenefitHint: 'Your referral code is applied. Take a ride, and the money is yours.',
  TakeARideNow: 'Take a ride now',
  ApplyReferralImage: 'A gift with coins',
  ReferralCoinsImage: 'Stacks of coins',
});

/**
 * Texts for the one who invites. InviteFriendsEarn uses {1} twice, as both amounts share one
 * currency symbol. Two of the answers start with "2.", one for editions that pay and one for those
 * that don't, so they take each other's place in the list.
 */
export const inviteTexts = defineTexts({
  ReferAndInvite: 'Refer and invite',
  InviteFriendsEarn: 'Give {1}{0}, get {1}{2}',
  InviteFriends: 'Invite your friends',
  InviteFriendsHint: 'Share your code. You both earn when your friend takes their first ride.',
  InviteFriendsPlainHint: 'Share your code, and ride with friends.',
  YourReferralCode: 'Your invite code',
  YourInviteCodeIs: 'Your invite code is {0}',
  InviteCodeNotAvailable: 'not available',
  ShareInvite: 'Share',
  ScanQRToDownload: 'Scan QR to download {0}',
  TotalEarningsReceived: 'Earned so far',
  TotalEarnings: 'Your earnings',
  YouHaveSomePendingTransactions: 'Some money is still on its way.',
  YayReferralEarnings: 'You’ve earned money!',
  Details: 'Details',
  CollectNow: 'Collect now',

  DownloadAppName: 'Download {0}',
  ScanQrCodeToDownloadTheAppAndApplyYourInviteCodeAutomatically:
    'Friends who scan this code get the app, with your invite code filled in.',
  GoBack: 'Go back',

  UpiIdSubmitted: 'UPI ID saved',
  EarningsWillBeCreditedTo: 'Your earnings will go to {0}.',
  UpiCreditMessage: '{2}{0} will reach {1} soon.',

  FAQs: 'Questions and answers',
  ReferralFAQItem1Numbered: '1. Who can I invite? Anyone who hasn’t taken a ride with this app.',
  ReferralFAQItem2Numbered:
    '2. When do I earn? When your friend has entered your code and completed their first ride.',
  ReferralFAQItem3Numbered: '3. How do I get the money? We pay it out within a few days.',
  ReferralFAQNoRewardNumbered: '2. Do I earn anything? Not at the moment.',
  ReadTermsAndConditions: 'Read the terms and conditions',
});
