/*
 * Decides whether the carousel gets a page for an ad, from the slot's settings, the general ads
 * configuration and the ad being served. The returned callback feeds the ad's outcome back into
 * that decision.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { CarouselBannerConfig } from '@/config/remote-defaults/screens/home-sections';
import { selectTopAdByPlacement } from '@/offers/ads/ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { selectAdsConfig } from '@/offers/ads/ads-config';
import { adSlotVisible, resolveCarouselAdSlot } from '@/offers/ads/native/carousel-ad-slot';
import { selectSearchesTransit } from '@/places/search/start/open-transit-search';

/** The carousel's page for an ad. After an ad that couldn't be shown, it waits for another one. */
export function useAdPage(settings: CarouselBannerConfig['adSlot']) {
  const isDrusk = useAppSelector(selectSearchesTransit);
  const { enabled, googleAdsEnabled } = useAppSelector(selectAdsConfig);
  const served = useAppSelector(
    state => selectTopAdByPlacement(state, AD_VIEW_UNIT_IDS.DRUSK_CAROUSAL)?.asset_url ?? null,
  );
  // The ad that was served when loading failed, null if none was served then, and undefined while
  // there is no failure to remember.
  const [emptyWith, setEmptyWith] = useState<string | null>();
  // If ad A fails, the slot is empty while A is served and waiting again once B replaces it.
  // Without a failure, undefined never equals served, which is a string or null.
  const state = emptyWith === served ? 'empty' : 'waiting';
  const slot = resolveCarouselAdSlot(settings);
  if (!slot.enabled || !enabled || !adSlotVisible({ isDrusk, googleAdsEnabled, state })) return undefined;
  return { ...slot, onResolved: (isLoaded: boolean) => setEmptyWith(isLoaded ? undefined : served) };
}
