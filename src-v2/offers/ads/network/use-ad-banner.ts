/*
 * Follows a banner from its mounting to its outcome and logs the steps. The network's callbacks
 * set outcome, from which failed and loaded are derived together with the switches for ads; an
 * effect then passes the first result to onResolved. A banner that is switched off counts as
 * failed from the first render, so the caller gets an answer without any request.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import type { AdSlot } from '@/config/editions/app-config';
import { nativeAds } from '@/platform/ads/native-ads';
import type { AdPlacementName } from '../ad-units';
import { selectAdsConfig } from '../ads-config';
import { type AdFill, resolveAdSlot } from './ad-slots';

export interface AdBannerProps {
  placement: AdPlacementName;
  slotOverride?: Partial<AdSlot>;
  /** Called once, with whether an ad shows. */
  onResolved?: (loaded: boolean) => void;
  /** The box that the banner has to cover; without one it keeps its own size. */
  fill?: AdFill;
}

/** One banner of the ad network, from its request to its end. */
export function useAdBanner({ placement, slotOverride, onResolved }: AdBannerProps) {
  const { googleAdsEnabled, placements } = useAppSelector(selectAdsConfig);
  const [outcome, setOutcome] = useState<'loaded' | 'failed'>();
  const slot = resolveAdSlot(placement, slotOverride ? { [placement]: slotOverride } : placements);
  const isNetworkOn = nativeAds.isGoogleAdsAvailable() && googleAdsEnabled;
  // Derived in each render, so switching ads off also takes away a banner that has already loaded.
  const failed = !isNetworkOn || !slot.enabled || outcome === 'failed';
  const loaded = outcome === 'loaded';
  const about = { placement, adUnitId: slot.unitId };

  // As an effect event it reads the current placement and unit without depending on them, so a
  // change of either logs no second mount.
  const logMounted = useEffectEvent(() => logEvent('AD_MANAGER_BANNER_MOUNTED', about));
  useEffect(() => {
    if (isNetworkOn) logMounted();
  }, [isNetworkOn]);

  const [isResolved, setIsResolved] = useState(false);
  const resolve = useEffectEvent((isShown: boolean) => {
    // A later change, such as a failure after a successful load, still alters failed but is not
    // reported again.
    if (isResolved) return;
    setIsResolved(true);
    onResolved?.(isShown);
  });
  useEffect(() => {
    if (failed || loaded) resolve(!failed);
  }, [failed, loaded]);

  return {
    adUnitId: slot.unitId,
    sizes: slot.sizes,
    failed,
    loaded,
    handleAdLoaded({ width, height }: { width: number; height: number }) {
      logEvent('AD_MANAGER_BANNER_LOADED', { ...about, width, height });
      setOutcome('loaded');
    },
    handleAdFailedToLoad({ message }: { message: string }) {
      logEvent('AD_MANAGER_BANNER_FAILED_TO_LOAD', { ...about, error: message });
      setOutcome('failed');
    },
  };
}
