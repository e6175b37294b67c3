/*
 * Sends a stage's unsaved edits: contact choices go into the contact list, the remaining edits
 * into the settings.
 */
import { withDefaultContact } from '../contacts/contact-list';
import type { SafetyStageContext } from './stage-context';

/** The choices are laid over the contacts as they are now, so one removed meanwhile doesn't come back. */
export async function saveContactChoices(context: SafetyStageContext) {
  const { contactPreferences, selectedDefaultContactId } = context.draft;
  // Nothing chosen means no update of the contacts.
  if (!contactPreferences && !selectedDefaultContactId) return;
  await context.updateEmergencyContacts(current =>
    (withDefaultContact(current, selectedDefaultContactId) ?? current).map(contact => {
      // Contacts without a choice pass through unchanged.
      const chosen = contactPreferences?.[contact.mobileNumber];
      return chosen ? { ...contact, shareTripWithEmergencyContactOption: chosen } : contact;
    }),
  );
}

export async function saveDraft(context: SafetyStageContext) {
  // Takes the contact fields out, so that what remains can be sent as settings.
  const { contactPreferences, selectedDefaultContactId, updatedEmergencyContacts, ...settings } =
    context.draft;
  // Contacts go first; if that rejects, the settings aren't sent.
  await saveContactChoices(context);
  if (Object.keys(settings).length > 0) await context.updateEmergencySettings(settings);
}
