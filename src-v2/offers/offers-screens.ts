/*
 * Gives the screens of offers and rewards their parameter types, their navigators and their
 * loaders. The components sit behind dynamic imports, so their code is fetched when a loader runs
 * and not when this table is read.
 */
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { CouponRevealParams } from './rewards/reward-mappings';

/**
 * Merges into the app's own `ScreenParams`, so these names must stay unique there. `undefined`
 * stands for a screen without parameters.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    availableOffersScreen: undefined;
    couponTermsConditionsScreen: { offerTnc?: string };
    myRewardsScreen: undefined;
    couponRevealScreen: CouponRevealParams;
    myRewardsTermsScreen: { termsText: string };
    offersScreen: undefined;
  }
}

/**
 * The screens that take parameters also state `outsideParams`, either a decoder or `false`; a new
 * one with parameters needs the same choice.
 */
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
  myRewardsScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./rewards/MyRewardsFlow')).MyRewardsFlow,
  },
  couponRevealScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./rewards/CouponRevealFlow')).CouponRevealFlow,
    outsideParams: false,
  },
  myRewardsTermsScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./rewards/TermsAndConditionsScreen')).MyRewardsTermsFlow,
    outsideParams: false,
  },
  offersScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./screen/OffersScreen')).OffersScreen,
  },
});
