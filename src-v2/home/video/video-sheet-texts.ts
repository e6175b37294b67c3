/*
 * Registers the English wording of the video sheets on import and exports its keys. The transit
 * description has a second version that doesn't promise live tracking.
 */
import { defineTexts } from '@/i18n/define-texts';

export const videoSheetTexts = defineTexts({
  TheVideoDidntLoad: 'The video didn’t load',
  ContinueToTheService: 'Continue',
  CloseTheSheet: 'Close',
  TransitSheetTitle: 'Bus, metro and train',
  TransitSheetSubtitle: 'One search for your whole journey',
  TransitSheetDescription: 'Compare your options, buy one ticket and follow your journey live.',
  TransitSheetDescriptionWithoutLive: 'Compare your options, and buy one ticket for the whole way.',
  PlanAJourney: 'Plan a journey',
});
