import type { PersonDefaultEmergencyNumberAPIEntity } from '@/api/entities/rider/safety';

export type SavedContact = PersonDefaultEmergencyNumberAPIEntity;
export type ShareOption = NonNullable<SavedContact['shareTripWithEmergencyContactOption']>;

/** What the app says of a contact; the backend adds the rest. */
export type NewContact = Pick<
  SavedContact,
  | 'name'
  | 'mobileNumber'
  | 'mobileCountryCode'
  | 'priority'
  | 'shareTripWithEmergencyContactOption'
  | 'enableForFollowing'
>;

const getEmergencySettingValue = (option: unknown): ShareOption =>
  option === 'ALWAYS_SHARE' || option === 'SHARE_WITH_TIME_CONSTRAINTS' ? option : 'NEVER_SHARE';

export const isSharingRide = (option: unknown) => getEmergencySettingValue(option) !== 'NEVER_SHARE';

/**
 * What the rider changes, laid over the list that the backend holds by then: what was changed on
 * another phone meanwhile stays so.
 */
export type ContactChange = (current: readonly SavedContact[]) => readonly NewContact[];

const hasNumber = (contacts: readonly NewContact[], number: string) =>
  contacts.some(({ mobileNumber }) => mobileNumber === number);

/** The new contacts whose number is saved already. */
export const checkDuplicateContacts = (contacts: readonly NewContact[], existing: readonly NewContact[]) =>
  contacts.filter(({ mobileNumber }) => hasNumber(existing, mobileNumber));

/** The saved contacts, then the new ones, numbered on from there. A number is in the list only once. */
export function withContactsAdded(saved: readonly NewContact[], added: readonly NewContact[]): NewContact[] {
  const list = [...saved];
  for (const contact of added) {
    // A removal leaves a gap in the priorities, so another contact may have the count as its priority.
    const priority = Math.max(list.length, ...list.map(earlier => earlier.priority + 1));
    if (!hasNumber(list, contact.mobileNumber)) list.push({ ...contact, priority });
  }
  return list;
}

export const withoutContact = (saved: readonly SavedContact[], number: string) =>
  saved.filter(({ mobileNumber }) => mobileNumber !== number);

/** Without a default contact, as after its removal, the first one becomes it. */
export const withSomeDefault = <Contact extends NewContact>(list: readonly Contact[]) =>
  list.some(({ priority }) => priority === 0)
    ? list
    : list.map((contact, index) => (index === 0 ? { ...contact, priority: 0 } : contact));

/** The same order with new priorities, or nothing where no contact has the number. */
export function withDefaultContact(saved: readonly SavedContact[], number: string | undefined) {
  const chosen = saved.findIndex(({ mobileNumber }) => mobileNumber === number);
  if (chosen < 0) return undefined;
  return saved.map((contact, index) => ({
    ...contact,
    priority: index === chosen ? 0 : index + Number(index < chosen),
  }));
}

export const defaultContactOf = (contacts: readonly SavedContact[]) =>
  contacts.find(({ priority }) => priority === 0);
