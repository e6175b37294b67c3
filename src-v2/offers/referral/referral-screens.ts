/*
 * Registers the referral screens under the profile tab and declares the parameters that each route
 * takes. The route names in both lists have to match.
 */
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    /**
     * Undefined means that the route takes no parameters.
     */
    referralScreen: undefined;
    referralNavigator: undefined;
    referralPayment: { fromReviewFeedback?: boolean; isFromOffersAndEarnings?: boolean } | undefined;
    referralFaq: undefined;
    referralEarningsScreen: undefined;
  }
}

const navigator = 'ProfileTab';

export const referralScreens = declareScreens({
  referralScreen: {
    navigator,
    // The import runs when load is called, so the screen's module isn't pulled in with this list.
    load: async () => (await import('./invite/ReferralScreenFlow')).ReferralScreenFlow,
  },
  referralNavigator: { sameAs: 'referralScreen' },
  referralPayment: {
    navigator,
    load: async () => (await import('./ReferralPaymentScreen')).ReferralPaymentScreen,
    outsideParams: false,
  },
  referralFaq: { navigator, load: async () => (await import('./ReferralFAQScreen')).ReferralFAQScreen },
  referralEarningsScreen: {
    navigator,
    load: async () => (await import('./earnings/EarningsFlow')).EarningsFlow,
  },
});
