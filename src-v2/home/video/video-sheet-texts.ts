import { defineTexts } from '@/i18n/define-texts';

export const videoSheetTexts = defineTexts({
  TheVideoDidntLoad: 'The video didn’t load',
  ContinueToTheService: 'Continue',
  CloseTheSheet: 'Close',
  TransitSheetTitle: 'Bus, metro and train',
  TransitSheetSubtitle: 'One search for your whole journey',
  TransitSheetDescription: 'Compare the ways there, buy one ticket and follow your journey live.',
  TransitSheetDescriptionWithoutLive: 'Compare the ways there, and buy one ticket for all of it.',
  PlanAJourney: 'Plan a journey',
});
