import { DEFAULT_ASSET_DOMAIN } from '../../build-addresses';
import { everyCity } from '../cities';
import { everyEdition } from '../every-edition';

export type OnboardingKind = 'NO_MULTIMODAL' | 'VELKA_TRANSIT' | 'MULTIMODAL';

export const defaultAppBasedOnboarding = everyEdition<OnboardingKind>('NO_MULTIMODAL', {
  velkaRombu: 'VELKA_TRANSIT',
  corvane: 'VELKA_TRANSIT',
  ferrox: 'VELKA_TRANSIT',
  ulvo: 'MULTIMODAL',
});

export const defaultLottieConfigs = everyCity({
  homeScreenLottieUrl: {
    lottieUrl: `https://${DEFAULT_ASSET_DOMAIN}/lottie/zv_ic_hi_lottie2.lottie`,
    androidBottomOffset: 450,
    iosBottomOffset: 450,
    customWidth: 940,
    customHeight: 940,
    zoomPercent: 100,
  },
});

export interface SplashConfig {
  /** What the media is when its address doesn't tell. */
  type: 'lottie' | 'video';
  /** Empty for no splash media. */
  url: string;
  /** Read as India time without an offset. */
  expiresAt?: string;
  fit?: string;
  backgroundColor?: string;
  showAppLogo?: boolean | 'true';
}

export const defaultSplashConfigs = everyCity<SplashConfig>({ type: 'lottie', url: '' });
