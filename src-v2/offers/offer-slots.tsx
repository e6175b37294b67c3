import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectAdsConfig } from './ads/ads-config';

// What offers and ads show on other features' screens. Each part's code is
// loaded only where its switch is on.

const AdConfigFetch = lazyHelper(
  'The ads were not loaded:',
  async () => (await import('./ads/server/use-ad-config-fetch')).AdConfigFetch,
);

const HomeMapAd = lazyHelper(
  'The ad on the map was not loaded:',
  async () => (await import('./ads/map/MapAdExplore')).HomeMapAd,
);

const useAreAdsOn = () => useAppSelector(state => selectAdsConfig(state).enabled);

export const AdConfigSlot = () => (useAreAdsOn() ? <AdConfigFetch /> : null);
export const HomeMapAdSlot = () => (useAreAdsOn() ? <HomeMapAd /> : null);
