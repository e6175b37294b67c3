import { defineTexts } from '@/i18n/define-texts';

export const preferenceTexts = defineTexts({
  PreferencesForRides: 'Your rides',
  PreferencesForYou: 'You',
  ShareNumberPreference: 'Share my number',
  ShareNumberPreferenceLine: 'Let the driver call you directly',
  ShareNumberPointCalls: 'Your driver can call you without our calling service',
  ShareNumberPointOff: 'While this is off, drivers don’t see your number',
  AssistancePreferenceLine: 'Tell drivers what help you need',
  AssistancePointHelp: 'It goes with every ride that you book while it is on',
  PreferenceHoldsForNewRides: 'Changes hold for the rides that you book from now on.',
});
