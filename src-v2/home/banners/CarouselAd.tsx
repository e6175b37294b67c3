/*
 * Fills one carousel page with an ad, as a native ad or as a city ad image, depending on the
 * slot's format. Both kinds get the same height, radius, override and callback, so the carousel
 * needn't know which one it shows.
 */
import { View } from 'react-native';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import type { CarouselAdSlot } from '@/offers/ads/native/carousel-ad-slot';
import { NativeCarouselAd } from '@/offers/ads/native/NativeCarouselAd';

interface CarouselAdProps extends CarouselAdSlot {
  height: number;
  /**
   * After false, useAdPage counts the slot as empty for as long as the same ad is served.
   */
  onResolved(isLoaded: boolean): void;
}

/** An ad as a page of the home screen's carousel. */
export const CarouselAd = ({ format, radius, override, height, onResolved }: CarouselAdProps) => (
  <View style={{ marginHorizontal: 16 }}>
    {format === 'native' ? (
      <NativeCarouselAd
        placement="Drusk_carousal"
        slotOverride={override}
        testID="home_carousel_ad"
        height={height}
        radius={radius}
        onResolved={onResolved}
      />
    ) : (
      <CityAdImage
        viewUnitId={AD_VIEW_UNIT_IDS.DRUSK_CAROUSAL}
        testID="home_carousel_ad"
        height={height}
        adFill={{ height, radius }}
        adSlotOverride={override}
        onResolved={onResolved}
      />
    )}
  </View>
);
