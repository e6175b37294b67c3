import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { wait } from '@/app/async/wait';
import { Image } from '@/design/pictures/Image';
import { tailwind } from '@/design/styling/utility-classes';
import type { AdNetwork, BannerProps } from '@/platform/ads/ad-network';
import { nativeAds } from '@/platform/ads/native-ads';
import { mockChoice } from '../panel-controls';
import { networkBanner } from './ad-pictures';

export const adNetworkAnswers = mockChoice('adNetworkAnswers', 'The ad network', {
  loads: 'has an ad',
  fails: 'has none',
  late: 'answers after ten seconds',
});

const delays = { loads: 300, fails: 300, late: 10_000 };

async function load() {
  // The choice is read before the wait, so changing it in the panel affects the next load and not
  // one under way. `late` succeeds, but after 10,000 ms.
  const answer = adNetworkAnswers.get();
  await wait(delays[answer]);
  if (answer === 'fails') throw new Error('No fill');
}

function GAMBannerAd({ onAdLoaded, onAdFailedToLoad }: BannerProps) {
  // The effect runs once per mount, and these wrappers let it call the callbacks of the latest
  // render all the same.
  const loaded = useEffectEvent(() => onAdLoaded({ width: 343, height: 108 }));
  const failed = useEffectEvent(onAdFailedToLoad);
  useEffect(() => {
    // The wait can't be cancelled, so an answer that comes after unmounting is dropped here.
    let isWanted = true;
    load().then(
      () => isWanted && loaded(),
      (error: Error) => isWanted && failed(error),
    );
    return () => {
      isWanted = false;
    };
  }, []);
  return <Image image={networkBanner} accessibilityLabel="Ad" style={{ width: 343, height: 108 }} />;
}

const standIn: AdNetwork = {
  isGoogleAdsAvailable: () => true,
  GAMBannerAd,
  async loadNativeAd() {
    await load();
    return { headline: 'Turned Pages', responseId: 'mock-native-ad', destroy() {} };
  },
  // `nativeAd` is taken out so that it isn't passed on to the `View`.
  NativeAdView: ({ nativeAd: _, ...props }) => <View accessible accessibilityRole="button" {...props} />,
  NativeMediaView: ({ resizeMode, style }) => (
    <View style={[tailwind.style('overflow-hidden'), style]}>
      <Image image={networkBanner} resizeMode={resizeMode} style={tailwind.style('w-full h-full')} />
    </View>
  ),
};

/** Takes the place of the ad network, which no demo has an account with. */
export const replaceAdNetwork = () => void Object.assign(nativeAds, standIn);
