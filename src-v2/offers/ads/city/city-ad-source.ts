import { useAppSelector } from '@/app/store/hooks';
import { selectTopAdByPlacement } from '../ad-config-slice';
import { type AdViewUnit, GOOGLE_FALLBACK_PLACEMENT } from '../ad-units';
import { type AdsConfig, selectAdsConfig } from '../ads-config';

interface CityAdPlace {
  adsConfig: AdsConfig;
  hasBackendAd: boolean;
  /** The key of the edition's own picture for this place. */
  imageSource?: string;
  viewUnitId?: AdViewUnit;
}

/**
 * Where a place gets its ad: the ad server, else the edition's picture, else the ad network, else nowhere.
 */
export function resolveCityAdSource({ adsConfig, hasBackendAd, imageSource, viewUnitId }: CityAdPlace) {
  const fallbackImageUri = (imageSource && adsConfig.images[imageSource]) || undefined;
  const hasInHouseAd = hasBackendAd || fallbackImageUri !== undefined;
  const googleFallbackPlacement =
    adsConfig.googleAdsEnabled && viewUnitId ? GOOGLE_FALLBACK_PLACEMENT[viewUnitId] : undefined;
  const isAvailable = adsConfig.enabled && (hasInHouseAd || googleFallbackPlacement !== undefined);
  return { fallbackImageUri, hasInHouseAd, googleFallbackPlacement, isAvailable };
}

export function useCityAdSource(imageSource: string | undefined, viewUnitId: AdViewUnit) {
  const adsConfig = useAppSelector(selectAdsConfig);
  const hasBackendAd = useAppSelector(state => selectTopAdByPlacement(state, viewUnitId) !== null);
  return resolveCityAdSource({ adsConfig, hasBackendAd, imageSource, viewUnitId });
}

/** Whether a place may show an ad. The ad network can still have none. */
export const useCityAdAvailable = (imageSource: string | undefined, viewUnitId: AdViewUnit): boolean =>
  useCityAdSource(imageSource, viewUnitId).isAvailable;
