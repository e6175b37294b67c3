import { defineTexts } from '@/i18n/define-texts';

export const adTexts = defineTexts({
  CityAdImage: 'city ad image',
});
