import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { addressBook } from '@/platform/contacts/address-book';
import type { SheetRef } from '../cards/ChoiceSheet';

/**
 * Offers both ways to add a contact. Without an address book, as in many browsers, the
 * form to fill in opens at once.
 */
export async function offerContactWays({ manageContactsRef }: { manageContactsRef: SheetRef }) {
  const hasAddressBook = (await addressBook.availability()) !== 'missing';
  (hasAddressBook ? manageContactsRef : refsContext.addContactManuallyRef).current?.present();
}
