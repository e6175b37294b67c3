/*
 * Loads a native ad of the network for one placement and draws its media over the whole slide. The
 * slot comes from the ad settings in the store or from the caller's override, and useNativeAd does
 * the loading. Meanwhile a shimmer of the same height and radius keeps the place, so the layout
 * does not jump. If no ad comes, nothing is drawn and the caller learns of it through onResolved.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import type { AdSlot } from '@/config/editions/app-config';
import { Shimmer } from '@/design/loading/Shimmer';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { nativeAds } from '@/platform/ads/native-ads';
import { adTexts } from '../ad-texts';
import type { AdPlacementName } from '../ad-units';
import { selectAdsConfig } from '../ads-config';
import { resolveAdSlot } from '../network/ad-slots';
import { useNativeAd } from './use-native-ad';

interface NativeCarouselAdProps {
  placement: AdPlacementName;
  slotOverride?: Partial<AdSlot>;
  onResolved?(loaded: boolean): void;
  height: number;
  radius: number;
  testID: string;
}

/** An ad of the network in the shape of a slide. */
export function NativeCarouselAd(props: NativeCarouselAdProps) {
  const { placement, slotOverride, onResolved, height, radius, testID } = props;
  const t = useTranslate();
  const { enabled, googleAdsEnabled, placements } = useAppSelector(selectAdsConfig);
  // An override replaces the settings' entry as a whole: a unit or sizes that it leaves out come
  // from the built-in placement, and enabled becomes true.
  const slot = resolveAdSlot(placement, slotOverride ? { [placement]: slotOverride } : placements);
  const isOn = enabled && googleAdsEnabled && slot.enabled;
  const { ad, loading } = useNativeAd(slot.unitId, isOn, onResolved);
  if (loading) return <Shimmer width="100%" height={height} borderRadius={radius} />;
  if (!ad) return null;
  const { NativeAdView, NativeMediaView } = nativeAds;
  return (
    <View style={[tailwind.style('w-full overflow-hidden'), { height, borderRadius: radius }]}>
      <NativeAdView
        nativeAd={ad}
        testID={testID}
        accessibilityLabel={t(adTexts.AdvertisementOf, [ad.headline])}
        style={tailwind.style('flex-1')}
      >
        <NativeMediaView resizeMode="cover" style={tailwind.style('w-full h-full')} />
      </NativeAdView>
    </View>
  );
}
