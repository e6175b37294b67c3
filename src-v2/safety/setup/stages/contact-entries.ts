/*
 * Turns the saved contacts and the unsaved draft into the page entries for listing contacts,
 * choosing the default one and calling it automatically. What is shown is the draft's value where
 * there is one, else the saved value. Choosing a sharing option, a default contact or the
 * automatic call changes just the draft, which the step saves later. Removing a contact is
 * different: it is sent at once, and afterwards the rider may be told that the contact still
 * follows the running sharing.
 */
import { logger } from '@/app/log/logger';
import { store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { tellOutcome } from '@/payments/lost-answers/until-answered';
import { callPermission } from '@/platform/telephony/call-permission';
import { sharingKeyOf } from '../../contacts/shares-now';
import { ContactColor } from '../contacts/ContactLine';
import {
  defaultContactOf,
  type SavedContact,
  withDefaultContact,
  withoutContact,
} from '../contacts/contact-list';
import { contactTexts as texts } from '../contacts/contact-texts';
import { initialOf } from '../contacts/phone-contacts';
import type { ContactRow } from '../contacts/TrustedContactsList';
import type { StageComponent } from './render-renderable';
import { changeDraft, contactsOf, type SafetyStageContext, type SetDraft, settingOf } from './stage-context';
import { stageTexts } from './stage-texts';

/**
 * Handed out by position and repeated when they run out: with 4 colours, the contact at index 5
 * gets the one at index 1. After a removal, later contacts can therefore change colour.
 */
const COLORS = Object.values(ContactColor);

/**
 * Pairs of the stored value and its label, offered in this order. "as const" keeps the values as
 * literals, so they fit the type of a sharing option.
 */
const SHARE_OPTIONS = [
  ['ALWAYS_SHARE', texts.AllRidesSharedAutomatically],
  ['SHARE_WITH_TIME_CONSTRAINTS', texts.NightRidesSharedAutomatically],
  ['NEVER_SHARE', texts.IWillShareRidesManually],
] as const;

/**
 * The mobile number serves as the row's id, and the same number is the key in the draft's
 * contactPreferences. Both have to stay the same, or a choice wouldn't find its contact again.
 */
const rowsOf = (context: SafetyStageContext): ContactRow[] =>
  contactsOf(context).map(({ name, mobileNumber, shareTripWithEmergencyContactOption: saved }, index) => ({
    id: mobileNumber,
    name,
    phone: mobileNumber,
    initials: initialOf(name),
    color: COLORS[index % COLORS.length],
    // Rides are shared by themselves only with a contact for whom that was chosen.
    selectedOption: context.draft.contactPreferences?.[mobileNumber] ?? saved ?? 'NEVER_SHARE',
  }));

/** Tells the rider if a removed contact still follows them: that lasts until the running sharing ends. */
function tellIfStillFollowing(removed: SavedContact | undefined) {
  // Read from the store when called, which is after the removal has been awaited, so it reflects
  // the sharing as it is by then.
  const { locationSharingContext, noRideLocationSharedContacts } = store.getState().session;
  if (!removed || !locationSharingContext) return;
  if (noRideLocationSharedContacts.includes(sharingKeyOf(removed)))
    showToast(texts.RemovedContactStillFollows, { args: [removed.name], tone: 'danger', durationMs: 8000 });
}

/**
 * The change is given as a function of the current list, so it doesn't rest on the list this page
 * was drawn with. That older list is still needed to find the removed contact's name and sharing
 * key for the message.
 */
async function deleteContact(context: SafetyStageContext, mobileNumber: string) {
  const contacts = contactsOf(context);
  try {
    await context.updateEmergencyContacts(current => withoutContact(current, mobileNumber));
    tellIfStillFollowing(contacts.find(contact => contact.mobileNumber === mobileNumber));
  } catch (error) {
    // Failures end here because the caller doesn't wait for the promise; a rejection would
    // otherwise go unhandled.
    logger.error('Failed to delete contact:', error);
    tellOutcome(error, texts.ContactNotRemoved);
  }
}

export const trustedContactsList = (
  context: SafetyStageContext,
  { title, offersSharing }: { title?: string; offersSharing: boolean },
): StageComponent => ({
  type: 'TrustedContactsList',
  props: {
    title,
    contacts: rowsOf(context),
    options: offersSharing ? SHARE_OPTIONS.map(([value, label]) => ({ value, label: context.t(label) })) : [],
    onDelete: mobileNumber => void deleteContact(context, mobileNumber),
    // Merges into the draft as it is at that moment, so choices for two contacts made in quick
    // succession are both kept.
    onOptionSelect: (id, option) =>
      context.setDraft(draft => ({
        ...draft,
        contactPreferences: { ...draft.contactPreferences, [id]: option },
      })),
  },
});

/**
 * Stores the chosen id together with the contact list that results from it, so the two agree.
 * Where withDefaultContact gives no list, the draft stays as it was.
 */
function handleContactSelection(
  selectedDefaultContactId: string,
  contacts: readonly SavedContact[],
  setDraft: SetDraft,
) {
  const updatedEmergencyContacts = withDefaultContact(contacts, selectedDefaultContactId);
  if (updatedEmergencyContacts) changeDraft(setDraft, { selectedDefaultContactId, updatedEmergencyContacts });
}

/**
 * Marks the draft's choice first, then the saved default contact. With neither, nothing is marked.
 */
export const defaultContactSelector = (context: SafetyStageContext): StageComponent => ({
  type: 'DefaultContactSelector',
  props: {
    contacts: rowsOf(context),
    selectedContactId:
      context.draft.selectedDefaultContactId ?? defaultContactOf(contactsOf(context))?.mobileNumber,
    onContactSelect: id => handleContactSelection(id, contactsOf(context), context.setDraft),
  },
});

/**
 * With the switch on there are three outcomes: no contacts gives a card saying so, a default
 * contact gives a card with their name, and contacts without a default give no card.
 */
function generateDefaultContactCard(isOn: boolean, contacts: readonly SavedContact[]): StageComponent[] {
  const [name, description] =
    contacts.length === 0
      ? [getTranslationString(texts.NoContactsAdded), texts.NoContactsAddedAutoCallDescription]
      : [defaultContactOf(contacts)?.name, texts.DefaultContactAutoCallDescription];
  if (!isOn || name === undefined) return [];
  return [{ type: 'DefaultContactCard', props: { name, description: getTranslationString(description) } }];
}

/**
 * A failed request counts as a refusal, so callers get a plain true or false and needn't catch
 * anything.
 */
const requestPhonePermission = () =>
  callPermission.request().catch(error => {
    logger.error('Phone permission request failed:', error);
    return false;
  });

/**
 * Turning off needs no permission. Turning on reaches the draft after the permission is granted;
 * until then, and after a refusal, the switch keeps showing its old value.
 */
async function handleAutoCallToggle(isOn: boolean, setDraft: SetDraft) {
  if (!isOn || (await requestPhonePermission())) changeDraft(setDraft, { autoCallDefaultContact: isOn });
}

/** The switch of the automatic call, and whom it would call. */
export function autoCallEntries(context: SafetyStageContext): StageComponent[] {
  // A setting that is neither in the draft nor saved counts as off.
  const value = !!settingOf(context, 'autoCallDefaultContact');
  const label = context.t(stageTexts.PlaceCallToDefaultContact);
  return [
    {
      type: 'ToggleSetting',
      props: { label, value, onChange: isOn => void handleAutoCallToggle(isOn, context.setDraft) },
    },
    ...generateDefaultContactCard(value, context.draft.updatedEmergencyContacts ?? contactsOf(context)),
  ];
}
