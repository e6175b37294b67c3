import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    availableOffersScreen: undefined;
    couponTermsConditionsScreen: { offerTnc?: string };
  }
}

export const offersScreens = declareScreens({
  availableOffersScreen: {
    navigator: 'HomeTab',
    load: async () => (await import('./available/AvailableOffersFlow')).AvailableOffersFlow,
  },
  couponTermsConditionsScreen: {
    navigator: 'HomeTab',
    load: async () => (await import('./available/CouponTermsConditionsScreen')).CouponTermsConditionsScreen,
    outsideParams: record({ offerTnc: optional(text) }),
  },
});
