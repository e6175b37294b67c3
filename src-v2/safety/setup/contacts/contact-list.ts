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

/** The list without a contact. If that was the default one, the first of the others becomes the default. */
export function withoutContact(saved: readonly SavedContact[], number: string): SavedContact[] {
  const wasDefault = saved.find(({ mobileNumber }) => mobileNumber === number)?.priority === 0;
  return saved
    .filter(({ mobileNumber }) => mobileNumber !== number)
    .map((contact, index) => (wasDefault && index === 0 ? { ...contact, priority: 0 } : contact));
}

/** The same order with new priorities, or nothing where no contact has the number. */
export function withDefaultContact(saved: readonly SavedContact[], number: string | undefined) {
  const chosen = saved.findIndex(({ mobileNumber }) => mobileNumber === number);
  if (chosen < 0) return undefined;
  return saved.map((contact, index) => ({
    ...contact,
    priority: index === chosen ? 0 : index + Number(index < chosen),
  }));
}

/**
 * The list that the backend holds now, with what the rider has changed of the one on screen. What has been added,
 * changed or removed on another phone meanwhile stays so.
 */
export function withChangesOf(
  wanted: readonly NewContact[],
  shown: readonly NewContact[],
  current: readonly NewContact[],
): NewContact[] {
  const sameIn = (list: readonly NewContact[], { mobileNumber }: NewContact) =>
    list.find(contact => contact.mobileNumber === mobileNumber);
  const kept = current.flatMap(now => {
    const [before, wish] = [sameIn(shown, now), sameIn(wanted, now)];
    if (before && !wish) return [];
    // A contact that the rider hasn't changed is the same object in both lists.
    return wish && wish !== before ? wish : now;
  });
  const list = withContactsAdded(
    kept,
    wanted.filter(contact => !sameIn(shown, contact)),
  );
  const hasDefault = list.some(({ priority }) => priority === 0);
  return hasDefault
    ? list
    : list.map((contact, index) => (index === 0 ? { ...contact, priority: 0 } : contact));
}

export const defaultContactOf = (contacts: readonly SavedContact[]) =>
  contacts.find(({ priority }) => priority === 0);
