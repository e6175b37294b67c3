/*
 * Mounts a network banner at zero height, gives it room once it has loaded and removes it when it
 * fails. The banner's own callbacks tell useAdBanner the outcome, so it has to be mounted while it
 * is still hidden. With a fill and a fixed size it is scaled to cover a box whose width comes from
 * onLayout; otherwise it keeps its own size.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { DEV_AD_REQUEST_OPTIONS } from '@/platform/ads/ad-network';
import { nativeAds } from '@/platform/ads/native-ads';
import { fillOf, fixedSizeOf } from './ad-slots';
import { type AdBannerProps, useAdBanner } from './use-ad-banner';

/** A banner of the ad network. It takes no room until it has loaded. */
export function AdBanner(props: AdBannerProps) {
  const { fill } = props;
  const { adUnitId, sizes, failed, loaded, handleAdLoaded, handleAdFailedToLoad } = useAdBanner(props);
  const [boxWidth, setBoxWidth] = useState<number>();
  if (failed) return null;

  const { GAMBannerAd } = nativeAds;
  const size = fixedSizeOf(sizes);
  // If fill sets no height, a 343x108 banner in a box 686 wide gets height 216 and scale 2. Until
  // the width is known the scale is 1 and the banner is transparent.
  const filled = size && fill && fillOf(size, fill, boxWidth);
  const banner = (
    <GAMBannerAd
      unitId={adUnitId}
      sizes={sizes}
      requestOptions={DEV_AD_REQUEST_OPTIONS}
      onAdLoaded={handleAdLoaded}
      onAdFailedToLoad={handleAdFailedToLoad}
    />
  );
  return (
    <View
      style={[
        tailwind.style(filled ? 'self-stretch' : 'items-center', !loaded && 'h-0 overflow-hidden'),
        { marginBottom: loaded && !fill ? 10 : 0 },
      ]}
    >
      {filled ? (
        <View
          onLayout={({ nativeEvent }) => setBoxWidth(nativeEvent.layout.width)}
          style={[
            tailwind.style('self-stretch items-center justify-center overflow-hidden'),
            { height: filled.height, borderRadius: fill.radius },
          ]}
        >
          <View style={{ ...size, opacity: boxWidth ? 1 : 0, transform: [{ scale: filled.scale }] }}>
            {banner}
          </View>
        </View>
      ) : (
        <View style={size && tailwind.style('overflow-hidden rounded-xl')}>{banner}</View>
      )}
    </View>
  );
}
