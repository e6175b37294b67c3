/*
 * Holds the safety centre's own wording; `{0}` takes the app's readable name when the action is
 * drawn.
 */
import { defineTexts } from '@/i18n/define-texts';

export const centreTexts = defineTexts({
  SafetyCentreTitle: 'Safety centre',
  SafetyCentreHint: 'Help is one tap away, at any moment of your ride.',
  ChatWithUs: 'Chat with us',
  AskContactsToInstallApp: 'Ask your contacts to install {0}, so they can follow your rides.',
  SafetyChecks: 'Safety checks',
  EnableSafetyChecks: 'Enable safety checks',
});
