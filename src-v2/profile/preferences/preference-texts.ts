import { defineTexts } from '@/i18n/define-texts';

export const preferenceTexts = defineTexts({
  PreferencesForRides: 'Your rides',
  PreferencesForYou: 'You',
  ShareNumberPreference: 'Share my number',
  ShareNumberPreferenceLine: 'Let the driver call you directly',
  ShareNumberPointCalls: 'Your driver can call your number directly',
  ShareNumberPointOff: 'While this is off, drivers don’t see your number',
  AssistancePreferenceLine: 'A reminder on your rides',
  AssistancePointHelp: 'It shows on every ride you book while it is on',
  PreferenceHoldsForNewRides: 'Changes apply to new bookings.',
});
