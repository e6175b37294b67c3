/*
 * Replaces the members of the shared address book object in place, so code that has already
 * imported it gets either the people listed here or the device's own, by the panel's choice. The
 * choice is read at each property access, so a change takes effect without installing again. The
 * exported feature also brings the demo's video addresses and two stories that open the safety
 * setup.
 */
import { Asset } from 'expo-asset';
import { addressBook } from '@/platform/contacts/address-book';
import type { AddressBook, PhoneContact } from '@/platform/contacts/address-book-types';
import { openSafetySetup } from '@/safety/open-safety-setup';
import type { MockFeature } from '../mock-feature';
import { mockChoice } from '../panel-controls';

const book = mockChoice('addressBook', 'The address book', {
  filled: 'Has a dozen people',
  empty: 'Is empty',
  refused: 'Is refused',
  real: 'Is this device’s own',
});

const PEOPLE = [
  ['Amma', '+91 99999 55551'],
  ['Anil Kumar', '099999 55552'],
  ['Deepa Menon', '99999 55553'],
  ['Deepa (work)', '+91 99999-55553'],
  ['Farhan Ali', '+91 99999 55555'],
  ['Kavya Iyer', '+91 99999 55557'],
  ['Meera Rao', '+91 99999 11111'],
  ['Oliver Grant', '+44 7700 900123'],
  ['Rohan Das', '99999 55558'],
  ['Sanne de Vries', '+31 6 1234 5678'],
] as const;

/**
 * Two entries differ in shape from the rest: one has a company and no displayName, the other has
 * no phone number. With the ten people they make the dozen that the panel names.
 */
const entries = (): PhoneContact[] => [
  ...PEOPLE.map(([displayName, number], index) => ({
    recordID: String(index),
    displayName,
    phoneNumbers: [{ number }],
  })),
  { recordID: 'company', company: 'City Clinic', phoneNumbers: [{ number: '080 0000 1234' }] },
  { recordID: 'no-number', displayName: 'Tara Bose', phoneNumbers: [] },
];

let isGranted = false;
const mocked: AddressBook = {
  hasOwnPicker: false,
  availability: async () => 'ready',
  checkPermission: async () => (isGranted ? 'granted' : 'denied'),
  // The choice is turned into a permission only here, so checkPermission keeps giving the last
  // result until permission is requested again or the book is installed anew.
  async requestPermission() {
    isGranted = book.get() !== 'refused';
    return mocked.checkPermission();
  },
  getAll: async () => (book.get() === 'empty' ? [] : entries()),
};
/**
 * The copy has to be taken before the members are redefined. Without it the getters below would
 * read themselves and recurse without end.
 */
const real = { ...addressBook };

function installAddressBook() {
  isGranted = false;
  for (const name of Object.keys(real) as (keyof AddressBook)[]) {
    Object.defineProperty(addressBook, name, { get: () => (book.get() === 'real' ? real : mocked)[name] });
  }
}

const addressOf = (file: number) => Asset.fromModule(file).uri;

export const safetySetupMock: MockFeature = {
  install: installAddressBook,
  demoSettings: {
    editions: {
      default: {
        sosConfig: {
          // The files are made by scripts/make-safety-videos.mjs.
          videoUrls: {
            emergencyActionsAndroid: addressOf(require('./media/gestures.mp4')),
            emergencyContacts: addressOf(require('./media/contacts.mp4')),
            safetyCheckIns: addressOf(require('./media/check-ins.mp4')),
          },
        },
      },
    },
  },
  panel: { subject: 'Safety', sections: { Contacts: [book] } },
  stories: [
    {
      id: 'safety-setup',
      title: 'Set up safety',
      hint: 'Add an emergency contact',
      open: () => openSafetySetup(),
    },
    {
      id: 'safety-setup-classic',
      title: 'The classic safety setup',
      edition: 'rombuDuzar',
      open: () => openSafetySetup(),
    },
  ],
};
