import { useState } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { selectLastFetchTime, selectTopAdByPlacement } from '@/offers/ads/ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { selectAdsConfig } from '@/offers/ads/ads-config';
import { selectRestriction } from '../../gate/select-restriction';

/**
 * Whether the header makes room for an ad. Riders who can't use what is below get none. Ads of the ad network
 * don't count, since they come too late. Until the first list of ads has come, an ad is expected. The search
 * is below the ad, so the room only changes while the home is out of sight.
 */
export function useHasMapAd() {
  const isWanted = useAppSelector(
    state =>
      !selectRestriction(state) &&
      selectAdsConfig(state).enabled &&
      (!selectLastFetchTime(state) ||
        selectTopAdByPlacement(state, AD_VIEW_UNIT_IDS.DRUSK_HOME_SCREEN) !== null),
  );
  const isSeen = useIsVisible();
  const [hasRoom, setHasRoom] = useState(isWanted);
  if (hasRoom !== isWanted && !isSeen) setHasRoom(isWanted);
  return hasRoom;
}
