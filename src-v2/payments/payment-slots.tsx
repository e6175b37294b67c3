import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';

// What payments show on other features' screens. Each part's code is loaded only where its switch is on.

const FAILURE = 'A part of the payments was not loaded:';

const DuesBanner = lazyHelper(
  FAILURE,
  async () => (await import('./dues/PendingPaymentBanner')).PendingPaymentBanner,
);
const DuesPrompt = lazyHelper(FAILURE, async () => (await import('./dues/DuesPrompt')).DuesPrompt);
const UpiBanner = lazyHelper(FAILURE, async () => (await import('./upi/InAppUpiBanner')).HomeUpiBanner);
const UpiSuccess = lazyHelper(
  FAILURE,
  async () => (await import('./upi/InAppUpiRegistrationSuccessPopUp')).InAppUpiRegistrationSuccessPopUp,
);

const useAreCardsOn = () => useAppSelector(state => selectNewFeatureFlags(state).enableStripePayments);
const useIsUpiOn = () => useAppSelector(state => selectAppConfig(state).uiConfig.enableInAppUpiBanner);

export const DuesBannerSlot = () => (useAreCardsOn() ? <DuesBanner /> : null);
export const DuesPromptSlot = () => (useAreCardsOn() ? <DuesPrompt /> : null);
export const HomeUpiBannerSlot = () => (useIsUpiOn() ? <UpiBanner /> : null);
export const UpiSuccessSlot = () => (useIsUpiOn() ? <UpiSuccess /> : null);
