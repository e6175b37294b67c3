/*
 * Gets the rider's permission to read the address book, then reads the entries that have a phone
 * number. The two steps are separate: a caller asks for permission first and loads only after a
 * yes. An error thrown by the address book is logged, told in a notice and turned into false or an
 * empty list, so the caller only has to look at the result.
 */
import { logger } from '@/app/log/logger';
import { type AnyTextKey, getTranslationString as t } from '@/i18n/translate';
import { addressBook } from '@/platform/contacts/address-book';
import type { PhoneContact } from '@/platform/contacts/address-book-types';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import type { SetupDesign } from '../setup-design';
import { contactTexts as texts } from './contact-texts';
import { personNameOf } from './phone-contacts';
import { showNotice } from './show-notice';

/**
 * Shows the notice and yields false, so that a check can explain itself and end in a single
 * return.
 */
function refused(titleKey: AnyTextKey, messageKey: AnyTextKey) {
  showNotice(titleKey, messageKey);
  return false;
}

/**
 * The counterpart of refused for the loading step: its caller gets an empty list instead of false.
 */
function noContacts(titleKey: AnyTextKey, messageKey: AnyTextKey) {
  showNotice(titleKey, messageKey);
  return [];
}

/**
 * The promise settles only when one of the two buttons is pressed. Were the alert dismissible,
 * closing it would leave the permission request waiting forever.
 */
const agreesToDisclosure = () =>
  new Promise<boolean>(answer =>
    showSystemAlert({
      title: t(texts.ContactsDisclosureTitle),
      message: t(texts.ContactsDisclosureMessage),
      canDismiss: false,
      buttons: [
        { text: t('NotNow'), isCancel: true, onPress: () => answer(false) },
        { text: t('Continue'), onPress: () => answer(true) },
      ],
    }),
  );

/**
 * Whether the app may read the address book. The rider is told why not, unless they declined the disclosure.
 */
export async function requestContactsPermission(design: SetupDesign): Promise<boolean> {
  try {
    if ((await addressBook.availability()) === 'missing')
      return refused('Error', texts.ContactsModuleNotAvailable);
    const before = await addressBook.checkPermission();
    if (before === 'unavailable') return refused('Error', texts.ContactsPermissionNotAvailableOnDevice);
    // The disclosure has to come before the system is asked, and is skipped once access is
    // granted.
    if (before !== 'granted' && design.showsDisclosure && !(await agreesToDisclosure())) return false;

    // This also runs when access was granted before. The status returned here decides, not the
    // earlier check.
    const status = await addressBook.requestPermission({
      title: t(texts.ContactsPermissionTitle),
      message: t(texts.ContactsPermissionMessage),
      buttonPositive: t(design.texts.allowContacts),
    });
    if (status === 'granted') return true;
    return refused(texts.PermissionDenied, texts.ContactsPermissionRequiredForEmergencyContacts);
  } catch (error) {
    logger.error('Contacts permission request failed:', error);
    return refused('Error', texts.FailedToRequestContactsPermission);
  }
}

/** The entries that can become emergency contacts. Where there are none, the rider is told why. */
export async function loadContactsFromDevice(design: SetupDesign): Promise<PhoneContact[]> {
  try {
    const availability = await addressBook.availability();
    if (availability === 'missing') return noContacts('Error', texts.ContactsModuleNotAvailable);
    if (availability === 'notInitialised') return noContacts('Error', texts.ContactsModuleNotInitialized);

    const all = await addressBook.getAll();
    if (all.length === 0) {
      // When the host shows its own picker, an empty list only means that the rider closed it.
      return addressBook.hasOwnPicker ? [] : noContacts(texts.NoContacts, texts.NoContactsFoundOnDevice);
    }
    // An entry with only a company and a number has no person's name, so it stays only where the
    // design lists nameless entries.
    const usable = all.filter(
      contact => contact.phoneNumbers.length > 0 && (design.listsNamelessEntries || personNameOf(contact)),
    );
    return usable.length > 0 ? usable : noContacts(texts.NoValidContacts, texts.NoContactsWithNumbers);
  } catch (error) {
    logger.error('Failed to load contacts:', error);
    return String(error).includes('getAll')
      ? noContacts(texts.ContactsError, texts.ContactsReaderFailed)
      : noContacts('Error', texts.FailedToLoadContacts);
  }
}
