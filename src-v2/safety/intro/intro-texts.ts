/*
 * Holds the wording of the safety introduction. The contacts line has two versions, since only the
 * one for an enabled SOS may say that contacts are alerted.
 */
import { defineTexts } from '@/i18n/define-texts';

export const introTexts = defineTexts({
  SafetyIntroTitle: 'Help is always within reach',
  SafetyIntroContacts: 'Add people you trust. They’re alerted as soon as you raise an SOS.',
  SafetyIntroContactsWithoutSos: 'Add people you trust, to have them at hand in every ride.',
  SafetyIntroSharing: 'Share a ride or your live location with them.',
  SafetyIntroTools: 'Call the police, sound a siren or record audio with one tap.',
  SafetyIntroStart: 'Set up safety',
});
