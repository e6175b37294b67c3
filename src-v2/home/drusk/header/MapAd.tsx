import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { MAP_AD_HEIGHT } from '../sheet/home-layout';

/** The ad between the rider's place and the search. */
export const MapAd = () => (
  <CityAdImage
    viewUnitId={AD_VIEW_UNIT_IDS.DRUSK_HOME_SCREEN}
    testID="drusk_home_ad"
    eventName="drusk_home_ad_press"
    height={MAP_AD_HEIGHT}
    adFill={{ height: MAP_AD_HEIGHT, radius: 12 }}
  />
);
