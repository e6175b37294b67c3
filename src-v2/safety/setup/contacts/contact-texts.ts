/*
 * Holds the English wording for listing, typing and picking emergency contacts, as one map from
 * key to text. Components import it as texts and hand a member such as texts.AddContact to a
 * titleKey or textKey prop, or to the translate function. Where a text has a slot, the caller
 * passes an array of arguments along with the key. The wording thus stays in one place, while the
 * components decide which text appears and when.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * {0} stands for the first argument: AddSelectedContacts with [3] reads "Add selected (3)". Keep
 * the slot when rewording, or the name or count disappears. Some texts state facts that must match
 * the behaviour: the night hours are written out, and the disclosure promises that only picked
 * names and numbers leave the phone. The contact limit, by contrast, is an argument. The tests
 * match parts of the alert texts, such as "No Valid" at the start of a title, so rewording those
 * means changing the tests too. Two keys may share the same English and still be separate entries.
 */
export const contactTexts = defineTexts({
  // The list
  YourEmergencyContacts: 'Your emergency contacts',
  AddContact: 'Add contact',
  NoEmergencyContactsYet: 'No emergency contacts yet',
  AddSomeoneYouTrust: 'Add someone you trust. We alert them when you raise an SOS.',
  AddSomeoneToShareWith: 'Add someone you trust, and share your rides with them.',
  YouCanAlsoShareManuallyWithAnyoneUsingTheShareButton:
    'You can also share a ride with anyone using the share button.',
  ShareManuallyUsingShareButton: 'You can share a ride with anyone else using the share button.',
  AllRidesSharedAutomatically: 'All rides shared automatically',
  NightRidesSharedAutomatically: 'Night rides shared automatically (9PM - 6AM)',
  IWillShareRidesManually: 'I will share rides manually',
  SharePreferenceWithValue: 'Share preference: {0}',
  SharePreferenceValue: 'Share preference: {0}',
  RemoveContactLabel: 'Remove {0}',
  RemoveContactName: 'Remove {0}?',
  RemoveContactWithName: 'Remove {0}?',
  AreYouSureRemoveFromTrustedContacts: 'Are you sure you want to remove them from your trusted contacts?',
  AreYouSureRemoveFromEmergencyContacts: 'Are you sure you want to remove them from your emergency contacts?',
  YesRemoveContact: 'Yes, Remove',
  ContactNotRemoved: 'The contact wasn’t removed. Please try again.',

  // The default contact
  DefaultContact: 'Default Contact',
  SelectADefaultContact: 'Select a default contact',
  NoContactsAdded: 'No contacts added',
  NoContactsAddedAutoCallDescription:
    "You haven't added any contacts yet. Add contacts to enable automatic calling.",
  DefaultContactAutoCallDescription: 'This contact will be called automatically in emergencies',

  // Typing a contact
  ChooseFromContacts: 'Choose from contacts',
  AddContactManually: 'Add contact manually',
  ContactsMobileNumber: 'Enter mobile number',
  EnterName: 'Enter name',
  EnterContactName: 'Enter contact name',
  SavingContact: 'Saving...',
  PleaseEnterMobileNumber: 'Please enter a mobile number',
  PleaseEnterName: 'Please enter a name',
  PleaseEnterValidMobileNumber: 'Please enter a valid mobile number',
  DuplicateContact: 'Duplicate Contact',
  ContactIsAlreadyAdded: 'The following contact is already added: {0}',
  Success: 'Success',
  ContactAddedSuccessfully: 'Contact added successfully!',
  FailedToAddContact: 'Failed to add contact. Please try again.',

  // Picking contacts
  SearchNameOrNumber: 'Search name or number',
  NoContactMatches: 'No contact matches “{0}”',
  UnknownContact: 'Unknown Contact',
  AlreadyAdded: 'Already added',
  AddSelectedContacts: 'Add selected ({0})',
  ContactLimitReached: 'You can have up to {0} trusted contacts.',
  NoContactsSelected: 'No Contacts Selected',
  SelectAtLeastOneContact: 'Please select at least one contact to add.',
  DuplicateContacts: 'Duplicate Contacts',
  ContactsAreAlreadyAdded: 'The following contacts are already added: {0}',
  FailedToProcessContacts: 'Failed to process contacts. Please try again.',
  ContactsAddedSuccessfully: 'Contacts added successfully!',
  FailedToAddContacts: 'Failed to add contacts. Please try again.',

  RemovedContactStillFollows: '{0} can still see your live location. To end that, stop sharing it.',

  // The address book
  ContactsDisclosureTitle: 'Choose from your contacts',
  ContactsDisclosureMessage:
    'We read your address book to let you pick people. Only the names and numbers that you pick leave your phone, so that we can alert them for you.',
  ContactsPermissionTitle: 'Contacts Permission',
  ContactsPermissionMessage: 'This app would like to view your contacts.',
  Allow: 'Allow',
  PleaseAccept: 'Please accept',
  PermissionDenied: 'Permission Denied',
  ContactsPermissionRequiredForEmergencyContacts:
    'Contacts permission is required to add emergency contacts.',
  ContactsPermissionNotAvailableOnDevice: 'Contacts permission not available on this device.',
  FailedToRequestContactsPermission: 'Failed to request contacts permission. Please try again.',
  ContactsModuleNotAvailable:
    'Contacts module not available. Please check if the library is properly installed.',
  ContactsModuleNotInitialized: 'Contacts module not properly initialized. Please restart the app.',
  NoContacts: 'No Contacts',
  NoContactsFoundOnDevice: 'No contacts found on your device. Please check your contacts app.',
  NoValidContacts: 'No Valid Contacts',
  NoContactsWithNumbers: 'No contacts with phone numbers found. Please check your contacts app.',
  ContactsError: 'Contacts Error',
  ContactsReaderFailed:
    'Failed to load contacts. This might be due to:\n\n1. Library not properly linked\n2. App needs to be restarted\n3. Native module not available\n\nPlease try restarting the app.',
  FailedToLoadContacts: 'Failed to load contacts. Please try again.',
});
