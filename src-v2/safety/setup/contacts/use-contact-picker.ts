/*
 * Runs the picking of emergency contacts: permission, loading, selection and hand-over in the form
 * the contact list takes. The effect asks and loads in turn, and an empty result closes the
 * picker. Both isDuplicate and handOver convert an entry in the same way before they compare it
 * with existingContacts.
 */
import { use, useEffect, useEffectEvent, useState } from 'react';
import { logger } from '@/app/log/logger';
import { showToast } from '@/design/toast/show-toast';
import { addressBook } from '@/platform/contacts/address-book';
import type { PhoneContact } from '@/platform/contacts/address-book-types';
import { CurrentDesign } from '../setup-design';
import { checkDuplicateContacts, type NewContact } from './contact-list';
import { contactTexts as texts } from './contact-texts';
import { convertContactsToAPIFormat } from './phone-contacts';
import { loadContactsFromDevice, requestContactsPermission } from './read-address-book';
import { showNotice } from './show-notice';
import { useContactDefaults } from './use-contact-defaults';

export interface ContactPickerProps {
  existingContacts: readonly NewContact[];
  onContactsAdded(contacts: NewContact[]): void;
  onClose(): void;
}

export function useContactPicker({ existingContacts, onContactsAdded, onClose }: ContactPickerProps) {
  const design = use(CurrentDesign);
  const defaults = useContactDefaults();
  // Undefined until entries have arrived. It is never set to an empty list, as onLoaded closes the
  // picker instead.
  const [contacts, setContacts] = useState<PhoneContact[]>();
  const [selection, setSelection] = useState<PhoneContact[]>([]);
  // With a maximum of 5 and 3 existing contacts, 2 more can be selected.
  const room = design.maxContacts - existingContacts.length;

  const isDuplicate = (contact: PhoneContact) =>
    checkDuplicateContacts(convertContactsToAPIFormat([contact], defaults), existingContacts).length > 0;

  // As an effect event it sees the latest props, yet their changes don't run the effect, and with
  // it the permission request, again.
  const onLoaded = useEffectEvent((loaded: PhoneContact[]) => {
    if (loaded.length === 0) return onClose();
    setContacts(loaded);
    // In the host's own picker the rider has already chosen, so that choice is selected at once,
    // less the duplicates and whatever exceeds the room.
    if (addressBook.hasOwnPicker)
      setSelection(loaded.filter(contact => !isDuplicate(contact)).slice(0, room));
  });
  useEffect(() => {
    // The cleanup clears this flag, so a picker that goes away during the wait neither starts
    // loading nor calls onClose later.
    let isOpen = true;
    void requestContactsPermission(design)
      .then(isAllowed => (isAllowed && isOpen ? loadContactsFromDevice(design) : []))
      .then(loaded => isOpen && onLoaded(loaded));
    return () => {
      isOpen = false;
    };
  }, [design]);

  function toggle(contact: PhoneContact) {
    // Entries are compared by identity, so toggle must be given the very objects from the loaded
    // list.
    if (selection.includes(contact)) setSelection(selection.filter(other => other !== contact));
    else if (selection.length < room) setSelection([...selection, contact]);
    else showToast(texts.ContactLimitReached, { args: [design.maxContacts] });
  }

  function handOver() {
    const picked = convertContactsToAPIFormat(selection, defaults);
    const names = checkDuplicateContacts(picked, existingContacts).map(({ name }) => name);
    // One duplicate stops the whole hand-over. The selection stays, so the rider can take that
    // entry out and try again.
    if (names.length > 0)
      return showNotice(texts.DuplicateContacts, texts.ContactsAreAlreadyAdded, names.join(', '));
    onContactsAdded(picked);
    setSelection([]);
    onClose();
  }

  function handleAddSelectedContacts() {
    if (selection.length === 0) return showNotice(texts.NoContactsSelected, texts.SelectAtLeastOneContact);
    try {
      handOver();
    } catch (error) {
      logger.error('Failed to process contacts:', error);
      showNotice('Error', texts.FailedToProcessContacts);
    }
  }

  return { contacts, selection, homeCode: defaults.homeCode, isDuplicate, toggle, handleAddSelectedContacts };
}
