/*
 * Checks how picked numbers are split, how entries are named and searched, how priorities move
 * when contacts change, and which alert explains a failed read of the address book. The first
 * three call pure functions with small tables. The last swaps members of the shared address book
 * object and records the alerts instead of showing them.
 */
import { addressBook } from '@/platform/contacts/address-book';
import type { AddressBook, PhoneContact } from '@/platform/contacts/address-book-types';
import * as alerts from '@/platform/system-alert/system-alert';
import { classicDesign, v2Design } from '../setup-design';
import {
  type SavedContact,
  withContactsAdded,
  withDefaultContact,
  withoutContact,
  withSomeDefault,
} from './contact-list';
import { filterContactsBySearch, getContactDisplayName, splitNumber } from './phone-contacts';
import { loadContactsFromDevice, requestContactsPermission } from './read-address-book';

/**
 * Has a number but no name, so each test states only the fields it is about.
 */
const entry = (fields: Partial<PhoneContact>): PhoneContact => ({
  recordID: '1',
  phoneNumbers: [{ number: '99999 11111' }],
  ...fields,
});

afterEach(() => jest.restoreAllMocks());

// A leading 00 counts as a plus, and a trunk zero is dropped, also when it stands in brackets
// after the code. A number too short to be understood, such as 12-34, stays as written. The last
// row has the same number as the 00971 one, in Arabic-Indic digits.
test.each([
  ['+919999911111', '+91', '+91 9999911111'],
  ['099999-11111', '+91', '+91 9999911111'],
  ['919999911111', '+91', '+91 9999911111'],
  ['12-34', '+91', '+91 12-34'],
  ['+447700900123', '+91', '+44 7700900123'],
  ['+44(0)7700900123', '+91', '+44 7700900123'],
  ['(+1)415-555-0100', '+91', '+1 4155550100'],
  ['00971501234567', '+91', '+971 501234567'],
  ['06-12345678', '+31', '+31 612345678'],
  ['+919999911111', '+31', '+91 9999911111'],
  ['٠٠٩٧١٥٠١٢٣٤٥٦٧', '+91', '+971 501234567'],
])('%s, picked where %s is at home, is saved as %s', (written, home, saved) => {
  const { mobileCountryCode, mobileNumber } = splitNumber(written, home);
  expect(`${mobileCountryCode} ${mobileNumber}`).toBe(saved);
});

test('an entry is named and found by what it has', () => {
  // An empty displayName must fall through to the given name, then the company, then the fixed
  // text. The query "0 22" matches only the second number of the clinic, so later numbers are
  // searched too.
  const book = [
    entry({ displayName: '', givenName: 'Asha' }),
    entry({ company: 'Clinic', phoneNumbers: [{ number: '1' }, { number: '080 22' }] }),
    entry({}),
  ];
  const found = (query: string) => filterContactsBySearch(book, query).map(getContactDisplayName);
  expect(found('')).toEqual(['Asha', 'Clinic', 'Unknown Contact']);
  expect(found('aSH')).toEqual(['Asha']);
  expect(found('0 22')).toEqual(['Clinic']);
});

describe('priorities', () => {
  // Each word is taken apart by character: "B0" is number B with priority 0. Both must therefore
  // be a single character.
  const list = (text: string) =>
    text
      .split(' ')
      .map(([mobileNumber, priority]) => ({ mobileNumber, priority: Number(priority) }) as SavedContact);
  // In the last row D gets 3, as C already has 2 although the list holds only two contacts. The
  // second D and the B are skipped because their numbers are present, and E gets 4.
  test.each([
    ['removing the default', withSomeDefault(withoutContact(list('A0 B1 C2'), 'A')), 'B0 C2'],
    ['removing a default that is not first', withSomeDefault(withoutContact(list('B1 A0 C2'), 'A')), 'B0 C2'],
    ['removing another', withSomeDefault(withoutContact(list('B1 A0 C2'), 'C')), 'B1 A0'],
    ['choosing the second', withDefaultContact(list('A0 B1 C2'), 'B'), 'A1 B0 C2'],
    ['choosing the third', withDefaultContact(list('A0 B1 C2'), 'C'), 'A1 B2 C0'],
    ['adding to nobody', withContactsAdded([], list('A0 B1')), 'A0 B1'],
    [
      'adding after a gap, one number twice',
      withContactsAdded(list('B0 C2'), list('D0 D1 B2 E3')),
      'B0 C2 D3 E4',
    ],
  ])('%s', (_, result, expected) => expect(result).toEqual(list(expected)));
});

describe('the address book', () => {
  function phoneHas(book: Partial<AddressBook>) {
    // Changes the shared object itself, which restoreAllMocks doesn't undo. Each test therefore
    // calls this first, to set these four members afresh.
    Object.assign(addressBook, {
      hasOwnPicker: false,
      availability: async () => 'ready',
      checkPermission: async () => 'denied',
      requestPermission: async () => 'granted',
      ...book,
    });
    const titles: string[] = [];
    // Presses the first button at once, so code that waits for an answer goes on. In the classic
    // disclosure that button declines.
    jest.spyOn(alerts, 'showSystemAlert').mockImplementation(({ title, message, buttons }) => {
      titles.push(`${title} / ${message}`);
      buttons[0]?.onPress?.();
    });
    return titles;
  }
  // Returns a function so that the promise is rejected only when called, not while the table is
  // being built.
  const fails = (message: string) => () => Promise.reject(new Error(message));

  test.each<[Partial<AddressBook>, RegExp]>([
    [{ availability: async () => 'missing' }, /module not available/],
    [{ checkPermission: async () => 'unavailable' }, /not available on this device/],
    [{ requestPermission: async () => 'blocked' }, /^Permission Denied/],
    [{ requestPermission: fails('no activity') }, /Failed to request/],
  ])('says why it may not be read (%#)', async (book, told) => {
    const shown = phoneHas(book);
    expect(await requestContactsPermission(v2Design)).toBe(false);
    expect(shown).toEqual([expect.stringMatching(told)]);
  });

  test('is not asked for once the rider has declined the classic disclosure', async () => {
    const requestPermission = jest.fn();
    const shown = phoneHas({ requestPermission });
    expect(await requestContactsPermission(classicDesign)).toBe(false);
    expect(shown).toHaveLength(1);
    expect(requestPermission).not.toHaveBeenCalled();
  });

  test.each<[Partial<AddressBook>, RegExp]>([
    [{ availability: async () => 'notInitialised' }, /not properly initialized/],
    [{ getAll: async () => [] }, /^No Contacts/],
    [{ getAll: async () => [], hasOwnPicker: true }, /^$/],
    [
      {
        // Tara has no number, and the other entry has a number but only a company name. Neither
        // counts as valid.
        getAll: async () => [entry({ displayName: 'Tara', phoneNumbers: [] }), entry({ company: 'Clinic' })],
      },
      /^No Valid/,
    ],
    [{ getAll: fails('getAllDetails was rejected') }, /^Contacts Error/],
    [{ getAll: fails('busy') }, /Failed to load contacts. Please/],
  ])('says why it gave nobody (%#)', async (book, told) => {
    // With the phone's own picker an empty result raises no alert, so the joined titles are an
    // empty string, which /^$/ matches.
    const shown = phoneHas(book);
    expect(await loadContactsFromDevice(v2Design)).toEqual([]);
    expect(shown.join()).toMatch(told);
  });
});
