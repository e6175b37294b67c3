import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { disabilities, referrer } from '@/api/samples/account';
import { emergencySettings } from '@/api/samples/safety';
import { mockRider } from '../mock-rider';
import { createRoute, type MockRequest } from '../mock-routes';
import { storedRecord } from '../stored-record';

const safety = storedRecord<Record<string, unknown>>('safety', {
  ...emergencySettings,
  defaultEmergencyNumbers: [],
  enableShareNumberWithDriver: true,
});

const saved = { result: 'Success' };

/** The rider sends names and numbers; the rest of a contact is the backend's. */
function saveContacts({ body }: MockRequest) {
  const contacts = itemsOf(body.defaultEmergencyNumbers);
  safety.update({
    defaultEmergencyNumbers: contacts.map((contact, priority) => ({
      ...{ enableForFollowing: true, enableForShareRide: false, onRide: false, mobileCountryCode: '+91' },
      ...{ personId: mockRider.get().id, priority },
      ...fieldsOf(contact),
    })),
  });
  return saved;
}

export const getProfileRoutes = () => [
  createRoute('GET', '/profile', () => mockRider.get()),
  createRoute('POST', '/profile', ({ body }) => {
    const { disability, ...changes } = body;
    mockRider.update({
      ...changes,
      ...('hasDisability' in body && { disability: fieldsOf(disability).tag }),
      ...('businessEmail' in body && { businessProfileVerified: false }),
    });
    return saved;
  }),
  createRoute('GET', '/profile/defaultEmergencyNumbers', () => ({
    defaultEmergencyNumbers: safety.get().defaultEmergencyNumbers,
  })),
  createRoute('POST', '/profile/defaultEmergencyNumbers', saveContacts),
  createRoute('GET', '/profile/getEmergencySettings', () => safety.get()),
  createRoute('PUT', '/profile/updateEmergencySettings', ({ body }) => {
    safety.update(body);
    return saved;
  }),
  createRoute('GET', '/disability/list', disabilities),
  createRoute('POST', '/person/applyReferral', referrer),
];
