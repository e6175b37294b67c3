import { defineTexts } from '@/i18n/define-texts';

export const bannerTexts = defineTexts({
  HomeBanner: 'Home Banner button',
  SeeMore: 'Tap to see more',
});
