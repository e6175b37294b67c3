import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** No rider is asked for consent to personal ads, so none are requested. */
export const DEV_AD_REQUEST_OPTIONS = { requestNonPersonalizedAdsOnly: true };

export interface BannerProps {
  /** The unit's path, with the account's code. */
  unitId: string;
  /** Sizes such as "343x108", or "FLUID". */
  sizes: readonly string[];
  requestOptions: typeof DEV_AD_REQUEST_OPTIONS;
  onAdLoaded(size: { width: number; height: number }): void;
  onAdFailedToLoad(error: { message: string }): void;
}

/** An ad that the app lays out itself. It holds memory on the phone until it is destroyed. */
export interface LoadedNativeAd {
  headline: string;
  responseId: string;
  destroy(): void;
}

interface NativeAdViewProps {
  nativeAd: LoadedNativeAd;
  testID?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The ad network's kit. Where the build has no account, nothing of it may be used. */
export interface AdNetwork {
  isGoogleAdsAvailable(): boolean;
  GAMBannerAd: ComponentType<BannerProps>;
  loadNativeAd(unitPath: string): Promise<LoadedNativeAd>;
  NativeAdView: ComponentType<NativeAdViewProps>;
  NativeMediaView: ComponentType<{ resizeMode: 'cover' | 'contain'; style?: StyleProp<ViewStyle> }>;
}

const Nothing = () => null;

export const noAdNetwork: AdNetwork = {
  isGoogleAdsAvailable: () => false,
  GAMBannerAd: Nothing,
  loadNativeAd: () => Promise.reject(new Error('This build has no ad network')),
  NativeAdView: Nothing,
  NativeMediaView: Nothing,
};
