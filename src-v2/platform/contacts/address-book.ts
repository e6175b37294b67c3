// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { PermissionsAndroid } from 'react-native';
import type { AddressBook } from './address-book-types';

const READ_CONTACTS = 'android.permission.READ_CONTACTS';

export const addressBook: AddressBook = {
  hasOwnPicker: false,

  async availability() {
    const contacts = await import('expo-contacts').catch(() => undefined);
    if (!contacts) return 'missing';
    // The package can load in JavaScript while its native part is absent, so the method itself is
    // looked for.
    return typeof contacts.Contact?.getAllDetails === 'function' ? 'ready' : 'notInitialised';
  },

  // The check answers only yes or no, so a blocked permission also shows as "denied" here; only a
  // request tells the two apart.
  checkPermission: async () => ((await PermissionsAndroid.check(READ_CONTACTS)) ? 'granted' : 'denied'),

  async requestPermission(rationale) {
    const answer = await PermissionsAndroid.request(READ_CONTACTS, rationale);
    return answer === 'never_ask_again' ? 'blocked' : answer;
  },

  async getAll() {
    const { Contact, ContactField: field, ContactsSortOrder } = await import('expo-contacts');
    const entries = await Contact.getAllDetails(
      [field.FULL_NAME, field.GIVEN_NAME, field.FAMILY_NAME, field.COMPANY, field.PHONES] as const,
      { sortOrder: ContactsSortOrder.GivenName },
    );
    // Entries without a usable number stay, with an empty list: phones of "98 10" and null give
    // one number, and null phones give none.
    return entries.map(({ id, fullName, givenName, familyName, company, phones }) => ({
      recordID: id,
      displayName: fullName,
      givenName,
      familyName,
      company,
      phoneNumbers: (phones ?? []).flatMap(({ number }) => (number ? { number } : [])),
    }));
  },
};
