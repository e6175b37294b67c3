/*
 * Holds the English texts of the hosted payment screens, which refer to them through `hostedTexts`
 * instead of writing them out.
 */
import { defineTexts } from '@/i18n/define-texts';

export const hostedTexts = defineTexts({
  SomethingWentWrong: 'Something went wrong',
  UnableToLoadPaymentManagement: 'We couldn’t load your payment settings.',
  TryAgain: 'Try again',
  SdkSectionUnavailable: 'This isn’t available here',
  SdkSectionUnavailableDescription: 'This version of the app can’t show this section.',
  SdkSectionLeave: 'Go back',
});
