import { digitsOf, latinDigits } from '@/i18n/formats/digits';
import { getTranslationString } from '@/i18n/translate';
import type { PhoneContact } from '@/platform/contacts/address-book-types';
import type { NewContact, ShareOption } from './contact-list';
import { contactTexts } from './contact-texts';

export const INDIA = '+91';

/** No dialling code begins with another one: these have one or two digits, and all the rest three. */
const DIALLING_CODE = /^(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|\d{3})/;

export const personNameOf = ({ displayName, givenName, familyName }: PhoneContact) =>
  displayName || `${givenName ?? ''} ${familyName ?? ''}`.trim();

export const getContactDisplayName = (contact: PhoneContact) =>
  personNameOf(contact) || contact.company || getTranslationString(contactTexts.UnknownContact);

export const initialOf = ([first = '']: string) => first.toUpperCase();

export const firstNumberOf = ({ phoneNumbers }: PhoneContact) =>
  phoneNumbers[0]?.number.replace(/\s/g, '') ?? '';

/** The ten digits of an Indian number. A shorter one stays as it was written. */
function cleanPhoneNumber(number: string) {
  const national = number.startsWith(INDIA) ? number.slice(INDIA.length) : number;
  const digits = digitsOf(national);
  return digits.length >= 10 ? digits.slice(-10) : national;
}

/** A foreign number keeps its own dialling code. One without any is of the edition's country. */
export function splitNumber(number: string, homeCode: string) {
  const written = latinDigits(number);
  const abroad = /^\W*?(?:\+|00)(.*)/.exec(written.replace('(0)', ''))?.[1];
  const code = abroad && DIALLING_CODE.exec(digitsOf(abroad))?.[0];
  const mobileCountryCode = code ? `+${code}` : homeCode;
  const national = code ? digitsOf(abroad).slice(code.length) : written;
  if (mobileCountryCode === INDIA) return { mobileCountryCode, mobileNumber: cleanPhoneNumber(national) };
  // At home a number is dialled with a 0 in place of the code.
  return { mobileCountryCode, mobileNumber: code ? national : digitsOf(national).replace(/^0/, '') };
}

/** What a new contact gets from the edition and the design. */
export interface ContactDefaults {
  homeCode: string;
  shareOption: ShareOption;
}

export const convertContactsToAPIFormat = (
  contacts: readonly PhoneContact[],
  { homeCode, shareOption }: ContactDefaults,
): NewContact[] =>
  contacts.map((contact, priority) => ({
    name: getContactDisplayName(contact),
    ...splitNumber(firstNumberOf(contact), homeCode),
    priority,
    shareTripWithEmergencyContactOption: shareOption,
    enableForFollowing: false,
  }));

export const filterContactsBySearch = (contacts: readonly PhoneContact[], query: string) =>
  contacts.filter(
    contact =>
      getContactDisplayName(contact).toLowerCase().includes(query.toLowerCase()) ||
      contact.phoneNumbers.some(({ number }) => number.includes(query)),
  );

export function groupContactsByLetter(contacts: readonly PhoneContact[]) {
  const groups = new Map<string, PhoneContact[]>();
  for (const contact of contacts) {
    const letter = initialOf(getContactDisplayName(contact)) || '#';
    const group = groups.get(letter) ?? [];
    group.push(contact);
    groups.set(letter, group);
  }
  return groups;
}
