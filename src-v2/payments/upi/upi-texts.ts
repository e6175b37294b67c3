/*
 * Defines the English wording for the in-app UPI banner, toasts and success popup. Components and
 * showToast take the members of upiTexts as text keys, and the tests compare a stored toast key
 * with the member's name, so a renamed key must change there too.
 */
import { defineTexts } from '@/i18n/define-texts';

export const upiTexts = defineTexts({
  FasterBookingWithInAppUpi: 'Buy tickets faster with in-app UPI',
  InAppUpiBannerRegister: 'Register',
  InAppUpiRegisterLabel: 'Register for in-app UPI',
  InAppUpiRegisterHint: 'Opens in-app UPI registration for faster checkout',
  InAppUpiCloseLabel: 'Close in-app UPI banner',
  InAppUpiCloseHint: 'Hides this banner for a few days',
  InAppUpiNotStarted: 'UPI registration couldn’t be started. Please try again.',
  InAppUpiNotCompleted: 'UPI registration didn’t go through. Please try again.',
  InAppUpiSuccessTitle: 'Your UPI is ready',
  InAppUpiSuccessSubtitle: 'You can now buy tickets without leaving the app. Drivers you still pay yourself.',
  InAppUpiBenefitFast: 'Faster checkout',
  InAppUpiBenefitOffers: 'In-app UPI offers',
});
