import { useAppSelector } from '@/app/store/hooks';
import { selectTopAdByPlacement } from '@/offers/ads/ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { selectAdsConfig } from '@/offers/ads/ads-config';

/** Whether the header makes room for an ad. One of the ad network would come too late for that. */
export const useHasMapAd = () =>
  useAppSelector(
    state =>
      selectAdsConfig(state).enabled &&
      selectTopAdByPlacement(state, AD_VIEW_UNIT_IDS.DRUSK_HOME_SCREEN) !== null,
  );
