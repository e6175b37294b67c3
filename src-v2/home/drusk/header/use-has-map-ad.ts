import { useAppSelector } from '@/app/store/hooks';
import { selectTopAdByPlacement } from '@/offers/ads/ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { selectAdsConfig } from '@/offers/ads/ads-config';
import { selectRestriction } from '../../gate/select-restriction';

/** Whether the header makes room for an ad: none for riders who can't use what is below it. One of the ad network would come too late. */
export const useHasMapAd = () =>
  useAppSelector(
    state =>
      !selectRestriction(state) &&
      selectAdsConfig(state).enabled &&
      selectTopAdByPlacement(state, AD_VIEW_UNIT_IDS.DRUSK_HOME_SCREEN) !== null,
  );
