import { createSelector } from '@reduxjs/toolkit';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectCityConfig } from '@/config/selectors';

/** The edition's ads. A city that has its own pictures and link lays them over the edition's. */
export const selectAdsConfig = createSelector(
  (state: AppState) => selectAppConfig(state).adsConfig,
  (state: AppState) => selectCityConfig(state, 'city_base_ad_image'),
  (ads, city) => {
    if (!city.enabled) return ads;
    const images = Object.entries(city.images).filter(([, image]) => image);
    return {
      ...ads,
      enabled: true,
      images: { ...ads.images, ...Object.fromEntries(images) },
      redirectUrl: city.redirectUrl || ads.redirectUrl,
    };
  },
);
export type AdsConfig = ReturnType<typeof selectAdsConfig>;
