/*
 * Decides from flags in the store whether a payments component is mounted on another feature's
 * screen. While its flag is off a slot returns null, so its lazy component isn't rendered at all.
 * The two dues slots share one flag and the two UPI slots another, so each pair switches together.
 */
import type { ReactNode } from 'react';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';

// What payments show on other features' screens. Each part's code is loaded only where its switch is on.

const FAILURE = 'A part of the payments was not loaded:';

const DuesBanner = lazyHelper<{ whileLoading: ReactNode; whileAsked: ReactNode }>(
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

/**
 * The one placeholder serves for both waiting props, so the caller's space looks the same in
 * either. Left out, both are undefined.
 */
export const DuesBannerSlot = ({ whileLoading }: { whileLoading?: ReactNode }) =>
  useAreCardsOn() ? <DuesBanner whileLoading={whileLoading} whileAsked={whileLoading} /> : null;
export const DuesPromptSlot = () => (useAreCardsOn() ? <DuesPrompt /> : null);
export const HomeUpiBannerSlot = () => (useIsUpiOn() ? <UpiBanner /> : null);
export const UpiSuccessSlot = () => (useIsUpiOn() ? <UpiSuccess /> : null);
