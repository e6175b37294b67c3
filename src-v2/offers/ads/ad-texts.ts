/*
 * Holds the ad texts; {0} is filled in when shown.
 */
import { defineTexts } from '@/i18n/define-texts';

export const adTexts = defineTexts({
  CityAdImage: 'city ad image',
  Ad: 'Ad',
  AdBanner: 'ad banner',
  AdvertisementOf: 'Advertisement: {0}',
});
