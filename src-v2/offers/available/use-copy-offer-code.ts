/*
 * Puts an offer code on the clipboard, then logs the copy and confirms it with a toast.
 */
import { setStringAsync } from 'expo-clipboard';
import { logEvent } from '@/app/analytics/log-event';
import { copyTexts } from '@/design/button/CopyButton';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';

const SHOWN_MS = 2000;

/** Copies an offer's code. `screen` is where the rider did so. */
export const useCopyOfferCode =
  (screen: 'availableOffersScreen' | 'offersScreen') => async (offerCode: string) => {
    // A rejected promise is turned into false, so both kinds of failure end in the failure toast,
    // with no event logged.
    const isCopied = await setStringAsync(offerCode).catch(() => false);
    if (!isCopied) return tellFailure('Somethingwentwrong');
    logEvent('VR_OFFER_CODE_COPIED', { offerCode, screen });
    showToast(copyTexts.Copied, { tone: 'success', durationMs: SHOWN_MS });
  };
