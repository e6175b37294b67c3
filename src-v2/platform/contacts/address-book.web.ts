import type { AddressBook } from './address-book-types';

/** The Contact Picker API, which only browsers on phones have. */
interface ContactsManager {
  select(fields: string[], options: { multiple: boolean }): Promise<{ name?: string[]; tel?: string[] }[]>;
}

const picker = () => (navigator as { contacts?: ContactsManager }).contacts;

export const addressBook: AddressBook = {
  hasOwnPicker: true,
  availability: async () => (picker() ? 'ready' : 'missing'),
  // Choosing in the browser's picker is the permission.
  checkPermission: async () => 'granted',
  requestPermission: async () => 'granted',

  async getAll() {
    const chosen = (await picker()?.select(['name', 'tel'], { multiple: true })) ?? [];
    return chosen.map(({ name = [], tel = [] }, index) => ({
      recordID: String(index),
      displayName: name[0],
      phoneNumbers: tel.map(number => ({ number })),
    }));
  },
};
