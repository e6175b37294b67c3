import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { CarouselBannerConfig } from '@/config/remote-defaults/screens/home-sections';
import { selectAdsConfig } from '@/offers/ads/ads-config';
import { adSlotVisible, resolveCarouselAdSlot } from '@/offers/ads/native/carousel-ad-slot';
import { selectSearchesTransit } from '@/places/search/start/open-transit-search';

/** The carousel's page for an ad. It goes for good when there is no ad for it. */
export function useAdPage(settings: CarouselBannerConfig['adSlot']) {
  const isDrusk = useAppSelector(selectSearchesTransit);
  const { enabled, googleAdsEnabled } = useAppSelector(selectAdsConfig);
  const [state, setState] = useState('waiting');
  const slot = resolveCarouselAdSlot(settings);
  if (!slot.enabled || !enabled || !adSlotVisible({ isDrusk, googleAdsEnabled, state })) return undefined;
  return { ...slot, onResolved: (isLoaded: boolean) => setState(isLoaded ? 'shown' : 'empty') };
}
