/*
 * Holds the wording for giving a tip, shared by the sheet, the modal and the toasts; {0} stands
 * for the first of the `args` passed along.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Keys matter beyond their text: `sendTip` compares the failed tip's key with the toast on screen
 * to decide whether to hide it.
 */
export const tipTexts = defineTexts({
  Tipyourdriver: 'Tip your driver',
  One_Zero_Zero_GoesToYourDriver: '100% goes to your driver',
  YouTippedAmount: 'You tipped {0}',
  SendingYourTip: 'Sending your tip of {0}…',
  TipAdditionFailedPleaseTipFromMyRides: 'Your tip wasn’t added. You can tip from My rides.',
  TipNotConfirmedYet: 'We couldn’t confirm your tip. My rides will show whether it was added.',
  PleaseAddTipToYourDriver: 'Add a tip for your driver',
  AddTipToDriver: 'Add tip',
  AddCustomTip: 'Add custom tip',
  CustomTipOf: 'Custom tip: {0}',
  ThankDriverWithTip: 'Say thanks to {0}',
  TipIsChargedOnce:
    'The tip is charged separately, to the same payment method. It can’t be changed afterwards.',
  TipOfAmount: 'Tip {0}',
  TipHasToBeBelow: 'A tip has to be less than {0}',
  Skip: 'Skip',
});
