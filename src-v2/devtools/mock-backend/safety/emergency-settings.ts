import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { emergencySettings } from '@/api/samples/safety';
import { mockRider } from '../mock-rider';
import { createRoute } from '../mock-routes';
import { storedRecord } from '../stored-record';

export const mockSettings = storedRecord<Record<string, unknown>>('safety', {
  ...emergencySettings,
  defaultEmergencyNumbers: [],
});

const saved = { result: 'Success' };

/** Whoever has a number that ends in an odd digit uses the app too, and so can be written to. */
const personIdOf = (number: unknown) =>
  /[13579]$/.test(String(number)) ? `mock-contact-${number}` : undefined;

/** The rider sends names and numbers; the rest of a contact is the backend's. */
function saveMockContacts(contacts: readonly unknown[]) {
  mockSettings.update({
    defaultEmergencyNumbers: contacts.map(fieldsOf).map((contact, priority) => ({
      enableForFollowing: true,
      enableForShareRide: false,
      onRide: false,
      mobileCountryCode: '+91',
      personId: mockRider.get().id,
      priority,
      ...contact,
      contactPersonId: personIdOf(contact.mobileNumber),
    })),
  });
}

/** For stories: three contacts, of whom two have the app and one always gets the location. */
export function haveContacts() {
  saveMockContacts([
    { name: 'Meera Rao', mobileNumber: '9999911111', shareTripWithEmergencyContactOption: 'ALWAYS_SHARE' },
    { name: 'Vikram Shah', mobileNumber: '9999933332', shareTripWithEmergencyContactOption: 'NEVER_SHARE' },
    { name: 'Divya Nair', mobileNumber: '9999944443', shareTripWithEmergencyContactOption: 'NEVER_SHARE' },
  ]);
  mockSettings.update({ shakeToActivate: true });
}

export const emergencySettingsRoutes = [
  createRoute('GET', '/profile/defaultEmergencyNumbers', () => ({
    defaultEmergencyNumbers: mockSettings.get().defaultEmergencyNumbers,
  })),
  createRoute('POST', '/profile/defaultEmergencyNumbers', ({ body }) => {
    saveMockContacts(itemsOf(body.defaultEmergencyNumbers));
    return saved;
  }),
  createRoute('GET', '/profile/getEmergencySettings', () => mockSettings.get()),
  createRoute('PUT', '/profile/updateEmergencySettings', ({ body }) => {
    mockSettings.update(body);
    return saved;
  }),
];
