/*
 * Fits Google's mobile ads package to the AdNetwork interface. The kit is loaded once, while this
 * module is evaluated, and only if the build names an account. Without a kit the spread at the end
 * adds nothing, so the members of noAdNetwork stay: empty components and a loader that rejects.
 */
import type { ComponentProps } from 'react';
import { buildSetting } from '../settings/build-settings';
import { loadVendor } from '../vendors/vendors';
import { type AdNetwork, DEV_AD_REQUEST_OPTIONS, noAdNetwork } from './ad-network';

type Kit = typeof import('react-native-google-mobile-ads');

function startKit(): Kit {
  // The package is required here, while the line above takes only its type, so a build without an
  // account doesn't run it.
  const started: Kit = require('react-native-google-mobile-ads');
  void started.default().initialize();
  return started;
}

const kit = buildSetting('AD_MANAGER_CODE') ? loadVendor('ads', startKit) : undefined;

/**
 * The sizes are copied, because the app's list is readonly.
 */
const GAMBannerAd = ({ sizes, ...props }: ComponentProps<AdNetwork['GAMBannerAd']>) =>
  kit && <kit.GAMBannerAd {...props} sizes={[...sizes]} />;

const NativeAdView = ({ nativeAd, ...props }: ComponentProps<AdNetwork['NativeAdView']>) =>
  kit && (
    <kit.NativeAdView
      {...props}
      accessible
      accessibilityRole="button"
      nativeAd={nativeAd as ComponentProps<Kit['NativeAdView']>['nativeAd']}
    />
  );

const NativeMediaView = (props: ComponentProps<AdNetwork['NativeMediaView']>) =>
  kit && <kit.NativeMediaView {...props} />;

/** Google's ads, in a build that has an account. The mock backend puts a stand-in here. */
export const nativeAds: AdNetwork = {
  ...noAdNetwork,
  ...(kit && {
    isGoogleAdsAvailable: () => true,
    GAMBannerAd,
    loadNativeAd: unitPath => kit.NativeAd.createForAdRequest(unitPath, DEV_AD_REQUEST_OPTIONS),
    NativeAdView,
    NativeMediaView,
  }),
};
