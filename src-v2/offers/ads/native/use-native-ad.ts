/*
 * Requests a native ad, gives up after 8 seconds and reports the outcome through its state and
 * onResolved. Each run of the effect has its own timer, isAbandoned flag and held ad, so the
 * answer to an earlier request cannot touch a later one.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { LoadedNativeAd } from '@/platform/ads/ad-network';
import { nativeAds } from '@/platform/ads/native-ads';

const NATIVE_AD_LOAD_TIMEOUT_MS = 8000;

interface NativeAdState {
  ad?: LoadedNativeAd;
  loading: boolean;
}

/** Loads an ad that the app lays out itself. An ad that comes too late, or after unmounting, is destroyed. */
export function useNativeAd(adUnitId: string, enabled: boolean, onResolved?: (loaded: boolean) => void) {
  const [state, setState] = useState<NativeAdState>({ loading: enabled });
  const finish = useEffectEvent((ad?: LoadedNativeAd) => {
    setState({ ad, loading: false });
    onResolved?.(ad !== undefined);
  });

  useEffect(() => {
    if (!enabled || !nativeAds.isGoogleAdsAvailable()) {
      // The outcome is reported even when nothing is requested, so the caller is not left waiting.
      finish();
      return;
    }
    let isAbandoned = false;
    let held: LoadedNativeAd | undefined;
    const fail = (error: string) => {
      // Once this is set, an ad or an error that arrives after the timeout is not reported a
      // second time.
      isAbandoned = true;
      clearTimeout(timer);
      logEvent('AD_MANAGER_NATIVE_FAILED_TO_LOAD', { adUnitId, error });
      finish();
    };
    const timer = setTimeout(() => fail('timeout'), NATIVE_AD_LOAD_TIMEOUT_MS);
    // Leaves out the ad, since the cleanup of the run before has destroyed the one that was shown.
    setState({ loading: true });
    nativeAds.loadNativeAd(adUnitId).then(
      ad => {
        if (isAbandoned) return ad.destroy();
        clearTimeout(timer);
        held = ad;
        logEvent('AD_MANAGER_NATIVE_LOADED', { adUnitId, responseId: ad.responseId });
        finish(ad);
      },
      error => {
        if (!isAbandoned) fail(String(error));
      },
    );
    return () => {
      isAbandoned = true;
      clearTimeout(timer);
      held?.destroy();
    };
  }, [adUnitId, enabled]);

  return state;
}
